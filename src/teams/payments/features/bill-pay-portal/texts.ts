import type { IconToken } from '@kit/icons/icon-token';

const PRIVACY =
  'Your privacy is our priority—our secure login system uses end-to-end encryption to protect your personal information at every step.';

export interface PopularPortal {
  fullUrl: string;
  shortName: string;
}

const POPULAR_PORTALS: PopularPortal[] = [
  { fullUrl: 'residents.porchlight.example', shortName: 'Porchlight' },
  { fullUrl: 'pay.porchlight.example', shortName: 'Porchlight' },
  { fullUrl: 'my.stoopside.example', shortName: 'Stoopside' },
  { fullUrl: 'hoa.stoopside.example', shortName: 'Stoopside' },
  { fullUrl: 'tenants.keyline.example', shortName: 'Keyline' },
];

export const SELECT_COPY = {
  title: 'Connect to your property',
  description: 'Securely connect to your property to start earning rewards on rent payments with Zelk.',
  helpText: PRIVACY,
  portalURLPlaceholder: 'Copy & paste your payment portal URL here',
  dropdownTitle: 'Most popular portals',
  dropdownItems: POPULAR_PORTALS,
  unsupportedPropertySheetTitle: "This site isn't supported",
};

export const UNSUPPORTED_COPY = {
  VenmoOrPaypal: 'Venmo and PayPal links aren’t payment portals. If your property takes Venmo, you can pay that way.',
  Zelk: 'That’s a Zelk address. Paste the address of the site where you usually pay.',
  other: 'We can’t connect to this site yet. Check the address, or choose another way to pay.',
};

export const USE_ACCOUNT_NUMBERS = 'Use account numbers instead';

const BENEFITS: { key: string; text: string; icon: IconToken }[] = [
  { key: 'pay-rent', text: 'Pay rent in one step with your Zelk account', icon: 'house-simple-fill' },
  { key: 'earn-points', text: 'Earn points on every payment', icon: 'zelk-points-fill' },
  { key: 'unlock-rewards', text: 'Use any payment method', icon: 'card-wallet-fill' },
];

export const LOGIN_COPY = {
  defaultPortalName: 'payment portal',
  propertyLoginTitle: 'Connect your payment portal account to Zelk',
  privacyMessage: PRIVACY,
  termsAndConditionsText:
    'By clicking "Next", you agree to the Services Terms of Use, consent to Zelk accessing your payment portal and fetching your balance information, and instruct Zelk to update your payment method and submit payments on your behalf via your payment portal.',
  usernameInputLabel: 'Username',
  credentialInputLabel: 'Password',
  orDividerText: 'OR',
  otcLoginButtonText: 'Log in with one-time code',
  benefitsList: BENEFITS,
  connectionFailed: 'We couldn’t connect to your portal. Please try again.',
  connectionUnknown:
    'We couldn’t check whether your portal is connected. Check your internet connection. It’s safe to log in again.',
};

const TAKES_A_WHILE = "This may take a few minutes. We'll let you know when your portal is connected.";

export const CONNECTION_STEPS = {
  'connecting-account': {
    icon: 'lock-regular',
    text: 'Connecting your BillPay account securely...',
    subtext: TAKES_A_WHILE,
    duration: 35_000,
  },
  syncing: {
    icon: 'link-simple-regular',
    text: 'Syncing your charges to pay rent and earn rewards...',
    subtext: TAKES_A_WHILE,
    duration: 25_000,
  },
  success: {
    icon: 'check-fill',
    text: 'You are all set!',
    subtext: 'You can now pay your rent in one step through Zelk to earn rewards',
    duration: 3000,
  },
} as const;
export type ConnectionStepKey = keyof typeof CONNECTION_STEPS;

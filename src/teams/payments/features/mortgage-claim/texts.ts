import type { ClaimEligibleStep } from './types';

export const CLAIM_TOO_EARLY_DESCRIPTION =
  "We'll send you an email with instructions on how to access your loan and set up payments when it's ready.";

export const buildClaimTooEarlyHeading = (formattedDate: string | null) =>
  formattedDate ? `Your UWM loan will be accessible on ${formattedDate}.` : 'Your UWM loan will be accessible soon.';

const STEPS: ClaimEligibleStep[] = [
  {
    id: 'setup-account',
    number: '1',
    title: 'Set up your Zelk account',
    description: 'Simply enter your email and phone number',
  },
  {
    id: 'verify-loan',
    number: '2',
    title: 'Verify your loan details',
    description: 'Confirm your information exactly matches your mortgage documents',
  },
  {
    id: 'start-paying',
    number: '3',
    title: 'Start paying your mortgage',
    description: 'Set up payments and manage your account just like you always have',
  },
  {
    id: 'earn-rewards',
    number: '4',
    title: 'Earn rewards',
    description: "You'll earn Zelk Points on every digital on-time payment",
  },
];

export const MORTGAGE_CLAIM_ELIGIBLE_COPY = {
  primary: {
    title: 'Access your loan to pay and earn rewards on your mortgage',
    description:
      "Earn the industry's most valuable points on every on-time digital mortgage payment — use them for future payments, transfer to travel or hotel partners, and more.",
    claimLoan: 'Access your loan',
    getStarted: 'Get started',
  },
  partnership: {
    title: 'A more rewarding servicing experience',
    description: [
      'Your mortgage is likely your largest monthly expense. We believe it should give you something back.',
      'When you pay your UWM mortgage digitally through Zelk, every on-time payment earns you points you can actually use.',
    ],
  },
  getStarted: { title: 'How to get started', steps: STEPS },
};

export const OON_CONNECTION_COPY = {
  autoTitle: "We've removed your duplicate connection",
  confirmTitle: 'Your loan was added successfully.',
  confirmDescription:
    'We found another mortgage connection that may be a duplicate. You can remove it to avoid confusion in the future.',
  keepBoth: 'Keep both connections',
  removeDuplicate: 'Remove duplicate connection',
  done: 'Got it',
  errorTitle: 'Unable to remove connection',
  errorBody: 'We were unable to remove your duplicate connection. Please try again later.',
};

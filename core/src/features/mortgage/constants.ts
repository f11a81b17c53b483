/*
 * Gathers the fixed texts, amounts and contact details of the mortgage pages. The points constants
 * feed both the reward calculation and the copy shown to members, so changing one updates the two
 * together.
 */
import { getStaticZelkHost } from '@core/services/config/hosts';
import { EASTERN_TIMEZONE } from '@core/services/time/date-time';

/**
 * `||` makes an empty variable fall back too. Expo replaces `EXPO_PUBLIC_` variables at build
 * time, so the full name has to be spelled out here.
 */
export const UWM_CUSTOMER_CARE_PHONE = process.env.EXPO_PUBLIC_SERVICER_PHONE || '888-555-0142';
export const UWM_LOGO_URL =
  process.env.EXPO_PUBLIC_SERVICER_LOGO_URL || `${getStaticZelkHost()}/mortgage/w_120,h_40/servicer.svg`;
export const MORTGAGE_SCHEDULING_TIMEZONE = EASTERN_TIMEZONE;

export const LOAN_STATUS_MESSAGES = {
  notInGoodStanding:
    "Due to your loan status, you're unable to earn rewards on your next payment. Click view details to learn more.",
  /** The phone number follows it directly. */
  inactive:
    'You no longer have an active loan with UWM. Your account has limited access. Please click "View Details" to access your loan documents or get in touch with our Customer Care Team at ',
  paidInFull:
    'Congratulations! Your loan has been successfully paid in full. You can still access important mortgage documents connected to your account for a limited time.',
  outboundTransfer: `You should have received details in the mail or via email regarding this transfer of servicer. If you have any questions, please reach out to UWM at ${UWM_CUSTOMER_CARE_PHONE}`,
} as const;

/**
 * In dollars, so one cent is the smallest amount that gets its own line.
 */
export const MIN_PAYMENT_BREAKDOWN_LINE_ITEM_AMOUNT = 0.01;
export const INN_MORTGAGE_ACH_POINTS = 100;
export const INN_MORTGAGE_DEBIT_POINTS = 250;

/**
 * The credit rate is plain text, not derived: it has to be changed along with the halving in
 * `useMortgageRewardPoints`.
 */
export const MORTGAGE_PAYMENT_METHOD_POINTS_COPY = {
  debit: `${INN_MORTGAGE_DEBIT_POINTS} Zelk Points`,
  credit: '1 Zelk Point per $2',
  bank: `${INN_MORTGAGE_ACH_POINTS} Zelk Points per payment`,
} as const;

/**
 * These build on the copy above; the fees are written out here only as text.
 */
export const MORTGAGE_PAYMENT_METHOD_DESCRIPTIONS = [
  { type: 'debit', description: `${MORTGAGE_PAYMENT_METHOD_POINTS_COPY.debit} • Transaction fee applies` },
  {
    type: 'credit',
    description: `${MORTGAGE_PAYMENT_METHOD_POINTS_COPY.credit} • 3% fee`,
    constraints: 'mastercard-only',
  },
  { type: 'bank', description: `${MORTGAGE_PAYMENT_METHOD_POINTS_COPY.bank} • No fee` },
] as const;

/** The pages of the servicer's site that a single sign-on can open. */
export const REDIRECTION_INTENT_MAP = {
  home: 'Home',
  documents: 'Documents',
  payoff: 'Payoff',
  accountsettings: 'AccountSettings',
  securemessaging: 'SecureMessaging',
} as const;

/**
 * Derived from the map's lowercase keys, so a page added there is accepted here too.
 */
export type RedirectionIntent = keyof typeof REDIRECTION_INTENT_MAP;

/** The service writes good standing both ways. */
export const isGoodStanding = (status: string) => status === 'GOOD_STANDING' || status === 'GoodStanding';

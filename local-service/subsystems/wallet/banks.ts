import type { DepositStatus } from '@core/features/wallet/requests';
import { MINUTE_MS } from '../../kit/clock.ts';

/** What the banking partners know of a bank. */
interface Bank {
  name: string;
  /** Its customers can link it through the bank-linking kit. */
  isLinkable: boolean;
  /** The rail that small deposits travel on, or "VERIFIED" where the bank vouches for an account at once. */
  proof: DepositStatus;
}

const BANKS: Record<string, Bank> = {
  '110000000': { name: 'FIRST HARBOR BANK, N.A.', isLinkable: true, proof: 'PENDING_MICRODEPOSIT_RTP' },
  '220000000': { name: 'Alder Savings Bank', isLinkable: false, proof: 'PENDING_MICRODEPOSIT_ACH_HIGH_PRIORITY' },
  '330000000': { name: 'Union Square Credit Union', isLinkable: true, proof: 'VERIFIED' },
};

const UNKNOWN: Bank = { name: 'Unknown', isLinkable: false, proof: 'PENDING_MICRODEPOSIT_ACH' };

const WEIGHTS = [3, 7, 1];

/** Every routing number carries a check digit. */
export const isRoutingNumber = (text: string) =>
  /^\d{9}$/.test(text) &&
  [...text].reduce((sum, digit, index) => sum + Number(digit) * (WEIGHTS[index % 3] ?? 0), 0) % 10 === 0;

export const bankOf = (routingNumber: string): Bank => BANKS[routingNumber] ?? UNKNOWN;

/** How long deposits take on each rail. The slow ones take days in life, which nobody who tries the app would wait. */
export const TRAVEL_MS: Record<DepositStatus, number> = {
  VERIFIED: 0,
  PENDING_MICRODEPOSIT_RTP: MINUTE_MS / 4,
  PENDING_MICRODEPOSIT_ACH_HIGH_PRIORITY: MINUTE_MS / 2,
  PENDING_MICRODEPOSIT_ACH: MINUTE_MS,
};

import type { Cents } from '@core/services/format/money';

/** The job that signs in to the portal and keeps the connection alive. */
export const ENSURE_CONNECTION = 'EnsureConnection';

export interface ConnectionJobInfo {
  jobId?: string;
  currentJob?: string;
  /** Null while the job runs. */
  success?: boolean | null;
  mfaRequired?: boolean;
  /** The portal's prompt for its one-time code. */
  mfaMessage?: string;
  /** Only compared for equality. */
  updateTime?: string;
  error?: { error_code?: string };
}

/** The member's connection to their property's own payment portal. */
export interface UserConnectionInfo {
  /** Absent without a usable connection. */
  portalUrl?: string;
  jobInfo?: ConnectionJobInfo;
  lastFetchedBalanceTime?: string;
  isLoginMfaRequired?: boolean;
  isVaccountVerified?: boolean;
  isUserBlocked?: boolean;
  isUserWhitelisted?: boolean;
  /** The member may skip the portal login and enter account numbers in the portal themselves. */
  showSkipButton?: boolean;
}

export interface ConnectionStatus extends ConnectionJobInfo {
  /** Why the job failed, written for the member. */
  errorMessage?: string;
}

export interface CreateConnectionRequest {
  url: string;
  username: string;
  address: string;
  source_id?: string;
}

export interface Portal {
  portalUrl: string;
  sourceGuid: string;
}

/** Without its source for an address that was chosen earlier; the login asks for it again. */
export type PortalToLogInTo = Pick<Portal, 'portalUrl'> & Partial<Portal>;

export interface LoginValues {
  portalUsername: string;
  /** Empty for a login by one-time code. */
  portalCred: string;
}

export interface PortalBalance {
  /** Payments that are on their way are already taken off. */
  balanceCents: Cents;
  charges: { id: string; description: string; amountCents: Cents }[];
  /** Authorizes a payment through this connection. */
  accessToken?: string;
}

export interface PortalPayment {
  /** In cents, before rent credit and Zelk Cash. */
  paymentAmount: Cents;
  zelkCashCents: Cents;
  useCredit: boolean;
  /** What the member agreed to be charged, fee included. The service refuses any other total. */
  chargeCents: Cents;
  paymentPartyId: number | string;
  userConsent?: true;
}

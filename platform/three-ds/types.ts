/** What the card's issuer needs to look at the device; the service gives it with the card. */
export interface DeviceCheck {
  transactionId: string;
  methodUrl: string;
}

/** Lets the issuer look at the device and resolves to how that went. It may never end: the caller sets the limit. */
export type CheckDevice = (check: DeviceCheck) => Promise<string>;

export interface IssuerPageProps {
  acsUrl: string;
  encodedCReq: string;
  /** The member has answered, whatever the answer was: only the service learns that. */
  onEnd: () => void;
}

/** What the issuer's page says when it is through. */
export const PAGE_ENDED = 'three-ds:ended';

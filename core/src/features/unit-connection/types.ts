/** One of the member's homes, or a unit that a look-up found. */
export interface SwitcherUnit {
  uuid: string;
  residentId?: string;
  residentCode?: string;
  residentName?: string;
  address?: string;
  unitName?: string;
  propertyId?: string | number;
  propertyName?: string;
  googlePlaceId?: string;
  inNetworkUnit?: boolean;
  isMortgage?: boolean;
  defaultConnection?: boolean;
  leaseId?: string | null;
  connectionCreateTime?: string;
  isDuplicate?: boolean;
  index?: number;
}

export interface MaskedContact {
  type: 'PHONE' | 'EMAIL';
  /** Partly hidden. */
  value: string;
}

export interface UnitOtpContact extends MaskedContact {
  /** Its place in the unit's whole list of contacts. */
  index: number;
}

/** A unit that was found for the member's contact details, and that they have yet to prove is theirs. */
export interface MaskedUnit {
  unitUuid: string;
  maskedAddress: string;
  maskedUnitContactData: MaskedContact[];
  index?: number;
  masked?: true;
}

export type UserUnit = SwitcherUnit | MaskedUnit;

export interface HomeList {
  units: SwitcherUnit[];
  shouldPresentSwitcherToUser?: boolean;
}

/** A mortgage connection outside the network that duplicates another. */
export interface PendingOonUnit {
  unitUuid: string;
  outcome: 'AUTO_DISCONNECT' | 'NEEDS_USER_CONFIRMATION';
  address: { line1: string; line2?: string; city: string; state: string; zipCode: string };
}

export interface ConnectionTarget {
  unitUuid: string;
  residentId?: string;
  /** Proof from a one-time code. */
  hash?: string;
  isOON?: boolean;
  isMortgage?: boolean;
}

export interface OutOfNetworkHome {
  googlePlaceId: string;
  unitName?: string;
}

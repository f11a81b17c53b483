export const group = {
  LoyaltyMember: 'Loyalty Members',
  Cardholders: 'Cardholders',
  DuderOvera: 'Duder Overa Cardholders',
  InternationalMembers: 'International Members',
} as const;

export const userAgreement = { CREDIT_EDUCATION: 'CREDIT_EDUCATION' } as const;

export interface MemberGroup {
  name: string;
}

/** One way to reach the member; screens of the account area read more of it. */
export type ContactDetail = Record<string, unknown>;

export interface UserState {
  zelkMemberId: string;
  email: string;
  name: string;
  firstName: string;
  lastName: string;
  phoneNumber: string;
  dateOfBirth: string;
  accountCreatedOn: string;
  cardApplicationDate: string;
  isLoyaltyMember: boolean;
  isCardholder: boolean;
  isDuderOveraCardholder: boolean;
  userIsInternational: boolean;
  groups: MemberGroup[];
  isLoadingUserGroups: boolean;
  contactDetails: ContactDetail[];
  agreements: { creditEducation?: string };
  isRegistered: boolean;
  /** Test builds only: talk to partners' sandboxes. */
  useSandbox: boolean;
  /** Test builds only: the developer screens offer the component gallery. */
  showComponentGallery: boolean;
}

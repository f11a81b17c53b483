/** The member's credentials, two JWTs. Either is absent while signed out. */
export interface TokenSet {
  idToken?: string;
  accessToken?: string;
}

/** Ways to sign in or to prove it again, as the service names them. */
export enum AuthMethod {
  SMS = 'sms',
  EMAIL = 'email',
  VOICE = 'voice',
  PWD = 'pwd',
  SSO = 'sso',
}

/** How a one-time code reaches a phone. */
export enum OtpChannel {
  SMS = 'SMS',
  VOICE = 'VOICE',
}

/** The member as the ID token tells it, for the user record. */
export interface IdTokenUser {
  aud?: string | string[];
  name?: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  zelkMemberId?: string;
  issuerPostDecisionDisclosuresViewed?: boolean;
  phoneNumber?: string;
  loyaltyId?: string;
  cardApplicationStatus?: string;
  cardApplicationDate?: string;
  dateOfBirth?: string;
  cardIssuer?: string;
}

/** The member's claims with the segments that screens ask for. */
export interface IdTokenInfo {
  zelkMemberId?: string;
  cardApplicationDate?: string;
  cardApplicationStatus?: string;
  claims: Record<string, unknown>;
  dateOfBirth?: string;
  email?: string;
  emailVerified?: boolean;
  firstName?: string;
  fullName?: string;
  lastName?: string;
  phoneNumber?: string;
  issuerPostDecisionDisclosuresViewed?: boolean;
  isCardHolder: boolean;
  isInternational: boolean;
  isLoyaltyMember: boolean;
  isDuderOveraCardholder: boolean;
  userAppliedForCard: boolean;
}

/** What the service knows of the member's account. */
export interface MemberProfile {
  userId?: string;
  email?: string;
  name?: string;
  phoneNumber?: string;
  accountCreatedOn?: string;
  phoneLastVerifiedAt?: string | null;
}

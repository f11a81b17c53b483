/** What the identity server says when it wants a member to sign in afresh before it goes on. */
export interface ReauthInfo {
  currentLoginMethod?: string;
  alternativeLoginMethods?: string[];
}

/** How the member answered: a fresh sign-in, a one-time code, a tap of the card, or nothing when they gave up. */
export type ReauthResult =
  | { reauthMethod: 'passkey' }
  | { reauthMethod: 'magic-link' }
  | { vsid: string; otp: string }
  | { activationCode: string }
  | undefined;

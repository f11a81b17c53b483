import type { ReauthInfo } from '@app/teams/platform/features/auth/reauth-result';
import type { PasskeyRequestOptions } from '@platform/passkeys/types';

/** One registered passkey of the member. */
export interface PasskeyRecord {
  /** The identity server's own id, by which the passkey is renamed and deleted. */
  id: string;
  type: 'webauthn-passwordless';
  userLabel?: string;
  createdDate?: number;
  /** Empty texts where the server's data lacks them. */
  credentialData: { aaguid: string; authenticatorProvider: string };
  /** The id that devices know it by, in Base64url. */
  webauthnCredentialId: string;
}

/** The identity server's answer to whoever wants to register a passkey. */
export interface RegistrationParameters {
  challenge: string;
  rpEntityName: string;
  rpId: string;
  userid: string;
  username: string;
  signatureAlgorithms: number[];
  createTimeout?: number;
  requireResidentKey?: string;
  /** Where the new passkey is sent. */
  actionUri: string;
}

export interface AuthenticationParameters extends PasskeyRequestOptions {
  /** Where the signed challenge is sent. */
  actionUri: string;
}

export interface OtpProof {
  vsid: string;
  otp: string;
}

export interface RegistrationProof extends Record<string, string> {
  clientDataJSON: string;
  attestationObject: string;
  publicKeyCredentialId: string;
  authenticatorLabel: string;
  transports: string;
}

export interface AuthenticationProof extends Record<string, string> {
  clientDataJSON: string;
  authenticatorData: string;
  signature: string;
  credentialId: string;
  userHandle: string;
}

/** The identity server wants a fresh sign-in before it goes on. */
export interface ReauthDemand {
  needsReauth: true;
  reauthInfo: ReauthInfo;
}

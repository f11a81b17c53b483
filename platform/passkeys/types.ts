/** Why a passkey prompt ended; "failed" covers every error that callers don't handle specially. */
export type PasskeyErrorKind = 'user-cancelled' | 'credential-already-exists' | 'no-credentials' | 'failed';

/** All byte strings below are Base64url without "=" at the end, as WebAuthn writes them in JSON. */
export interface PasskeyCreationOptions {
  challenge: string;
  rp: { id: string; name: string };
  user: { id: string; name: string; displayName: string };
  pubKeyCredParams: { type: 'public-key'; alg: number }[];
  timeout: number;
  attestation: 'none';
  authenticatorSelection: {
    authenticatorAttachment: 'platform';
    residentKey: 'required' | 'preferred';
    userVerification: 'preferred';
  };
  excludeCredentials: { id: string; type: 'public-key' }[];
}

export interface PasskeyRequestOptions {
  challenge: string;
  rpId: string;
  timeout?: number;
  userVerification?: 'required' | 'preferred' | 'discouraged';
  allowCredentials?: { id: string; type: 'public-key' }[];
}

export interface CreatedPasskey {
  id: string;
  clientDataJSON: string;
  attestationObject: string;
  transports: string[];
}

export interface UsedPasskey {
  id: string;
  clientDataJSON: string;
  authenticatorData: string;
  signature: string;
  userHandle: string;
}

/** The device's passkeys. Prompts that end without one reject with a `PlatformPasskeyError`. */
export interface Passkeys {
  isSupported(): boolean;
  create(options: PasskeyCreationOptions): Promise<CreatedPasskey>;
  /** `preferImmediatelyAvailable`: shows nothing at all when this device has no passkey for the app. */
  get(options: PasskeyRequestOptions, preferImmediatelyAvailable?: boolean): Promise<UsedPasskey>;
  /** Tells the device's credential managers to stop offering a passkey. */
  signalUnknownCredential(signal: { rpId: string; credentialId: string }): Promise<void>;
  /** Tells them which of the member's passkeys are still valid; they drop the others. */
  signalAllAcceptedCredentials(signal: {
    rpId: string;
    userId: string;
    allAcceptedCredentialIds: string[];
  }): Promise<void>;
}

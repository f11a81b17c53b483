export interface VerificationOptions {
  headers: Record<string, string>;
  environment: string;
}

export interface VerificationAnswer {
  /** Of the service's answer, with its cookies. */
  headers: Record<string, unknown>;
  body?: { snaToken?: string; idToken?: string; accessToken?: string };
}

/** The kit that recognises a member by the phone's carrier. Both calls reject when they fail. */
export interface IdentityVerificationKit {
  initialize(options: VerificationOptions): Promise<void>;
  authenticate(): Promise<VerificationAnswer>;
}

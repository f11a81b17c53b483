/** What the sign-in screens ask of passkeys. */
export interface PasskeySignIn {
  authenticate(options: { preferImmediatelyAvailable?: boolean; forceReAuth?: boolean }): Promise<unknown>;
  isLoading: boolean;
  isSupported: boolean;
  isEnabled: boolean;
  isAuthenticated: boolean;
}

const NONE: PasskeySignIn = {
  authenticate: async () => false,
  isLoading: false,
  isSupported: false,
  isEnabled: false,
  isAuthenticated: false,
};

/** The passkey feature's accessor takes this place; without one the screens offer their other ways in. */
export const usePasskeyAuth = (): PasskeySignIn => NONE;

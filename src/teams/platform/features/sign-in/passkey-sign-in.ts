import { usePasskeyAuth } from '@app/teams/platform/features/passkeys/use-passkey-auth';

/** What the sign-in screens ask of passkeys. */
export type PasskeySignIn = ReturnType<typeof usePasskeyAuth>;

export { usePasskeyAuth };

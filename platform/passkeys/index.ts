import { canUseBiometricAuthentication } from 'expo-secure-store';
import { Platform } from 'react-native';
import * as kit from 'react-native-passkeys';
import { forgetDeletedPasskey, forgetLocalPasskey, hasLocalPasskey, rememberLocalPasskey } from './local-passkey';
import { PlatformPasskeyError } from './platform-passkey-error';
import type { PasskeyErrorKind, Passkeys } from './types';

/** iOS reports the kind in the error's code, Android in its message. An excluded credential has no code on either. */
function kindOf(failure: { code?: string; message?: string }): PasskeyErrorKind {
  const text = `${failure.code} ${failure.message}`;
  if (/user_?cancell?ed/i.test(text)) return 'user-cancelled';
  if (/no_?credentials?/i.test(text)) return 'no-credentials';
  return /InvalidState|exclude|error 1006/i.test(text) ? 'credential-already-exists' : 'failed';
}

async function prompt<Answer extends { id: string }>(ask: () => Promise<Answer | null>): Promise<Answer> {
  try {
    const answer = await ask();
    if (!answer) throw new PlatformPasskeyError('no-credentials', 'This phone has no passkey.');
    rememberLocalPasskey(answer.id);
    return answer;
  } catch (failure) {
    if (failure instanceof PlatformPasskeyError) throw failure;
    const kind = kindOf(failure as Error);
    if (kind === 'no-credentials') forgetLocalPasskey();
    throw new PlatformPasskeyError(kind, (failure as Error).message);
  }
}

/** The library has no signal API, so a phone goes on offering a deleted passkey. */
const rejectSignal = () => Promise.reject(new Error('This phone doesn’t support passkey signals'));

export const passkeys: Passkeys = {
  // On an iPhone without Face ID or Touch ID, the library refuses to make or use one.
  isSupported: () => kit.isSupported() && (Platform.OS !== 'ios' || canUseBiometricAuthentication()),

  async create(options) {
    const { id, response } = await prompt(() => kit.create(options));
    const { clientDataJSON, attestationObject, transports } = response;
    // Missing fields arrive from the native side as null.
    return { id, clientDataJSON, attestationObject, transports: transports ?? [] };
  },

  async get(options, preferImmediatelyAvailable = false) {
    // The system would offer passkeys of other devices to a member who has none here.
    if (preferImmediatelyAvailable && !hasLocalPasskey()) {
      throw new PlatformPasskeyError('no-credentials', 'This phone has no passkey.');
    }
    const { id, response } = await prompt(() => kit.get(options));
    const { clientDataJSON, authenticatorData, signature, userHandle } = response;
    return { id, clientDataJSON, authenticatorData, signature, userHandle: userHandle ?? '' };
  },

  signalUnknownCredential({ credentialId }) {
    // At least nobody is asked for it whenever they sign in.
    forgetDeletedPasskey(credentialId);
    return rejectSignal();
  },
  signalAllAcceptedCredentials: rejectSignal,
};

import * as kit from 'react-native-passkeys';
import { forgetHeldHere, isHeldHere, noteHeldHere } from './held-here';
import { PlatformPasskeyError } from './platform-passkey-error';
import type { PasskeyErrorKind, Passkeys } from './types';

/** iPhones tell the kind in the error's code, Android in its message. For one that is excluded both have only words. */
function kindOf(failure: { code?: string; message?: string }): PasskeyErrorKind {
  const text = `${failure.code} ${failure.message}`;
  if (/user_?cancell?ed/i.test(text)) return 'user-cancelled';
  if (/no_?credentials?/i.test(text)) return 'no-credentials';
  return /InvalidState|exclude|error 1006/i.test(text) ? 'credential-already-exists' : 'failed';
}

async function prompt<Answer>(ask: () => Promise<Answer | null>): Promise<Answer> {
  try {
    const answer = await ask();
    if (!answer) throw new PlatformPasskeyError('no-credentials', 'This phone holds no passkey.');
    noteHeldHere();
    return answer;
  } catch (failure) {
    if (failure instanceof PlatformPasskeyError) throw failure;
    const kind = kindOf(failure as Error);
    if (kind === 'no-credentials') forgetHeldHere();
    throw new PlatformPasskeyError(kind, (failure as Error).message);
  }
}

/** The library can't reach the credential managers' list. They learn of a deleted passkey when the server refuses it. */
const noSignals = () => Promise.reject(new Error('This phone takes no signals'));

export const passkeys: Passkeys = {
  isSupported: () => kit.isSupported(),

  async create(options) {
    const { id, response } = await prompt(() => kit.create(options));
    const { clientDataJSON, attestationObject, transports } = response;
    // What a phone leaves out arrives as null.
    return { id, clientDataJSON, attestationObject, transports: transports ?? [] };
  },

  async get(options, preferImmediatelyAvailable = false) {
    // The system would offer passkeys of other devices to a member who has none here.
    if (preferImmediatelyAvailable && !isHeldHere()) {
      throw new PlatformPasskeyError('no-credentials', 'This phone holds no passkey.');
    }
    const { id, response } = await prompt(() => kit.get(options));
    const { clientDataJSON, authenticatorData, signature, userHandle } = response;
    return { id, clientDataJSON, authenticatorData, signature, userHandle: userHandle ?? '' };
  },

  signalUnknownCredential: noSignals,
  signalAllAcceptedCredentials: noSignals,
};

import { forgetDeletedPasskey, forgetLocalPasskey, hasLocalPasskey, rememberLocalPasskey } from './local-passkey';
import { PlatformPasskeyError } from './platform-passkey-error';
import type { PasskeyErrorKind, Passkeys } from './types';

/** WebAuthn methods that TypeScript's DOM types don't have yet. */
interface NewerCredentials {
  getClientCapabilities?(): Promise<Record<string, boolean>>;
  signalUnknownCredential?: Passkeys['signalUnknownCredential'];
  signalAllAcceptedCredentials?: Passkeys['signalAllAcceptedCredentials'];
}

const browser = () => globalThis.PublicKeyCredential as (typeof PublicKeyCredential & NewerCredentials) | undefined;

const KINDS: Readonly<Record<string, PasskeyErrorKind>> = {
  // Browsers don't say whether the member closed the prompt or let it time out.
  NotAllowedError: 'user-cancelled',
  AbortError: 'user-cancelled',
  InvalidStateError: 'credential-already-exists',
};

function kindOf({ name, message }: DOMException): PasskeyErrorKind {
  // An immediate request reports a missing passkey only in its message.
  if (/no immediate/i.test(message)) return 'no-credentials';
  return (Object.hasOwn(KINDS, name) && KINDS[name]) || 'failed';
}

async function prompt<Answer>(ask: () => Promise<Credential | null>): Promise<Answer> {
  try {
    const credential = (await ask()) as PublicKeyCredential | null;
    if (!credential) throw new PlatformPasskeyError('no-credentials', 'This browser has no passkey.');
    rememberLocalPasskey(credential.id);
    return credential.toJSON() as Answer;
  } catch (failure) {
    if (failure instanceof PlatformPasskeyError) throw failure;
    throw new PlatformPasskeyError(kindOf(failure as DOMException), (failure as DOMException).message);
  }
}

/** Some browsers can look for a passkey without showing anything. */
async function supportsImmediateGet(): Promise<boolean> {
  const capabilities = await browser()?.getClientCapabilities?.();
  return capabilities?.immediateGet === true;
}

export const passkeys: Passkeys = {
  isSupported: () => typeof browser()?.parseCreationOptionsFromJSON === 'function',

  async create(options) {
    const publicKey = PublicKeyCredential.parseCreationOptionsFromJSON(options);
    const { id, response } = await prompt<RegistrationResponseJSON>(() => navigator.credentials.create({ publicKey }));
    const { clientDataJSON, attestationObject, transports } = response;
    return { id, clientDataJSON, attestationObject, transports };
  },

  async get(options, preferImmediatelyAvailable = false) {
    const request = { publicKey: PublicKeyCredential.parseRequestOptionsFromJSON(options) };
    const isImmediate = preferImmediatelyAvailable && (await supportsImmediateGet());
    if (preferImmediatelyAvailable && !isImmediate && !hasLocalPasskey()) {
      throw new PlatformPasskeyError('no-credentials', 'This browser has no passkey.');
    }
    const { id, response } = await prompt<AuthenticationResponseJSON>(() =>
      navigator.credentials.get(
        isImmediate ? ({ ...request, uiMode: 'immediate' } as CredentialRequestOptions) : request,
      ),
    );
    const { clientDataJSON, authenticatorData, signature, userHandle = '' } = response;
    return { id, clientDataJSON, authenticatorData, signature, userHandle };
  },

  async signalUnknownCredential(signal) {
    forgetDeletedPasskey(signal.credentialId);
    const signalUnknown = browser()?.signalUnknownCredential;
    if (!signalUnknown) throw new Error('This browser doesn’t support passkey signals');
    await signalUnknown.call(PublicKeyCredential, signal);
  },

  async signalAllAcceptedCredentials(signal) {
    const signalAccepted = browser()?.signalAllAcceptedCredentials;
    if (!signalAccepted) throw new Error('This browser doesn’t support passkey signals');
    if (signal.allAcceptedCredentialIds.length === 0) forgetLocalPasskey();
    await signalAccepted.call(PublicKeyCredential, signal);
  },
};

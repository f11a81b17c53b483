import { passkeys } from '@platform/passkeys';
import { useRef, useState } from 'react';
import { readUserHandle, reconcileAcceptedPasskeys } from './device-signals';
import { usePasskeyEnabled } from './eligibility';
import { formatPasskeyError, OtherAccountError, PASSKEY_ERROR_CODES, type PasskeyError } from './errors';
import { bumpPasskeyList } from './list-changes';
import {
  initiatePasskeyRegistrationWithCookie,
  initiatePasskeyRegistrationWithOtp,
  initiatePasskeyRegistrationWithSmartCard,
  readPasskeys,
  verifyPasskeyRegistration,
} from './requests';
import { buildPasskeyCreateRequest, generatePasskeyLabel } from './rules';
import { type Reauthenticate, startWithProof } from './start-with-proof';

const starts = {
  withCookie: initiatePasskeyRegistrationWithCookie,
  withOtp: initiatePasskeyRegistrationWithOtp,
  withSmartCard: initiatePasskeyRegistrationWithSmartCard,
};

/** Whether the server has taken a new passkey whose answer was lost. */
const isKept = async (credentialId: string) =>
  (await readPasskeys())?.some(({ webauthnCredentialId }) => webauthnCredentialId === credentialId) === true;

async function makePasskey(reauthenticate: Reauthenticate): Promise<boolean> {
  const started = await startWithProof(starts, reauthenticate);
  if (!started) return false;
  // The tap of a card alone says whose account it is, and two cards can lie on one table.
  const userHandle = await readUserHandle();
  if (userHandle && started.data.userid !== userHandle) throw new OtherAccountError('card');
  const { id, transports, ...created } = await passkeys.create(buildPasskeyCreateRequest(started.data));
  const proof = {
    ...created,
    publicKeyCredentialId: id,
    authenticatorLabel: generatePasskeyLabel(),
    transports: transports.join(','),
  };
  await verifyPasskeyRegistration(started.data.actionUri, proof).catch(async (failure: unknown) => {
    if (!(await isKept(id))) throw failure;
  });
  bumpPasskeyList();
  void reconcileAcceptedPasskeys();
  return true;
}

export interface Registration {
  isCreated: boolean;
  /** Missing when the member gave up the proof. */
  error?: PasskeyError;
}

const register = (reauthenticate: Reauthenticate): Promise<Registration> =>
  makePasskey(reauthenticate).then(
    (isCreated) => ({ isCreated }),
    (failure) => ({
      isCreated: false,
      error: formatPasskeyError(failure, PASSKEY_ERROR_CODES.REGISTRATION_FAILED),
    }),
  );

/** Makes a new passkey for the signed-in member on this device. */
export function usePasskeyRegistration(reauthenticate: Reauthenticate) {
  const availability = usePasskeyEnabled();
  const isUnderWay = useRef(false);
  const [isLoading, setIsLoading] = useState(false);

  async function registerPasskey(): Promise<Registration> {
    if (isUnderWay.current) return { isCreated: false };
    isUnderWay.current = true;
    setIsLoading(true);
    return register(reauthenticate).finally(() => {
      isUnderWay.current = false;
      setIsLoading(false);
    });
  }

  return { registerPasskey, isLoading, ...availability };
}

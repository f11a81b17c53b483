import { isNotFound } from '@core/services/errors/error-checks';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useState } from 'react';
import { signalUnknownCredentialBestEffort } from './device-signals';
import { bumpPasskeyList, usePasskeyListVersion } from './list-changes';
import {
  confirmPasskeyDeletion,
  initiatePasskeyDeletionWithCookie,
  initiatePasskeyDeletionWithOtp,
  initiatePasskeyDeletionWithSmartCard,
  listPasskeys,
  readPasskeys,
  updatePasskeyLabel,
} from './requests';
import { type Reauthenticate, startWithProof } from './start-with-proof';
import type { PasskeyRecord } from './types';

async function hasWorked(work: () => Promise<boolean>): Promise<boolean> {
  try {
    return await work();
  } catch (failure) {
    console.log('[Passkey] A change to the passkeys failed', failure);
    return false;
  }
}

const renamePasskey = (id: string, label: string) =>
  hasWorked(async () => {
    try {
      await updatePasskeyLabel(id, label);
    } catch (failure) {
      // It was deleted on another device.
      if (isNotFound(failure)) bumpPasskeyList();
      throw failure;
    }
    bumpPasskeyList();
    return true;
  });

async function deletePasskey(id: string, reauthenticate: Reauthenticate): Promise<boolean> {
  const starts = {
    withCookie: () => initiatePasskeyDeletionWithCookie(id),
    withOtp: (proof: { vsid: string; otp: string }) => initiatePasskeyDeletionWithOtp(id, proof),
    withSmartCard: (activationCode: string) => initiatePasskeyDeletionWithSmartCard(id, activationCode),
  };
  try {
    const started = await startWithProof(starts, reauthenticate);
    if (!started) return false;
    await confirmPasskeyDeletion(started.actionUri);
  } catch (failure) {
    // The answer can be lost after the deletion, and another device may have been faster.
    const listed = await readPasskeys();
    if (!listed || listed.some((passkey) => passkey.id === id)) throw failure;
  }
  return true;
}

const removePasskey = (id: string, webauthnCredentialId: string, reauthenticate: Reauthenticate) =>
  hasWorked(async () => {
    if (!(await deletePasskey(id, reauthenticate))) return false;
    await signalUnknownCredentialBestEffort(webauthnCredentialId, 'deleted by the member');
    bumpPasskeyList();
    return true;
  });

/** The member's passkeys, read again whenever one of them changes anywhere in the app. */
export function usePasskeyManagement() {
  const version = usePasskeyListVersion();
  const [attempt, setAttempt] = useState(0);
  const [passkeys, setPasskeys] = useState<PasskeyRecord[]>([]);
  const [isLoading, setIsLoading] = useState(true);
  const [error, setError] = useState<unknown>();

  useEffect(() => {
    let isLatest = true;
    listPasskeys()
      .then(
        (listed) => {
          if (!isLatest) return;
          setPasskeys(listed);
          setError(undefined);
        },
        (failure: unknown) => isLatest && setError(failure),
      )
      .finally(() => isLatest && setIsLoading(false));
    return () => {
      isLatest = false;
    };
  }, [version, attempt]);

  function refresh() {
    setIsLoading(true);
    setAttempt((count) => count + 1);
  }
  useRetryFailed(error !== undefined, refresh);

  // Both edit the list, which would show what was before until it has been read again.
  async function rename(id: string, userLabel: string): Promise<boolean> {
    const isRenamed = await renamePasskey(id, userLabel);
    if (isRenamed)
      setPasskeys((all) => all.map((passkey) => (passkey.id === id ? { ...passkey, userLabel } : passkey)));
    return isRenamed;
  }
  async function remove(...change: Parameters<typeof removePasskey>): Promise<boolean> {
    const isRemoved = await removePasskey(...change);
    if (isRemoved) setPasskeys((all) => all.filter(({ id }) => id !== change[0]));
    return isRemoved;
  }

  return { passkeys, isLoading, error, refresh, renamePasskey: rename, removePasskey: remove };
}

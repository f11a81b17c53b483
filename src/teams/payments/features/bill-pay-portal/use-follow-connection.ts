import { useAppState } from '@core/services/utilities/use-app-state';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { POLL_INTERVAL_MS } from './poll';
import { useGetUserConnectionInfoQuery } from './requests';
import { useBillPayConnection } from './use-connection';

/**
 * Keeps a screen up to date for as long as the member watches a job, which can outlast a poll's five reads, and opens
 * the code sheet once for each new prompt.
 */
export function useFollowConnection() {
  const connection = useBillPayConnection();
  const { info, phase, isMfaRequired } = connection;
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const isWaiting = phase === 'connecting' || phase === 'syncing' || (phase === 'ready' && !info?.isVaccountVerified);
  useGetUserConnectionInfoQuery(undefined, {
    pollingInterval: isWaiting && isFocused && isAppFocused ? POLL_INTERVAL_MS : 0,
    refetchOnFocus: true,
  });

  const [dismissedPrompt, setDismissedPrompt] = useState<string>();
  const prompt = `${info?.jobInfo?.jobId}/${info?.jobInfo?.updateTime}`;
  return {
    ...connection,
    showCodeSheet: () => setDismissedPrompt(undefined),
    codeSheetProps: {
      show: isFocused && isMfaRequired && prompt !== dismissedPrompt,
      onClose: () => setDismissedPrompt(prompt),
    },
  };
}

import { useFormDraft } from '@core/features/store/form-drafts';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useIsFocused } from '@react-navigation/native';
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

  // Kept while the member looks at another page, which unmounts this one.
  const { draft: dismissed, save, clear } = useFormDraft<{ prompt: string }>('portal-code:dismissed');
  const prompt = `${info?.jobInfo?.jobId}/${info?.jobInfo?.updateTime}`;
  return {
    ...connection,
    showCodeSheet: clear,
    codeSheetProps: {
      show: isFocused && isMfaRequired && prompt !== dismissed?.prompt,
      onClose: () => save({ prompt }),
    },
  };
}

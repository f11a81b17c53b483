import { useAppDispatch } from '@core/features/store/hooks';
import { showNotification } from '@core/features/ui/notifications';
import { updateService } from '@platform/updates';
import { useEffect, useRef } from 'react';

/** This hook runs at every start, and hardly any start needs the clipboard. */
const copyLazily = async (text: string) => (await import('@platform/clipboard')).copyText(text);

/** Points the update service at the staging channel and back; each switch looks for an update there. */
export function useStagingUpdateChannel(isStaging: boolean) {
  const dispatch = useAppDispatch();
  const isFirstRun = useRef(true);

  useEffect(() => {
    try {
      updateService.overrideRequestHeaders(isStaging ? { 'expo-channel-name': 'staging' } : undefined);
      if (isStaging) {
        dispatch(
          showNotification({
            type: 'info',
            title: 'Staging Channel Enabled',
            description: 'You have enabled the staging update channel. Updates will now come from the staging channel.',
          }),
        );
      }
      if (!isFirstRun.current) updateService.check().catch(() => {});
      isFirstRun.current = false;
    } catch (error) {
      if (!isStaging) return;
      dispatch(
        showNotification({
          type: 'error',
          title: 'Unable to configure update channel',
          description: 'Please try again',
        }),
      );
      const text = JSON.stringify(error, Object.getOwnPropertyNames(error ?? {}));
      copyLazily(text).catch(() => {});
    }
  }, [dispatch, isStaging]);
}

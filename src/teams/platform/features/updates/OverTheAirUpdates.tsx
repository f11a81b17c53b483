import { setMandatoryUpdateShown } from '@core/features/app-config/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { isAuthSessionOpen } from '@core/services/links/open-link';
import { useActiveRouteName } from '@core/services/navigation/active-route';
import { getScreenKey } from '@core/services/submission/finished-screens';
import { onAppStateChange } from '@platform/app-state';
import { useZelkBoolean } from '@platform/key-value/zelk-storage';
import { updateService } from '@platform/updates';
import { useEffect } from 'react';
import { OtaUpdateManager } from './ota-update-manager';
import { useMemberContext } from './use-member-context';
import { useStagingUpdateChannel } from './use-staging-update-channel';

/** Testers' switch: updates come from the staging channel. */
export const STAGING_CHANNEL = 'updates.stagingChannel';

/** Nobody waits for the answer, and a phone without a connection asks again at its next return. */
const look = () => void updateService.check().catch(() => {});

/** Connects the update manager with the app. Loaded once the app can be used; it has no part in the first screen. */
export default function OverTheAirUpdates() {
  const dispatch = useAppDispatch();
  const screen = useActiveRouteName();
  const { isZelkEmployee, audienceIds, inNetwork, connected } = useMemberContext();
  const [isStagingChannel] = useZelkBoolean(STAGING_CHANNEL);
  const manager = OtaUpdateManager.getInstance();

  useEffect(
    () => manager.setMemberContext({ isZelkEmployee, audienceIds, inNetwork, connected }),
    [manager, isZelkEmployee, audienceIds, inNetwork, connected],
  );
  useEffect(() => manager.setCurrentScreen(screen), [manager, screen]);
  useStagingUpdateChannel(isStagingChannel === true);

  useEffect(() => {
    let wasAway = false;
    const stops = [
      manager.subscribe(({ showDownloadingUI }) => dispatch(setMandatoryUpdateShown(showDownloadingUI))),
      updateService.onAnnouncement(({ currentlyRunning, availableUpdate }) => {
        void manager.handleNewUpdate(currentlyRunning, availableUpdate);
      }),
      onAppStateChange((state) => {
        if (state === 'background') {
          wasAway = true;
          // A restart would lose the sign-in that the member returns from, and the form for which they look something up.
          const isAtHome = getScreenKey() === undefined;
          if (isAtHome && !isAuthSessionOpen()) manager.onAppBackgrounded();
        }
        // A phone also calls the app inactive while a question of the system's own lies over it.
        if (state !== 'active' || !wasAway) return;
        wasAway = false;
        void manager.onAppForegrounded().then((isRestarting) => {
          if (!isRestarting) look();
        });
      }),
    ];
    look();
    return () => {
      for (const stop of stops) stop();
    };
  }, [dispatch, manager]);

  return null;
}

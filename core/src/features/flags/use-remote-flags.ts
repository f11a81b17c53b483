import { useAppDispatch } from '@core/features/store/hooks';
import { selectUserZelkMemberId } from '@core/features/user/selectors';
import { untilLoaded, whenIdle } from '@core/services/navigation/lazy-screen';
import type { FlagClientConfig } from '@platform/flags';
import { appKeys, userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getUnleashConfig } from './config';
import { setFlagClient, useFlagClient } from './live-client';
import { parseToggles } from './rules';
import { setInitialCompleteContextFlagsFetched, setInitialFlagsFetched } from './state';
import { syncFlagState } from './sync';

const loadFlagKit = untilLoaded(whenIdle(() => import('@platform/flags')));

/**
 * A start knows the member of the last run before the store does. Asked without them first, the service would switch
 * off for a moment what is on for this member only.
 */
const asMember = (memberId?: string) => memberId || zelkStorage.getString(userKeys.ZELK_MEMBER_ID) || undefined;

/** Polls the flag service while the root element is there, and hands every set that it delivers to the store. */
export function useRemoteFlags() {
  const dispatch = useAppDispatch();
  const client = useFlagClient();
  const memberId = useSelector(selectUserZelkMemberId);

  useEffect(() => {
    let isMounted = true;
    let stop = () => {};

    // The client is loaded after the first frame, which is drawn from the last run's flags.
    loadFlagKit().then(({ createFlagClient }) => {
      if (!isMounted) return;
      const noteContext = () => dispatch(setInitialCompleteContextFlagsFetched(Boolean(started.getContext().userId)));
      // Screens that ask the client itself get yesterday's answer too while the service is out of reach.
      const bootstrap = parseToggles(zelkStorage.getString(appKeys.UNLEASH_CACHED_TOGGLES));
      const config = getUnleashConfig();
      const started = createFlagClient(
        {
          ...config,
          context: { ...config.context, userId: asMember() },
          bootstrap: bootstrap as FlagClientConfig['bootstrap'],
        },
        noteContext,
      );
      started.on('update', () => {
        syncFlagState(JSON.stringify(started.getAllToggles()), dispatch, true);
        dispatch(setInitialFlagsFetched(true));
        noteContext();
      });
      setFlagClient(started);
      started.start();
      stop = () => started.stop();
    });

    return () => {
      isMounted = false;
      stop();
      setFlagClient(undefined);
    };
  }, [dispatch]);

  // A flag can be on for some members only.
  useEffect(() => {
    if (!client) return;
    const { properties, userId } = client.getContext();
    const wanted = asMember(memberId);
    if (userId !== wanted) client.updateContext({ properties, userId: wanted });
  }, [client, memberId]);
}

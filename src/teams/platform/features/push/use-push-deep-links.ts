import { asAppLink } from '@core/services/navigation/deep-links';
import { isWebsitePage } from '@core/services/navigation/linking-screens';
import { checkIfZelkShortlink, getLongUrlFromFirebase } from '@core/services/navigation/short-links';
import { BRAZE_DEEP_LINK } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { openSystemLink } from '@platform/links';
import { pushService } from '@platform/push';
import { useEffect, useEffectEvent } from 'react';

/** Through the system, so that a push link takes the same way as any other. */
async function open(url: string) {
  try {
    // An iPhone would open a short link of the app's own in the browser, too.
    const expanded = checkIfZelkShortlink(url) ? await getLongUrlFromFirebase(url).catch(() => undefined) : undefined;
    const link = expanded?.url || url;
    await openSystemLink(isWebsitePage(link) ? link : asAppLink(link));
  } catch (error) {
    console.warn('Failed to open Braze deep link:', error);
  }
}

/** Opens the link of a pressed notification: at once, or as soon as the app can go there, if need be after a restart. */
export function usePushDeepLinks(ready: boolean) {
  const receive = useEffectEvent((url: string | undefined) => {
    if (!url) return;
    if (ready) void open(url);
    else zelkStorage.setString(BRAZE_DEEP_LINK, url);
  });

  useEffect(() => pushService.onOpened(({ url }) => receive(url)), []);

  useEffect(() => {
    const parked = ready && zelkStorage.getString(BRAZE_DEEP_LINK);
    if (!parked) return;
    zelkStorage.remove(BRAZE_DEEP_LINK);
    void open(parked);
  }, [ready]);
}

import type { AppLinking } from '@app/teams/platform/features/links/linking-config';
import { getFullPathFromLinkingUrl } from '@core/services/navigation/deep-links';
import { stateFromPath } from '@core/services/navigation/linking-screens';
import type { InitialState } from '@react-navigation/native';

const home: InitialState = { routes: [{ name: 'HomeTabs' }] };

/** The page's own address is the link that opened the app; it is known at once. */
export function openingState(linking: AppLinking): InitialState | undefined {
  const { href, pathname, search } = globalThis.location;
  // Most starts: nothing to look up, and the first look-up reads the paths of all screens.
  if (pathname === '/' && !search) return home;
  const link = linking.openingLink(href);
  return (link && stateFromPath(`/${getFullPathFromLinkingUrl(link)}`)) || home;
}

import type { AppLinking } from '@app/teams/platform/features/links/linking-config';
import { getFullPathFromLinkingUrl } from '@core/services/navigation/deep-links';
import { stateFromPath } from '@core/services/navigation/linking-screens';
import type { InitialState } from '@react-navigation/native';

const home: InitialState = { routes: [{ name: 'HomeTabs' }] };

/** The page's own address is the link that opened the app; it is known at once. */
export function openingState(linking: AppLinking): InitialState | undefined {
  const link = linking.openingLink(globalThis.location.href);
  return (link && stateFromPath(`/${getFullPathFromLinkingUrl(link)}`)) || home;
}

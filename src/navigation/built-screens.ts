import { getFullPathFromLinkingUrl, rewriteLegacyDeepLink } from '@core/services/navigation/deep-links';
import { focusedRoute, stateFromPath } from '@core/services/navigation/linking-screens';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';

let toCome: ReadonlySet<string> = new Set();

/** The list of screens tells it here, since the screens themselves are part of that list. */
export function setScreensToCome(names: readonly string[]) {
  toCome = new Set(names);
}

/** Whether a link of the app's own leads to a screen that this version has. Others lead out of the app. */
export function leadsSomewhere(link: string): boolean {
  if (!link.startsWith(DEEP_LINK_SCHEME)) return true;
  const target = focusedRoute(stateFromPath(`/${getFullPathFromLinkingUrl(rewriteLegacyDeepLink(link))}`));
  return target !== undefined && !toCome.has(target.name);
}

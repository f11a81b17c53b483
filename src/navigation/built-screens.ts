import { getFullPathFromLinkingUrl, rewriteLegacyDeepLink } from '@core/services/navigation/deep-links';
import { focusedRoute, stateFromPath } from '@core/services/navigation/linking-screens';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';

let toCome: ReadonlySet<string> = new Set();

/** Lists ask for the same few links whenever they are drawn. */
const answers = new Map<string, boolean>();

/** The list of screens tells it here, since the screens themselves are part of that list. */
export function setScreensToCome(names: readonly string[]) {
  toCome = new Set(names);
  answers.clear();
}

/** False for a reserved name whose screen this version doesn't have, so a list can leave out its row. */
export const isScreenBuilt = (name: string) => !toCome.has(name);

/** Whether a link of the app's own leads to a screen that this version has. Others lead out of the app. */
export function leadsSomewhere(link: string): boolean {
  if (!link.startsWith(DEEP_LINK_SCHEME)) return true;
  const known = answers.get(link);
  if (known !== undefined) return known;
  const target = focusedRoute(stateFromPath(`/${getFullPathFromLinkingUrl(rewriteLegacyDeepLink(link))}`));
  const answer = target !== undefined && !toCome.has(target.name);
  answers.set(link, answer);
  return answer;
}

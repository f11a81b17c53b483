import { getFullPathFromLinkingUrl, rewriteLegacyDeepLink } from '@core/services/navigation/deep-links';
import { focusedRoute, stateFromPath } from '@core/services/navigation/linking-screens';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';

/** Lists ask for the same few links whenever they are drawn. */
const answers = new Map<string, boolean>();

/** Whether a link of the app's own leads to a screen that this version has. Others lead out of the app. */
export function leadsSomewhere(link: string): boolean {
  if (!link.startsWith(DEEP_LINK_SCHEME)) return true;
  const known = answers.get(link);
  if (known !== undefined) return known;
  const path = `/${getFullPathFromLinkingUrl(rewriteLegacyDeepLink(link))}`;
  const answer = focusedRoute(stateFromPath(path)) !== undefined;
  answers.set(link, answer);
  return answer;
}

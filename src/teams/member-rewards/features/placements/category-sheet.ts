import { openableLink } from '@app/teams/platform/features/content/cms-route';
import type { RouteRecord } from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { isValidZelkDeepLink } from '@core/services/navigation/linking-screens';
import { openSystemLink } from '@platform/links';

export const CATEGORY_SHEET_SECTION_GAP = 'between-4xl';
export const CATEGORY_SHEET_ROW_MARGIN = 'between-4xl';
export const CATEGORY_SHEET_INSET_GAP = 'between-sm';
export const CATEGORY_SHEET_INSET_GAP_WITH_DESCRIPTION = 'between-lg';

interface ContentLink {
  isActive?: boolean;
  cmsLink?: RouteRecord | null;
  deeplink?: string | null;
}

/** The press of an element that content describes. Its content link wins over its deep link. Never fails. */
export async function openContentLink({ isActive = true, cmsLink, deeplink }: ContentLink) {
  if (!isActive) return;
  if (cmsLink) return openLink(openableLink(cmsLink) ?? '');
  if (!deeplink || !isValidZelkDeepLink(deeplink)) return;
  await openSystemLink(deeplink).catch((error) => console.warn('Error opening valid mobile deeplink', deeplink, error));
}

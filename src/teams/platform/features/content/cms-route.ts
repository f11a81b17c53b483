import { leadsSomewhere } from '@app/navigation/known-links';
import { TabIds, TabNames } from '@core/features/navigation-tabs/tab-ids';
import type { RouteRecord } from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import { safeAddress } from './markdown/safe-address';

/** A link field of a content record may also hold another model, such as a sheet. */
type LinkField = { _modelApiKey: string } | null | undefined;

/** The catalog tabs, by the path of the home tab that holds them. */
const CATALOG_TABS: Record<string, string[]> = {
  home: [TabNames.FOR_YOU, TabIds.EVERYDAY_REWARDS, TabIds.VELLORA_REWARDS],
  neighborhood: [TabNames.ALL_NEIGHBORHOOD, TabNames.DINING, TabNames.FITNESS, TabIds.RIDE_SHARE],
  rent: [TabIds.PAY_RENT, TabNames.BUY_A_HOME],
  travel: [TabIds.BOOK_TRAVEL],
  wallet: [TabIds.WALLET, TabIds.BANK_ACCOUNTS, TabIds.STUDENT_LOANS, TabIds.CREDIT_BOOST],
};

function catalogTabLink(tabId = ''): string | undefined {
  const homePath = Object.keys(CATALOG_TABS).find((path) => CATALOG_TABS[path]?.includes(tabId));
  return homePath && `${DEEP_LINK_SCHEME}${homePath}?deepLinkTabId=${tabId}`;
}

/**
 * A route record's app link, else its catalog tab, else its web URL. Undefined when this version lacks the screen.
 * A section of the member's benefits opens the benefits page.
 */
export function openableLink(route: LinkField): string | undefined {
  if (route?._modelApiKey === 'benefit_section') return `${DEEP_LINK_SCHEME}${ScreenPaths.BenefitsExplorer}`;
  if (route?._modelApiKey !== 'route') return undefined;
  const { externalUrlMobile, navigationRef, externalUrl } = route as RouteRecord;
  return openableAddress(externalUrlMobile || catalogTabLink(navigationRef?.id) || externalUrl);
}

/** The address in a text field of a content record, if this version can open it. */
export function openableAddress(address?: string | null): string | undefined {
  const link = safeAddress(address ?? undefined);
  return link && leadsSomewhere(link) ? link : undefined;
}

/** Resolves a route record for a pressable. `open` is undefined when there is nowhere to go, so hide the control. */
export function useCmsRoute(route: LinkField) {
  const link = openableLink(route);
  return { link, open: link ? () => openLink(link) : undefined };
}

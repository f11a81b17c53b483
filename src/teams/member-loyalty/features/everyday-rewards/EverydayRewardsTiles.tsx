import { BenefitThumbnail } from '@app/shared/loyalty/BenefitBlock';
import { openableLink } from '@app/teams/platform/features/content/cms-route';
import {
  RentCreditTrackingEvents,
  RentCreditTrackingScreens,
} from '@core/constants/analytics-events/rent-credit-events';
import { trackTileClick } from '@core/services/analytics/product-analytics';
import { openLink } from '@core/services/links/open-link';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useEverydayRewardsTiles } from './use-everyday-rewards-tiles';

function open(title: string, link: string) {
  void trackTileClick(RentCreditTrackingEvents.EVERYDAY_REWARDS_TILE_CLICKED, {
    screenName: RentCreditTrackingScreens.EVERYDAY_REWARDS_TAB,
    title,
  });
  void openLink(link);
}

/** The everyday ways to use points. One whose screen this version doesn't have is left out. */
export function EverydayRewardsTiles() {
  const { tiles, loading, error, refetch } = useEverydayRewardsTiles();
  const openable = tiles.flatMap((tile) => {
    const [title, link] = [tile.title ?? tile.cmsTitle, openableLink(tile.link)];
    return title && link ? { ...tile, title, link } : [];
  });
  return (
    <QueryView
      query={{ currentData: loading ? undefined : openable, isError: Boolean(error), error, refetch }}
      errorTitle="We couldn’t load everyday rewards"
      loading={<LoadingRowGroup count={3} />}
      empty={<EmptyState icon="gift-regular" title="Nothing here right now" text="Check back soon for new rewards." />}
    >
      {(items) => (
        <RowGroup title="Use your points">
          {items.map(({ title, link, icon, iconName }) => (
            <LinkRow
              key={link}
              title={title}
              leading={<BenefitThumbnail url={icon?.url} token={iconName ?? undefined} />}
              onPress={() => open(title, link)}
            />
          ))}
        </RowGroup>
      )}
    </QueryView>
  );
}

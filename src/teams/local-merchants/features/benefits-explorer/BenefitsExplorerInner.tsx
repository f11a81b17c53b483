import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { Progressive } from '@app/shared/offers/Progressive';
import { rowStyles } from '@app/shared/offers/ScrollRow';
import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { PlxFootnoteScreenProvider } from '@core/features/placements/footnotes';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingRows } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { BenefitCampaigns, useCampaignOffers } from './BenefitCampaigns';
import { BENEFITS_EXPLORER_SCREEN_ID, getBenefitCategories, getCategoryPlacements } from './rules';

const ALL = { key: undefined, displayName: 'All' };

export function BenefitsExplorerInner() {
  const query = usePLXScreenPlacements(BENEFITS_EXPLORER_SCREEN_ID);
  const [selected, setSelected] = useState<string>();
  const campaigns = useCampaignOffers(selected);
  const isWaiting = useBriefWait(query.isLoading || campaigns.isLoading);
  /** By placement, once its offers are there. */
  const [offerCounts, setOfferCounts] = useState<Record<string, number | undefined>>({});
  const categories = getBenefitCategories(query.data?.placements ?? []);
  const shown = query.data && getCategoryPlacements(query.data.placements, selected);
  const counts = shown?.map(({ id }) => offerCounts[id]) ?? [];
  const known = counts.filter((count) => count !== undefined);
  const benefitCount = known.reduce((sum, count) => sum + count, campaigns.offers.length);

  return (
    <PlxFootnoteScreenProvider categoryToken={BENEFITS_EXPLORER_SCREEN_ID}>
      <Box gap="between-xl">
        <Box gap="between-2xs">
          <Heading.Xl>Explore your benefits</Heading.Xl>
          <Secondary.Md>Ways to earn and save, close to home.</Secondary.Md>
        </Box>
        {categories.length > 0 && (
          <HorizontalScroller style={rowStyles.bleed} contentContainerStyle={[rowStyles.content, { gap: 8 }]}>
            {[ALL, ...categories].map(({ key, displayName }) => (
              <ChipSelect
                key={key ?? ''}
                content={displayName}
                isSelected={key === selected}
                onPress={() => setSelected(key)}
              />
            ))}
          </HorizontalScroller>
        )}
        <SearchCount
          search={selected ?? ''}
          count={known.length > 0 ? benefitCount : undefined}
          // The placements further down load as the member gets there.
          hasMore={known.length < counts.length}
        />
        {isWaiting ? (
          <LoadingRows />
        ) : (
          <>
            <BenefitCampaigns offers={campaigns.offers} />
            <QueryView query={{ ...query, currentData: shown }} errorTitle="We couldn’t load your benefits">
              {(placements) => (
                <>
                  {/* The placements stay mounted beside it, so that they find what another place or hour brings. */}
                  {campaigns.offers.length === 0 && counts.every((count) => count === 0) && (
                    <EmptyState
                      icon="gift-regular"
                      title="No benefits here yet"
                      text={selected ? 'Try another category.' : 'We’re adding partners near you. Check back soon.'}
                    />
                  )}
                  <Progressive initialCount={2}>
                    {placements.map((item) => (
                      <PlxPlacementRenderer
                        key={item.id}
                        item={item}
                        source="plx"
                        applyPresetFilters
                        onPLXStateChange={(id, { isLoading, offerCount, isError }) =>
                          setOfferCounts((all) => ({ ...all, [id]: isLoading || isError ? undefined : offerCount }))
                        }
                      />
                    ))}
                  </Progressive>
                </>
              )}
            </QueryView>
          </>
        )}
        <PLXDisclaimers />
      </Box>
    </PlxFootnoteScreenProvider>
  );
}

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingState } from '@kit/screen/loading';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { BuyHomeTrackingEvents, trackHomeClick } from '../events';
import { useGetBuyingPowerProfileQuery } from '../requests';
import { getSimilarHomesSearchParams } from '../search';
import type { HomeListing } from '../types';
import { useHomes } from '../use-home-search';
import { HomeCard } from './HomeCard';

const MARGIN = LAYOUT.body['margin-standard'];

const MAX_WIDE_CARD = 340;

/** The width of a page's content, of a card in a row, and of one that fills most of the row. */
export function useCardWidths() {
  const width = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact);
  const fullWidth = width - 2 * MARGIN;
  const wideWidth = Math.min(fullWidth - 12, MAX_WIDE_CARD);
  return { fullWidth, previewWidth: Math.min((width / 1.75) * useTextScale(), wideWidth), wideWidth };
}

const ViewMoreBtn = ({ onPress }: { onPress: () => void }) => (
  <ButtonIcon icon="arrow-right-bold" color="context" accessibilityLabel="More" onPress={onPress} />
);

const ViewMoreContainer = ({ children }: { children: ReactNode }) => (
  <Box alignItems="center" justifyContent="center" gap="between-xs" px="padding-xl">
    {children}
    <Label.Sm aria-hidden>More</Label.Sm>
  </Box>
);

interface Props {
  title: string;
  description?: string;
  homes: HomeListing[];
  trackingId: string;
  contentId?: string;
  isLoading?: boolean;
  error?: unknown;
  onRetry?: () => void;
  initialCardWidth?: number;
  showViewMore?: boolean;
  /** Where "More" leads. The map by default. */
  navToSearch?: () => void;
}

export function HomesCarousel({ title, homes, trackingId, contentId, showViewMore, navToSearch, ...state }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { previewWidth } = useCardWidths();
  const width = state.initialCardWidth ?? previewWidth;

  function viewMore() {
    if (navToSearch) navToSearch();
    else navigateTo('HomesMap');
    trackHomeClick(BuyHomeTrackingEvents.VIEW_MORE_FILTER, { contentId });
  }

  if (state.error)
    return <ErrorState title="We couldn’t load homes" onRetry={() => state.onRetry?.()} error={state.error} />;
  return (
    <Box gap="between-sm" testID={trackingId}>
      <Box>
        <SectionHeading title={title} />
        {state.description && <Secondary.Sm>{state.description}</Secondary.Sm>}
      </Box>
      {state.isLoading ? (
        <LoadingState label="Loading homes">
          <Box flexDirection="row" gap="between-md" overflow="hidden">
            {[0, 1].map((key) => (
              <Skeleton key={key} width={width} height={width / 1.5 + 88} borderRadius={16} />
            ))}
          </Box>
        </LoadingState>
      ) : (
        <Box style={styles.bleed}>
          <HorizontalScroller contentContainerStyle={styles.row}>
            {homes.map((home) => (
              <HomeCard key={home.listingId} home={home} width={width} trackingId={trackingId} isPreview />
            ))}
            {showViewMore && homes.length > 0 && (
              <ViewMoreContainer>
                <ViewMoreBtn onPress={viewMore} />
              </ViewMoreContainer>
            )}
          </HorizontalScroller>
        </Box>
      )}
    </Box>
  );
}

export function SimilarHomes({ home }: { home: HomeListing }) {
  const { data: profile } = useGetBuyingPowerProfileQuery();
  const { homes } = useHomes(getSimilarHomesSearchParams(home, profile));
  const others = homes?.filter(({ listingId }) => listingId !== home.listingId);
  if (!others?.length) return null;
  return <HomesCarousel title="Similar homes" trackingId="similar-homes" homes={others} />;
}

const styles = StyleSheet.create({ bleed: { marginHorizontal: -MARGIN }, row: { gap: 12, paddingHorizontal: MARGIN } });

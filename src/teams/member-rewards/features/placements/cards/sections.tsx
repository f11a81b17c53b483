import { toPlainBenefit } from '@app/shared/offers/benefit-text';
import { SearchResultHighlights } from '@app/shared/offers/result-pieces';
import { useMerchantSummaryContext } from '@core/features/categories/merchant-summaries';
import { usePlxConciergeSummaryDisplay } from '@core/features/placements/concierge-texts';
import { MERCHANT_INFO_SEPARATOR } from '@core/features/placements/merchant';
import type { PlxSearchBenefit } from '@core/features/placements/search-benefits';
import { type ConciergeSummary, extractLocalSectionData } from '@core/features/placements/section-data';
import type { PlxLineItem, PlxSlotData } from '@core/features/placements/slots/types';
import type { PlxOffer } from '@core/features/placements/types';
import { Badge } from '@kit/controls/badges/Badge';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { RADIUS } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** The texts of a metadata line, in one run. */
export const usePlxMiddleLineDerived = (items: readonly PlxLineItem[]) =>
  items.flatMap(({ text }) => (typeof text === 'string' && text ? text : [])).join(MERCHANT_INFO_SEPARATOR);

export const Line1MetadataRow = ({ items }: { items: readonly PlxLineItem[] }) => (
  <Secondary.Xs>{usePlxMiddleLineDerived(items)}</Secondary.Xs>
);

export function MerchantHeaderSection({ slotData: { headline, middle } }: { slotData: PlxSlotData }) {
  if (!headline) return null;
  return (
    <Box gap="between-xs">
      <Strong.Sm numberOfLines={2}>{toPlainBenefit(headline)}</Strong.Sm>
      {middle.line1.length > 0 && <Line1MetadataRow items={middle.line1} />}
    </Box>
  );
}

export function BenefitsSection({ benefits }: { benefits: readonly PlxSearchBenefit[] }) {
  const { tagsRow } = useThemedStyles(conciergeSummaryStyles);
  if (benefits.length === 0) return null;
  return (
    <View style={tagsRow}>
      {benefits.map(({ icon, label }, index) => (
        <Badge
          key={`${label}-${index}`}
          content={toPlainBenefit(label)}
          leftIcon={icon}
          color="context"
          treatment="outline"
          size="XS"
          shape="standard"
        />
      ))}
    </View>
  );
}

export function ConciergeSummarySection({ conciergeSummary }: { conciergeSummary: ConciergeSummary }) {
  const { heading, bullets } = conciergeSummary;
  if (!heading && bullets.length === 0) return null;
  return (
    <Box gap="between-xs">
      {heading !== '' && <Strong.Xs numberOfLines={2}>{heading}</Strong.Xs>}
      <SearchResultHighlights highlights={bullets} />
    </Box>
  );
}

const LOADER_BARS = [
  ['90%', 16],
  ['50%', 16],
  ['85%', 14],
  ['45%', 14],
  ['80%', 14],
  ['40%', 14],
] as const;

export const AiSummaryLoader = () => (
  <Box gap="between-xs">
    {LOADER_BARS.map(([width, height]) => (
      <Skeleton key={width} width={width} height={height} borderRadius={RADIUS['radius-2xs']} />
    ))}
  </Box>
);

/** The offer's own summary, until one has been written for the member's search. */
export function useOfferSummary(offer: PlxOffer) {
  const { requestedIds, isLoading, isError } = useMerchantSummaryContext();
  const isRequested = requestedIds.includes(offer.merchant?.zelkMerchantId ?? '');
  return usePlxConciergeSummaryDisplay({
    conciergeSummary: extractLocalSectionData(offer).conciergeSummary,
    aiSummaryHeader: offer.aiSummaryHeader,
    aiSummaryBullets: offer.aiSummaryBullets,
    aiSummaryLoading: isRequested && isLoading,
    aiSummaryError: isRequested && isError,
  });
}

/** With the placeholder. A shorter text keeps that room, or the times below would move from under the finger. */
const LOADING_HEIGHT = 166;

/** Why a row fits the member's search. Without a search it draws nothing. */
export function RowConciergeSummary({ offer, style }: { offer: PlxOffer; style?: StyleProp<ViewStyle> }) {
  const { container } = useThemedStyles(conciergeSummaryStyles);
  const { truncatedDescription, showHighlights, bullets, aiSummaryBullets, isLoading } = useOfferSummary(offer);
  const isWritten = Boolean(offer.aiSummaryHeader || aiSummaryBullets?.length);
  if (!isWritten && !isLoading) return null;
  return (
    <View style={[container, { minHeight: LOADING_HEIGHT }, style]}>
      {truncatedDescription && <Label.Md weight="emphasis">{truncatedDescription}</Label.Md>}
      {isWritten ? showHighlights && <SearchResultHighlights highlights={bullets} isAi /> : <AiSummaryLoader />}
    </View>
  );
}

export function RowMerchantHeader({ leading, children }: { leading: ReactNode; children: ReactNode }) {
  const styles = useThemedStyles(merchantHeaderStyles);
  return (
    <View style={styles.container}>
      {leading}
      <View style={styles.infoContainer}>{children}</View>
    </View>
  );
}

export const conciergeSummaryStyles = createThemedStyleSheet({
  container: {
    borderRadius: 'lg',
    backgroundColor: 'theme:element/background/surface',
    padding: '5xl',
    gap: 'space:between-sm',
  },
  tagsRow: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 'space:between-xs' },
});

export const merchantHeaderStyles = createThemedStyleSheet({
  container: { flexDirection: 'row', alignItems: 'center', gap: 'space:between-sm' },
  infoContainer: { flex: 1, gap: 'space:between-2xs', minWidth: 0 },
});

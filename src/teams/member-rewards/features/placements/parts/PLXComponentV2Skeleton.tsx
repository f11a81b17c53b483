import type { ListingResultSkeletonLayout } from '@app/shared/offers/listing-skeletons';
import { CARD_GAP } from '@app/shared/offers/ScrollRow';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Skeleton, type SkeletonProps } from '@kit/controls/skeletons/Skeleton';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Suspense } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { type PlacementLook, resolveLook } from '../blocks';

export const LISTING_RESULT_COMPACT_LOADING_ROWS = 3;

const ListingSkeleton = lazyPart(async () => ({
  default: (await import('@app/shared/offers/listing-skeletons')).ListingSkeleton,
}));

export function SkeletonItem({ width, height, borderRadius, style }: SkeletonProps) {
  const { radius } = useZelkTheme().newTheme;
  return (
    <Skeleton
      width={width}
      height={height}
      borderRadius={borderRadius ?? radius['radius-lg']}
      style={[styles.centered, style]}
    />
  );
}

interface Props extends PlacementLook {
  listPlaceholderRowCount?: number;
  /** For the strip below a listing's last row, which has no heading. */
  compactPaginationFooter?: boolean;
  listingResultSkeletonLayout?: ListingResultSkeletonLayout;
}

/** The shape of a placement while it loads. */
export default function PLXComponentV2Skeleton({
  listPlaceholderRowCount: rowCount = LISTING_RESULT_COMPACT_LOADING_ROWS,
  compactPaginationFooter,
  listingResultSkeletonLayout,
  ...wanted
}: Props) {
  const look = resolveLook(wanted, useWindowDimensions().width);
  if (!look) return null;
  const isList = look.displayType === 'LIST' || look.displayType === 'DIVIDER_LIST';
  const blocks = Array.from({ length: isList ? rowCount : 3 }, (_, index) => (
    <SkeletonItem key={index} width={isList ? '100%' : look.width} height={look.height} />
  ));
  return (
    <View accessible role="progressbar" aria-label="Loading offers" style={styles.column}>
      {!compactPaginationFooter && <Skeleton width={160} height={28} />}
      {isList && look.blockType === 'LISTING_RESULT' ? (
        <Suspense fallback={blocks}>
          <ListingSkeleton layout={listingResultSkeletonLayout} rowCount={rowCount} />
        </Suspense>
      ) : (
        <View style={isList ? styles.column : styles.row}>{blocks}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  centered: { alignSelf: 'center' },
  column: { gap: CARD_GAP },
  row: { flexDirection: 'row', gap: CARD_GAP, overflow: 'hidden', marginRight: -20 },
});

import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { ZelkTheme } from '@kit/theme/theme-object';
import { View } from 'react-native';

export type ListingResultSkeletonLayout = 'sectionCard' | 'interactiveRow';

const MEDIA_HEIGHT = 160;
const DEFAULT_ROW_HEIGHT = 96;
/** With its benefits and the distance. A lower placeholder would let the next section move away during a press. */
const RESULT_HEIGHT = 140;
const HAIRLINE = 1;

const conciergeHeight = ({ newTheme: { dimensions, space } }: ZelkTheme) =>
  dimensions['content-xs'] + space.between['between-2xs'] + dimensions['content-2xs-h'];

export function estimatePlxSectionCardSkeletonRowHeight(theme: ZelkTheme, { showTopDividerHairline = true } = {}) {
  const { dimensions, space } = theme.newTheme;
  const divider = showTopDividerHairline ? HAIRLINE + space.padding['padding-6xl'] : 0;
  const header = dimensions['content-sm'] + 2 * (space.between['between-xs'] + dimensions['content-xs']);
  const blocks = header + dimensions['content-md'] + MEDIA_HEIGHT + conciergeHeight(theme) + dimensions['content-2xl'];
  return divider + 2 * space.padding['padding-4xl'] + blocks + 4 * space.between['between-md'];
}

export const estimatePlxSectionCardPaginationFooterStripHeight = (theme: ZelkTheme, rowCount: number) =>
  Math.max(0, rowCount) *
  (estimatePlxSectionCardSkeletonRowHeight(theme, { showTopDividerHairline: false }) + HAIRLINE);

/** The height of the placeholder rows below a listing's last loaded row. */
export function paginationFooterStripHeight(theme: ZelkTheme, rowCount: number, layout?: ListingResultSkeletonLayout) {
  if (layout === 'sectionCard') return estimatePlxSectionCardPaginationFooterStripHeight(theme, rowCount);
  const { dimensions, space } = theme.newTheme;
  const { padding, between } = space;
  if (layout !== 'interactiveRow') {
    return rowCount * DEFAULT_ROW_HEIGHT + (rowCount - 1) * between['between-sm'] + 2 * padding['padding-md'];
  }
  const title = dimensions['content-sm'] + padding['padding-xs'] + dimensions['content-xs'];
  const top = Math.max(dimensions['content-5xl'], title + between['between-xs'] + dimensions['content-md']);
  const bottom = between['between-sm'] + Math.max(conciergeHeight(theme), dimensions['content-2xl']);
  return rowCount * (2 * padding['padding-5xl'] + top + bottom + HAIRLINE);
}

export function PlxSectionCardSkeleton({ showDivider }: { showDivider?: boolean }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <>
      {showDivider && <Divider />}
      <View style={styles.card}>
        <View style={styles.headerStack}>
          <Skeleton width="60%" height={20} />
          <Skeleton width="45%" />
          <Skeleton width="30%" />
        </View>
        <View style={styles.benefitsRow}>
          <Skeleton width={72} height={24} />
          <Skeleton width={96} height={24} />
        </View>
        <Skeleton height={MEDIA_HEIGHT} borderRadius={16} />
        <View style={styles.conciergeStack}>
          <Skeleton width="80%" />
          <Skeleton width="55%" height={14} />
        </View>
        <View style={styles.actionsRow}>
          <Skeleton height={40} borderRadius={20} style={styles.actionPillSlot} />
          <Skeleton height={40} borderRadius={20} style={styles.actionPillSlot} />
        </View>
      </View>
    </>
  );
}

export const PlxListingResultRowSkeleton = ({ showDivider }: { showDivider?: boolean }) => (
  <>
    {showDivider && <Divider />}
    <Box flexDirection="row" gap="between-md" py="padding-xl" style={{ minHeight: RESULT_HEIGHT }}>
      <Skeleton width={92} height={92} borderRadius={12} />
      <Box flex={1} gap="between-sm">
        <Skeleton width="60%" height={20} />
        <Skeleton width="80%" />
        <Skeleton width="35%" />
      </Box>
    </Box>
  </>
);

const listOf = (Row: typeof PlxSectionCardSkeleton, keyPrefix: string) =>
  function SkeletonList({ rowCount }: { rowCount: number }) {
    return (
      <View>
        {Array.from({ length: rowCount }, (_, index) => (
          <Row key={`${keyPrefix}${index}`} showDivider={index > 0} />
        ))}
      </View>
    );
  };

export const PlxSectionCardListSkeleton = listOf(PlxSectionCardSkeleton, 'section-card-skel-');
export const PlxListingResultListSkeleton = listOf(PlxListingResultRowSkeleton, 'listing-result-skeleton-');

export function ListingSkeleton({ layout, rowCount }: { layout?: ListingResultSkeletonLayout; rowCount: number }) {
  const List = layout === 'sectionCard' ? PlxSectionCardListSkeleton : PlxListingResultListSkeleton;
  return <List rowCount={rowCount} />;
}

export const CompactCardSkeleton = () => <Skeleton height={104} borderRadius={20} />;
export { CompactCardSkeleton as MiniCardSkeleton };

export const FitnessCompactSkeleton = () => (
  <Box gap="between-sm">
    <CompactCardSkeleton />
    <CompactCardSkeleton />
    <CompactCardSkeleton />
  </Box>
);

const themedStyles = createThemedStyleSheet({
  card: {
    alignSelf: 'stretch',
    borderRadius: 'md',
    paddingVertical: '4xl',
    paddingHorizontal: '5xl',
    gap: 'between-md',
  },
  headerStack: { gap: 'between-xs' },
  benefitsRow: { flexDirection: 'row', flexWrap: 'wrap', gap: 'between-xs', alignItems: 'center' },
  conciergeStack: { gap: 'between-2xs' },
  actionsRow: { flexDirection: 'row', alignItems: 'center', gap: 'between-xs' },
  actionPillSlot: { flex: 1, minWidth: 0 },
});

import { createThemedStyleSheet } from '@kit/styles/themed-style-sheet';
import { LAYOUT } from '@kit/tokens/sizes';

export const themedStyles = createThemedStyleSheet({
  contentContainer: { paddingVertical: '5xl', gap: 'between-xl' },
  filtersList: { gap: 'between-2xl' },
  filterStacked: { gap: 'between-md' },
  filterLabelHeading: { paddingVertical: 'xs' },
  guestSection: { gap: 'between-xs' },
  rowBetween: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 'between-md' },
  rowLabelWrap: { flex: 1 },
  disabledOverlay: { opacity: 0.5 },
  guestCarouselContent: { flexDirection: 'row', gap: 'between-xs', paddingVertical: 'xs' },
  chipRow: { flexDirection: 'row', flexWrap: 'wrap', gap: 'between-sm' },
});

export const SIDE_MARGIN = LAYOUT.body['margin-standard'];

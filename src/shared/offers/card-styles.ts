import { FEATURE_CARD_HEIGHT, FEATURE_CARD_WIDTH } from '@core/features/placements/dimensions';
import { getShadow } from '@kit/shadows/shadow-text';
import { createThemedStyleSheet } from '@kit/styles/themed-style-sheet';

export const elevatedCardShadow = { boxShadow: getShadow().createShadowString('combo', 'mediumBottom') };

export const sharedStyles = createThemedStyleSheet({
  highlightRow: { flexDirection: 'row', alignItems: 'center', gap: 'space:between-xs' },
  bulletText: { flexShrink: 1 },
  italicText: { fontStyle: 'italic' },
});

export const featureCardStyles = createThemedStyleSheet({
  card: {
    width: '100%',
    maxWidth: FEATURE_CARD_WIDTH,
    aspectRatio: FEATURE_CARD_WIDTH / FEATURE_CARD_HEIGHT,
    borderRadius: '3xl',
    overflow: 'hidden',
  },
  metadataRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 'space:between-sm' },
});

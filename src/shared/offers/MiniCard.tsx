import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { OfferImage, pressStyles } from './card-content';
import { INNER_RADIUS, PLX_FLAT_COMPACT_SHELL_STYLE, SearchResultCard } from './card-shells';
import { elevatedCardShadow } from './card-styles';
import { SearchResultMetadata, type SearchResultMetadataItem } from './result-pieces';

const IMAGE_SIZE = 88;
const LOGO_SIZE = 28;
const GAP = 12;
/** Enough for “Restorative”. On a small phone, a button that leaves less goes below. */
const LEAST_TEXT_WIDTH = 84;

export interface MiniCardProps {
  eyebrow?: ReactNode;
  headline: string;
  imageUrl?: string;
  fallbackUrls?: readonly string[];
  logoUrl?: string;
  metadata?: readonly SearchResultMetadataItem[];
  /** Under the facts, such as what has to be claimed first. */
  badge?: ReactNode;
  /** "cta" adds a button. */
  variant?: 'cta';
  ctaLabel?: string;
  onCtaPress?: () => void;
  onPress?: () => void;
  isElevated?: boolean;
  /** Without a surface of its own. */
  isFlat?: boolean;
  /** Below the rest; usually `RowActionItems`. */
  actions?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

function Shell({
  isFlat,
  isElevated,
  style,
  children,
}: Pick<MiniCardProps, 'isFlat' | 'isElevated' | 'style'> & { children: ReactNode }) {
  if (isFlat) return <View style={[PLX_FLAT_COMPACT_SHELL_STYLE, styles.flat, style]}>{children}</View>;
  return <SearchResultCard style={[isElevated && elevatedCardShadow, style]}>{children}</SearchResultCard>;
}

/** A small picture beside a name and its facts. */
export const MiniCard = ({ eyebrow, headline, logoUrl, metadata = [], ctaLabel, ...card }: MiniCardProps) => {
  const hasLargerText = useHasLargerText();
  return (
    <Shell isFlat={card.isFlat} isElevated={card.isElevated} style={card.style}>
      <View style={[styles.row, styles.wrapping]}>
        <PressTarget
          onPress={card.onPress}
          pressedStyle={pressStyles.pressed}
          style={[styles.row, styles.body, hasLargerText ? styles.wholeLine : styles.besideButton]}
        >
          <View>
            <OfferImage url={card.imageUrl} fallbackUrls={card.fallbackUrls} width={IMAGE_SIZE} style={styles.image} />
            {logoUrl && <OfferImage url={logoUrl} width={LOGO_SIZE} isLogo style={styles.logo} />}
          </View>
          <Box flex={1} gap="between-3xs">
            {eyebrow && <Label.Sm color="visual/accent/accent-primary">{eyebrow}</Label.Sm>}
            <Strong.Xxs>{headline}</Strong.Xxs>
            <SearchResultMetadata content={metadata} display="col" singleLine />
            {card.badge}
          </Box>
        </PressTarget>
        {card.variant === 'cta' && ctaLabel && (
          <Button
            content={ctaLabel}
            size="small"
            accessibilityHint={[headline, typeof eyebrow === 'string' && eyebrow].filter(Boolean).join(', ')}
            onPress={card.onCtaPress}
            style={styles.cta}
          />
        )}
      </View>
      {card.actions}
    </Shell>
  );
};

const styles = StyleSheet.create({
  /** Its list keeps the side margins and the distances. */
  flat: { paddingHorizontal: 0, paddingVertical: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: GAP },
  wrapping: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  body: { borderRadius: INNER_RADIUS },
  besideButton: { flex: 1, minWidth: IMAGE_SIZE + GAP + LEAST_TEXT_WIDTH },
  /** In larger text, the button always goes below. */
  wholeLine: { width: '100%' },
  image: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  logo: {
    position: 'absolute',
    left: 4,
    bottom: 4,
    width: LOGO_SIZE,
    height: LOGO_SIZE,
    borderRadius: 8,
    overflow: 'hidden',
  },
  cta: { alignSelf: 'center' },
});

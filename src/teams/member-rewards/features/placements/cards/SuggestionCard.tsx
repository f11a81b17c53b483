import { OfferImage, pressStyles } from '@app/shared/offers/card-content';
import { INNER_RADIUS, SearchResultCard } from '@app/shared/offers/card-shells';
import { SUGGESTION_CARD, SUGGESTION_IMAGE_HEIGHT } from '@core/features/placements/dimensions';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const DINING = { context: 'dining' } as const;

export interface SuggestionCardProps {
  eyebrow?: ReactNode;
  heading: string;
  description?: string;
  details?: string;
  imageUrl?: string;
  fallbackUrls?: readonly string[];
  /** Lies over the picture. */
  overlay?: ReactNode;
  onPress: () => void;
  onAskPress?: () => void;
}

/** For a caller that sets the color context itself. */
export const SuggestionCardContent = ({ eyebrow, heading, imageUrl, onAskPress, ...card }: SuggestionCardProps) => (
  <SearchResultCard style={styles.card}>
    <PressTarget onPress={card.onPress} pressedStyle={pressStyles.pressed} style={styles.body}>
      <View style={styles.imageWrapper}>
        {imageUrl ? (
          <OfferImage
            url={imageUrl}
            fallbackUrls={card.fallbackUrls}
            width={SUGGESTION_CARD.width}
            style={styles.image}
          />
        ) : (
          <Box bg="action/background/context-container" style={styles.imagePlaceholder}>
            <View style={styles.placeholderIcon} />
          </Box>
        )}
        {card.overlay}
      </View>
      <View style={styles.texts}>
        <Label.Sm color="element/foreground/content/on-surface-context">{eyebrow}</Label.Sm>
        <Strong.Sm style={styles.heading}>{heading}</Strong.Sm>
        <Secondary.Sm>{card.description}</Secondary.Sm>
        <Secondary.Xs style={styles.heading}>{card.details}</Secondary.Xs>
      </View>
    </PressTarget>
    {onAskPress && (
      <View style={styles.action}>
        <Button
          content="Ask Concierge"
          accessibilityHint={heading}
          leftIcon="sparkle-regular"
          size="small"
          color="secondary"
          behavior="fill"
          onPress={onAskPress}
        />
      </View>
    )}
  </SearchResultCard>
);

export const SuggestionCard = (props: SuggestionCardProps) => (
  <ThemeProvider colorOptions={DINING}>
    <SuggestionCardContent {...props} />
  </ThemeProvider>
);

export const SuggestionCardSkeleton = () => (
  <ThemeProvider colorOptions={DINING}>
    <Skeleton {...SUGGESTION_CARD} borderRadius={20} />
  </ThemeProvider>
);

const styles = StyleSheet.create({
  card: { minHeight: SUGGESTION_CARD.height },
  body: { flexGrow: 1, borderRadius: INNER_RADIUS },
  imageWrapper: { flexGrow: 1, minHeight: SUGGESTION_IMAGE_HEIGHT, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  image: { flex: 1, width: '100%' },
  imagePlaceholder: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  placeholderIcon: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: '#888888',
  },
  texts: { padding: 8, paddingTop: 12 },
  heading: { marginTop: 4 },
  action: { padding: 8, paddingTop: 4 },
});

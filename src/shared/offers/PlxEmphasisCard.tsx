import { CARD_CONTAINER_ASPECT_RATIOS } from '@core/features/placements/dimensions';
import type { BenefitContext } from '@core/features/placements/offer-card';
import type { ZelkCategory } from '@core/features/placements/types';
import { Button } from '@kit/controls/buttons/Button';
import { Strong } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { badgeStyles, OfferCountdownBadge } from './badges';
import { getOfferCardTheme } from './card-appearance';
import { Poster } from './Poster';

export interface PlxEmphasisCardProps {
  category?: ZelkCategory;
  isVelloraOffer?: boolean;
  title: string;
  description?: ReactNode;
  imageUrl?: string;
  fallbackUrls?: readonly string[];
  videoUrl?: string;
  buttonText?: string;
  /** With either of these, the card counts down. */
  startDateTime?: string;
  endDateTime?: string;
  /** In the picture's corner, under a countdown. */
  badge?: ReactNode;
  /** Lies over the picture, such as a logo. */
  overlay?: ReactNode;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

function EmphasisCard({ themeCategory, ...card }: PlxEmphasisCardProps & { themeCategory: BenefitContext }) {
  const { startDateTime, endDateTime, isVelloraOffer, imageUrl, fallbackUrls, videoUrl } = card;
  const overlay = (
    <>
      <View style={[badgeStyles.corner, badgeStyles.stack]}>
        <OfferCountdownBadge {...{ startDateTime, endDateTime, isVelloraOffer }} themeContext={themeCategory} />
        {card.badge}
      </View>
      {card.overlay}
    </>
  );
  return (
    <Poster
      {...{ imageUrl, fallbackUrls, videoUrl }}
      overlay={overlay}
      onPress={card.onPress}
      style={[styles.card, card.style]}
    >
      <ThemeProvider colorOptions={{ mode: 'dark' }}>
        <Strong.Md>{card.title}</Strong.Md>
        <Body.Sm>{card.description}</Body.Sm>
        {card.buttonText && (
          <Button content={card.buttonText} size="small" isInteractive={false} style={styles.button} />
        )}
      </ThemeProvider>
    </Poster>
  );
}

/** A tall picture with an offer's title on it, in its category's colors. */
export function PlxEmphasisCard({ category, ...card }: PlxEmphasisCardProps) {
  const { themeCategory, themeOptions } = getOfferCardTheme({ category, isVelloraOffer: card.isVelloraOffer });
  return (
    <ThemeProvider colorOptions={themeOptions}>
      <EmphasisCard {...card} themeCategory={themeCategory} />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: 300 / CARD_CONTAINER_ASPECT_RATIOS.EMPHASIS },
  button: { alignSelf: 'flex-start', marginTop: 6 },
});

import { ELEVATED_CARD_SHADOW_INSET } from '@core/features/placements/dimensions';
import { getOfferKeys } from '@core/features/placements/offer-card';
import type { PlxOffer } from '@core/features/placements/types';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import type { PlxLayoutProps } from './types';

export const CARD_GAP = 12;
export const PAGE_MARGIN = LAYOUT.body['margin-standard'];

export function withKeys(offers: readonly PlxOffer[]) {
  const keys = getOfferKeys(offers);
  return offers.map((offer, index) => ({ offer, index, key: keys[index] ?? '' }));
}

/** A free row of cards. */
export function ScrollRow({ offers, cardWidth, renderHeader, renderBlock }: PlxLayoutProps) {
  // A single card may fill the page.
  const width = Math.max(cardWidth, useCardWidth(cardWidth));
  return (
    <>
      {renderHeader()}
      <HorizontalScroller style={rowStyles.bleed} contentContainerStyle={rowStyles.content}>
        {withKeys(offers).map(({ offer, index, key }) => (
          <View key={key} style={{ width }}>
            {renderBlock(offer, index)}
          </View>
        ))}
      </HorizontalScroller>
    </>
  );
}

/** A scroll view clips, so it leaves room for shadows and the keyboard's focus ring. */
export const rowStyles = StyleSheet.create({
  bleed: { marginHorizontal: -PAGE_MARGIN, marginTop: -4, marginBottom: -ELEVATED_CARD_SHADOW_INSET },
  content: { gap: CARD_GAP, paddingHorizontal: PAGE_MARGIN, paddingTop: 4, paddingBottom: ELEVATED_CARD_SHADOW_INSET },
});

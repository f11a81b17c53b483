import { ClaimPill } from '@app/shared/offers/badges';
import { withDetails } from '@app/shared/offers/benefit-text';
import { OfferImage, pressStyles, useCardContent } from '@app/shared/offers/card-content';
import type { PlxCardProps } from '@app/shared/offers/types';
import { TILE_WIDTH } from '@core/features/placements/dimensions';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary, Strong } from '@kit/screen/text';
import { RADIUS } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';

/** A picture over a name and one line: "3X points · 0.16 mi". */
export function PlxTile(props: PlxCardProps) {
  const { title, benefit, detail, summary, imageUrl, fallbackUrls } = useCardContent(props);
  return (
    <PressTarget onPress={props.onPress} pressedStyle={pressStyles.pressed} style={styles.tile}>
      <View>
        <OfferImage url={imageUrl} fallbackUrls={fallbackUrls} width={TILE_WIDTH} style={styles.image} />
        <ClaimPill offer={props.offer} style={styles.claim} />
      </View>
      <Strong.Xxs numberOfLines={1}>{title}</Strong.Xxs>
      <Secondary.Xs numberOfLines={1}>{benefit ? withDetails(benefit, detail('distance')) : summary}</Secondary.Xs>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  tile: { gap: 2, borderRadius: RADIUS['radius-lg'] },
  claim: { position: 'absolute', top: 8, left: 8 },
  image: { width: '100%', aspectRatio: 1.48, marginBottom: 8, borderRadius: RADIUS['radius-lg'], overflow: 'hidden' },
});

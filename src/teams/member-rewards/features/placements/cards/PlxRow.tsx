import { ClaimPill } from '@app/shared/offers/badges';
import { joinDetails, OfferImage, useCardContent } from '@app/shared/offers/card-content';
import type { PlxCardProps } from '@app/shared/offers/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Caret, ItemRow } from '@kit/screen/rows';
import { RADIUS } from '@kit/tokens/sizes';
import { StyleSheet } from 'react-native';

const MENU_IMAGE_SIZE = 48;

function MenuRow(props: PlxCardProps) {
  const { title, summary, benefit, detail, imageUrl } = useCardContent(props);
  return (
    <ItemRow
      onPress={props.onPress}
      leading={<OfferImage url={imageUrl} width={MENU_IMAGE_SIZE} style={styles.menuImage} />}
      title={title}
      note={benefit ? joinDetails(benefit, detail('distance')) : summary}
      trailing={<Caret />}
    />
  );
}

function ValueRow(props: PlxCardProps) {
  const { title, slots } = useCardContent(props);
  return (
    <ItemRow
      onPress={props.onPress}
      leading={<Thumbnail icon={slots.leading.icon ?? 'gift-regular'} />}
      title={title}
      note={slots.middle.body}
      trailing={<ClaimPill offer={props.offer} otherwise={<Caret />} />}
    />
  );
}

export default function PlxRow(props: PlxCardProps) {
  return props.blockType === 'LISTING_MENU' ? <MenuRow {...props} /> : <ValueRow {...props} />;
}

const styles = StyleSheet.create({
  menuImage: { width: MENU_IMAGE_SIZE, height: MENU_IMAGE_SIZE, borderRadius: RADIUS['radius-md'], overflow: 'hidden' },
});

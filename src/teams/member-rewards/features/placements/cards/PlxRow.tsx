import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Caret, ItemRow } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { RADIUS } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { PlxCardProps } from '../types';
import { ClaimPill } from './badges';
import { joinDetails, OfferImage, useCardContent } from './card-content';

const RESULT_IMAGE_SIZE = 92;
const MENU_IMAGE_SIZE = 48;

// TODO(row-actions): a listing result gets its time slots and row actions below the benefit.
function ListingResult(props: PlxCardProps) {
  const { title, summary, benefit, imageUrl, slots } = useCardContent(props);
  return (
    <InteractiveRow
      onPress={props.onPress}
      leading={<OfferImage url={imageUrl} width={RESULT_IMAGE_SIZE} style={styles.resultImage} />}
      middle={
        <Box gap="between-3xs">
          <Strong.Xs>{title}</Strong.Xs>
          <Secondary.Xs>{summary}</Secondary.Xs>
          <Label.Sm color="visual/accent/accent-primary">{benefit}</Label.Sm>
          <Secondary.Xs>{slots.chin.middle.body}</Secondary.Xs>
        </Box>
      }
    />
  );
}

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
  if (props.blockType === 'LISTING_RESULT') return <ListingResult {...props} />;
  return props.blockType === 'LISTING_MENU' ? <MenuRow {...props} /> : <ValueRow {...props} />;
}

const square = (size: number) =>
  ({ width: size, height: size, borderRadius: RADIUS['radius-md'], overflow: 'hidden' }) as const;

const styles = StyleSheet.create({ resultImage: square(RESULT_IMAGE_SIZE), menuImage: square(MENU_IMAGE_SIZE) });

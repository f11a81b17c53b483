import { ClaimPill, isClaimable } from '@app/shared/offers/badges';
import { toBenefitText, withDetails } from '@app/shared/offers/benefit-text';
import { OfferImage, useCardContent } from '@app/shared/offers/card-content';
import type { PlxCardProps } from '@app/shared/offers/types';
import type { PlxOffer } from '@core/features/placements/types';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Caret, ItemRow } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { RADIUS } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { useIsNarrow } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';

const MENU_IMAGE_SIZE = 48;
const LOGO_SIZE = 40;

/** Beside the words, or below them where a line holds few: they would be squeezed into a narrow column. */
function useClaimPill(offer: PlxOffer) {
  if (useIsNarrow()) return { below: <ClaimPill offer={offer} style={styles.below} />, trailing: <Caret /> };
  return { trailing: <ClaimPill offer={offer} otherwise={<Caret />} /> };
}

function MenuRow(props: PlxCardProps) {
  const { slots, title, summary, benefit, detail, imageUrl, fallbackUrls } = useCardContent(props);
  const { below, trailing } = useClaimPill(props.offer);
  const row = (
    <ItemRow
      onPress={props.onPress}
      leading={
        <OfferImage url={imageUrl} fallbackUrls={fallbackUrls} width={MENU_IMAGE_SIZE} style={styles.menuImage} />
      }
      title={title}
      note={
        <>
          <Secondary.Xs>{benefit ? withDetails(benefit, detail('rating'), detail('distance')) : summary}</Secondary.Xs>
          {below}
        </>
      }
      trailing={trailing}
    />
  );
  if (!slots.divider.text) return row;
  return (
    <View>
      <Label.Sm color={SECONDARY_COLOR} style={styles.divider}>
        {slots.divider.text}
      </Label.Sm>
      {row}
    </View>
  );
}

/** A merchant inside an item-list card. */
function MerchantRow(props: PlxCardProps) {
  const { title, summary, benefit, imageUrl, fallbackUrls } = useCardContent(props);
  const { below, trailing } = useClaimPill(props.offer);
  return (
    <ItemRow
      onPress={props.onPress}
      leading={<OfferImage url={imageUrl} fallbackUrls={fallbackUrls} width={LOGO_SIZE} isLogo style={styles.logo} />}
      title={title}
      note={
        <>
          <Secondary.Xs>{summary}</Secondary.Xs>
          {benefit !== '' && <Label.Sm color="visual/accent/accent-primary">{toBenefitText(benefit)}</Label.Sm>}
          {below}
        </>
      }
      trailing={trailing}
    />
  );
}

function ValueRow(props: PlxCardProps) {
  const { title, slots } = useCardContent(props);
  const { buttonText } = slots.trailing;
  // The whole row is pressed, so the text goes before the button where there isn't room for both.
  const isNarrow = useIsNarrow();
  // Once an offer is claimed, a button that asks for the claim would be wrong.
  const action =
    buttonText && !isNarrow && !isClaimable(props.offer) ? (
      <Button content={buttonText} size="XS" color="secondary" isInteractive={false} />
    ) : (
      <Caret />
    );
  return (
    <ItemRow
      onPress={props.onPress}
      leading={<Thumbnail icon={slots.leading.icon ?? 'gift-regular'} />}
      title={title}
      note={slots.middle.body}
      trailing={<ClaimPill offer={props.offer} otherwise={action} />}
    />
  );
}

const ROWS: Partial<Record<string, typeof ValueRow>> = { LISTING_MENU: MenuRow, MERCHANT_ROW: MerchantRow };

export default function PlxRow(props: PlxCardProps) {
  const Row = ROWS[props.blockType] ?? ValueRow;
  return <Row {...props} />;
}

const styles = StyleSheet.create({
  menuImage: { width: MENU_IMAGE_SIZE, height: MENU_IMAGE_SIZE, borderRadius: RADIUS['radius-md'], overflow: 'hidden' },
  divider: { paddingTop: 12 },
  below: { alignSelf: 'flex-start', marginTop: 4 },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, borderRadius: RADIUS['radius-md'], overflow: 'hidden' },
});

import { badgeStyles, ClaimPill } from '@app/shared/offers/badges';
import { toBenefitText } from '@app/shared/offers/benefit-text';
import { distanceBetween, type Point } from '@core/features/location/distance';
import { selectMapMerchant } from '@core/features/map/state';
import { formatPriceRange, getMerchantDisplayName, getMerchantPosition } from '@core/features/merchants/rules';
import type { MerchantEntity } from '@core/features/merchants/types';
import type { RootState } from '@core/features/store/slices';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { lookOf } from '../../neighborhood-map/category-looks';

export const PICTURE_SIZE = 72;
const MILES_PER_KM = 0.621371;

/** "Noodle House", "Italian · $$ · 0.2 mi". What a place is stands in for a missing name. */
function describePlace(merchant: MerchantEntity, origin?: Point): [title: string, details: string] {
  const { category, cuisineName, subcategory, priceRange } = merchant.entityData;
  const name = getMerchantDisplayName(merchant);
  const kind = cuisineName ?? subcategory ?? lookOf(category).label;
  const position = getMerchantPosition(merchant);
  const miles = origin && position && distanceBetween(origin, position) * MILES_PER_KM;
  const details = [
    name && kind,
    category === 'DINING' && formatPriceRange(priceRange),
    miles !== undefined && `${Math.max(miles, 0.1).toFixed(miles < 10 ? 1 : 0)} mi`,
  ];
  return [name || kind, details.filter(Boolean).join(' · ')];
}

interface Props {
  merchantId: string;
  /** Distances are measured from here. */
  origin?: Point;
  onPress: (merchantId: string) => void;
}

/** A merchant of the map, in the list beside it. */
export function PlaceRow({ merchantId, origin, onPress }: Props) {
  const merchant = useSelector((state: RootState) => selectMapMerchant(state, merchantId));
  if (!merchant) return null;
  const { category, coverImageUrl, offers } = merchant.entityData;
  const offer = offers?.[0];
  const [title, details] = describePlace(merchant, origin);
  return (
    <PressTarget
      role="button"
      testID="place-row"
      onPress={() => onPress(merchantId)}
      style={styles.row}
      pressedStyle={styles.pressed}
    >
      <Box aria-hidden bg="element/background/container" radius="radius-lg" style={styles.picture}>
        {coverImageUrl ? (
          <CoreImage
            source={{ uri: coverImageUrl }}
            width={PICTURE_SIZE}
            height={PICTURE_SIZE}
            style={styles.picture}
          />
        ) : (
          <Icon token={lookOf(category).pinIcon} color={SECONDARY_COLOR} />
        )}
      </Box>
      <View style={styles.texts}>
        <Strong.Xs>{title}</Strong.Xs>
        <Secondary.Xs>{details}</Secondary.Xs>
        {typeof offer?.title === 'string' && (
          <Label.Sm weight="emphasis" color="visual/accent/accent-primary">
            {toBenefitText(offer.title)}
          </Label.Sm>
        )}
        {offer && <ClaimPill offer={offer} style={badgeStyles.inline} />}
      </View>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 8,
    paddingHorizontal: LAYOUT.body['margin-standard'],
    outlineOffset: -2,
  },
  pressed: { opacity: 0.6 },
  picture: {
    width: PICTURE_SIZE,
    height: PICTURE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  texts: { flex: 1, gap: 3 },
});

import { formatPriceRange } from '@core/features/merchants/rules';
import { formatRating } from '@core/features/placements/merchant';
import type { Restaurant } from '@core/features/restaurants/types';
import { CoreBlurView } from '@kit/chrome/CoreBlurView';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { ShadowWrapper } from '@kit/shadows/ShadowWrapper';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { LAYOUT, RADIUS } from '@kit/tokens/sizes';
import { Body, Heading, Label } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ReservationTimeSlotPills } from '../table-booking/ReservationTimeSlotRow';
import { DiningBackupImage } from './backup-image';
import { useMerchantRewardPoints } from './reward-points';

const CARD_HEIGHT = 240;
const SIDE_MARGINS = 56;
const BADGE_LINE = 16;

/** Black from 25 % to 85 %, eased so that no edge shows. */
const SHADES = [0.25, 0.33, 0.45, 0.57, 0.68, 0.78, 0.85];
const STOPS = [0, 0.06, 0.18, 0.33, 0.52, 0.75, 1];
type Stops<T> = [T, T, ...T[]];

export function NeighborhoodBadge({ neighborhood }: { neighborhood: string }) {
  return (
    <CoreBlurView style={styles.neighborhood}>
      <Icon token="map-pin-fill" size="content-2xs" />
      <Label.Xs style={{ flexShrink: 1 }}>{neighborhood}</Label.Xs>
    </CoreBlurView>
  );
}

export const MerchantImageOverlay = ({ neighborhood }: { neighborhood?: string }) => (
  <View pointerEvents="none" style={StyleSheet.absoluteFill}>
    <LinearGradient
      colors={SHADES.map((alpha) => `rgba(0, 0, 0, ${alpha})`) as Stops<string>}
      locations={STOPS as Stops<number>}
      style={StyleSheet.absoluteFill}
    />
    {neighborhood && <NeighborhoodBadge neighborhood={neighborhood} />}
  </View>
);

export const MerchantBenefits = ({ points }: { points: number }) => (
  <ThemeProvider colorOptions={{ context: 'dining', mode: 'dark' }}>
    <CoreBlurView style={styles.benefits}>
      <Icon token="zelk-points-regular" size="content-2xs-h" color="action/foreground/content/context" />
      <Heading.Xxs numberOfLines={1} color="action/foreground/content/context">{`+${points}X points`}</Heading.Xxs>
    </CoreBlurView>
  </ThemeProvider>
);

function describeTables({ booking_provider: provider, timeSlots }: Restaurant) {
  if (!provider?.url) return 'No online booking';
  return timeSlots ? 'No tables at that time' : 'See open tables on its page';
}

interface Props {
  restaurant: Restaurant;
  /** With the time, if one of the free tables was pressed. */
  onPress: (time?: string) => void;
}

/** One restaurant of a list: its picture, the points on the day of the visit, and its next free tables. */
export function MerchantCardV3({ restaurant, onPress }: Props) {
  const { name, picture, cuisine, rating, priceRating, neighborhood, timeSlots } = restaurant;
  const points = useMerchantRewardPoints(restaurant);
  // Room for the neighborhood's badge, which lies over the picture.
  const paddingTop = 28 + BADGE_LINE * useTextScale();
  const description = [cuisine, formatPriceRange(String(priceRating))].filter(Boolean).join(' · ');
  return (
    <View style={styles.item} testID="restaurant">
      <PressTarget onPress={() => onPress()}>
        <ShadowWrapper style={styles.card}>
          <ThemeProvider colorOptions={{ context: 'dining', mode: 'dark' }}>
            <View style={styles.picture}>
              <CoreImage
                source={picture ? { uri: picture } : DiningBackupImage}
                height={CARD_HEIGHT}
                style={StyleSheet.absoluteFill}
              />
              <MerchantImageOverlay neighborhood={neighborhood} />
              <View style={[styles.details, { paddingTop }]}>
                <View style={styles.name}>
                  <Heading.Md numberOfLines={2}>{name}</Heading.Md>
                  <View style={styles.facts}>
                    <Body.Sm numberOfLines={1}>{description}</Body.Sm>
                    {rating ? (
                      <View style={styles.rating}>
                        <Icon token="star-fill" size="content-2xs" />
                        <Body.Sm accessibilityLabel={`Rated ${formatRating(rating)}`}>{formatRating(rating)}</Body.Sm>
                      </View>
                    ) : null}
                  </View>
                </View>
                <MerchantBenefits points={points} />
              </View>
            </View>
          </ThemeProvider>
        </ShadowWrapper>
      </PressTarget>
      {timeSlots?.length ? (
        <ReservationTimeSlotPills restaurant={name} slots={timeSlots} onPress={onPress} />
      ) : (
        <Secondary.Xs>{describeTables(restaurant)}</Secondary.Xs>
      )}
    </View>
  );
}

export function LoadingMerchantCardV3() {
  const width = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact) - SIDE_MARGINS;
  return <Skeleton width={width} height={CARD_HEIGHT} style={{ borderRadius: RADIUS['radius-md'] }} />;
}

const styles = StyleSheet.create({
  item: { gap: 12, paddingBottom: 24 },
  card: { borderRadius: RADIUS['radius-lg'] },
  picture: {
    minHeight: CARD_HEIGHT,
    borderRadius: RADIUS['radius-lg'],
    overflow: 'hidden',
    justifyContent: 'flex-end',
    backgroundColor: '#4A3328',
  },
  neighborhood: {
    position: 'absolute',
    top: 12,
    left: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 999,
    paddingVertical: 4,
    paddingHorizontal: 8,
  },
  details: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 12, padding: 16 },
  /** Large points take a line of their own before they squeeze the name. */
  name: { flex: 1, minWidth: '50%', gap: 2 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  benefits: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 999,
    paddingVertical: 6,
    paddingHorizontal: 10,
  },
});

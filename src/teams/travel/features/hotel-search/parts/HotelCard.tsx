import { ImageCarouselBase } from '@app/shared/merchant/ImageCarouselBase';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useIsWidestText } from '@kit/typography/larger-text';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatPoints } from '@travel/amounts';
import { getDisplayAmount, getDisplayPoints, getLowestRate, getNightlyRateFromTotal } from '@travel/hotels/rates';
import { formatCityAndCountry } from '@travel/hotels/stays';
import type { Hotel } from '@travel/hotels/types';
import { travelStrings } from '@travel/texts/travel';
import { LinearGradient } from 'expo-linear-gradient';
import { View } from 'react-native';
import { SHOWS_FEES } from '../HotelSearchProvider';
import {
  LIST_HOTEL_CARD_HEIGHT,
  LIST_IMAGE_HEIGHT,
  MAP_IMAGE_HEIGHT,
  travelStyles,
  useDvraCardHeight,
  useMapCardHeight,
} from './card-sizes';
import { DVRALogo } from './DVRALogo';
import { HotelCardFrame } from './HotelCardFrame';

interface DetailsProps {
  hotel: Hotel;
  numNights: number;
  isRateLoading: boolean;
}

/** The lowest rate for one night, with everything that has to be paid. */
function HotelPrice({ hotel, numNights, isRateLoading }: DetailsProps) {
  const styles = useThemedStyles(themedStyles);
  const rate = getLowestRate(hotel);
  if (!rate) {
    if (isRateLoading) return <Skeleton width={72} height={40} borderRadius={8} />;
    const reason = hotel.lowestRate === null ? 'No rooms for these dates and guests' : 'Price unavailable';
    return <Secondary.Xs style={styles.unavailable}>{reason}</Secondary.Xs>;
  }
  const perNight = (total: number) =>
    toCurrencyString(getNightlyRateFromTotal(total, numNights), { currency: 'USD', round: true });
  const { totalPublic } = rate.usdAmounts;
  const points = getDisplayPoints(rate, SHOWS_FEES);
  return (
    <View style={styles.price}>
      {totalPublic ? <UsualPrice>{perNight(totalPublic)}</UsualPrice> : null}
      <Strong.Sm tabular>{perNight(getDisplayAmount(rate.usdAmounts, SHOWS_FEES))}</Strong.Sm>
      <Secondary.Xs>{travelStrings.PER_NIGHT}</Secondary.Xs>
      {points !== undefined && <Secondary.Xs tabular>{formatPoints(Math.round(points / numNights))}</Secondary.Xs>}
    </View>
  );
}

/** The name, place and price of both kinds of card. */
function HotelCardDetails(props: DetailsProps) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  const { name, rating, neighborhood, address, isDvra } = props.hotel;
  const place = neighborhood || formatCityAndCountry(address);
  return (
    <View style={[styles.details, isDvra && styles.onPicture]}>
      <View style={[column, styles.title]}>
        <Strong.Xs numberOfLines={2}>{name}</Strong.Xs>
        <View style={styles.meta}>
          {rating ? (
            <>
              <Icon token="star-fill" size="content-2xs-h" color={SECONDARY_COLOR} />
              <Secondary.Xs
                accessibilityLabel={pluralizeUnit({ count: rating, singularUnitName: 'star', showCount: true })}
              >
                {rating}
              </Secondary.Xs>
              {place !== '' && <Secondary.Xs aria-hidden>•</Secondary.Xs>}
            </>
          ) : null}
          <Secondary.Xs style={styles.shrink}>{place}</Secondary.Xs>
        </View>
      </View>
      <HotelPrice {...props} />
    </View>
  );
}

export interface HotelCardProps extends DetailsProps {
  width: number;
  isOnMap?: boolean;
  onPress: () => void;
}

const NO_INDICATOR = { carouselIndicator: 'none', gradient: 'none' } as const;

function Pictures({ hotel, width, height, isOnMap, onPress }: HotelCardProps & { height: number }) {
  // The carousel under the map is swiped as a whole.
  const images = isOnMap ? (hotel.images ?? []).slice(0, 1) : (hotel.images ?? []);
  return (
    <ImageCarouselBase
      key={hotel.id}
      id={`hotel-${hotel.id}`}
      name={hotel.name}
      images={images}
      fixedWidth={width}
      height={height}
      onPress={onPress}
      {...(isOnMap ? NO_INDICATOR : {})}
    />
  );
}

export function HotelCard(props: HotelCardProps) {
  const { width, isOnMap, onPress } = props;
  const styles = useThemedStyles(themedStyles);
  const mapCardHeight = useMapCardHeight();
  const height = isOnMap ? mapCardHeight : LIST_HOTEL_CARD_HEIGHT;
  const hasPicture = !useIsWidestText() || !isOnMap;
  return (
    <HotelCardFrame style={[travelStyles.cardShadow, { width }, hasPicture && { minHeight: height }]}>
      {hasPicture && <Pictures {...props} height={isOnMap ? MAP_IMAGE_HEIGHT : LIST_IMAGE_HEIGHT} />}
      <PressTarget role="link" onPress={onPress} style={styles.content}>
        <HotelCardDetails {...props} />
      </PressTarget>
    </HotelCardFrame>
  );
}

const SCRIM_START = 72;
const SHADE = '#000000A6';

/** Keeps text readable on any picture: the shade is full where the text begins, however tall that is. */
function PictureScrim() {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.scrim}>
      <LinearGradient colors={['#00000000', SHADE]} style={styles.scrimStart} />
      <LinearGradient colors={[SHADE, '#000000CC']} style={styles.scrimRest} />
    </View>
  );
}

/** A hotel of the curated program: its picture fills the card. */
export function DVRAHotelCard(props: HotelCardProps) {
  const { width, isOnMap, onPress } = props;
  const styles = useThemedStyles(themedStyles);
  const mapCardHeight = useMapCardHeight();
  const listCardHeight = useDvraCardHeight();
  const height = isOnMap ? mapCardHeight : listCardHeight;
  return (
    <HotelCardFrame style={[travelStyles.cardShadow, { width, height }]}>
      <Pictures {...props} height={height} />
      <ThemeProvider colorOptions={{ mode: 'dark', context: 'travel' }}>
        <LinearGradient colors={['#00000099', '#00000000']} style={styles.topScrim}>
          <DVRALogo color="element/foreground/content/on-surface" />
        </LinearGradient>
        <PressTarget role="link" onPress={onPress} style={styles.overlay}>
          <PictureScrim />
          <HotelCardDetails {...props} />
        </PressTarget>
      </ThemeProvider>
    </HotelCardFrame>
  );
}

const themedStyles = createThemedStyleSheet({
  content: { flexGrow: 1, justifyContent: 'center', padding: 16 },
  details: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 16, width: '100%' },
  onPicture: { alignItems: 'flex-end' },
  title: { gap: 6 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  shrink: { flexShrink: 1 },
  price: { flexShrink: 0, marginLeft: 'auto', alignItems: 'flex-end' },
  unavailable: { maxWidth: 100, textAlign: 'right' },
  overlay: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    padding: 16,
    paddingTop: SCRIM_START,
    paddingBottom: 32,
  },
  scrim: { position: 'absolute', left: 0, right: 0, top: 0, bottom: 0 },
  scrimStart: { height: SCRIM_START },
  scrimRest: { flex: 1 },
  topScrim: { position: 'absolute', left: 0, right: 0, top: 0, padding: 16, paddingBottom: 32, pointerEvents: 'none' },
});

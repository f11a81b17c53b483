import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { HotelRatePromo } from '@travel/hotels/content';
import { getBedsText } from '@travel/hotels/labels';
import { findRatePromo, getMinPrices, getNightlyRateFromTotal } from '@travel/hotels/rates';
import type { HotelRate, HotelRoom } from '@travel/hotels/types';
import { Fragment } from 'react';
import { View } from 'react-native';
import { HotelCardFrame } from '../../hotel-search/parts/HotelCardFrame';
import { RateCard } from './RateCard';

interface RoomDetailsItemProps {
  label: string;
  icon?: IconToken;
  numberOfLines?: number;
}

const RoomDetailsItem = ({ label, icon, numberOfLines }: RoomDetailsItemProps) => {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.detail}>
      {icon && <Icon token={icon} size="content-xs" color="action/foreground/content/context" />}
      <Body.Sm numberOfLines={numberOfLines} style={styles.fill}>
        {label}
      </Body.Sm>
    </View>
  );
};

/** The beds of a room. Unknown beds keep the line's height, so that cards beside each other stay aligned. */
export function RoomDetails({ bedTypes, numberOfLines }: Pick<HotelRoom, 'bedTypes'> & { numberOfLines?: number }) {
  const text = getBedsText(bedTypes);
  if (!text) return <Body.Sm numberOfLines={numberOfLines}> </Body.Sm>;
  return <RoomDetailsItem label={text} icon="hotel-bed-fill" numberOfLines={numberOfLines} />;
}

interface RoomCardProps {
  room: HotelRoom;
  numNights: number;
  checkInDate: string;
  showFees: boolean;
  ratePromos: HotelRatePromo[];
  /** What the booking costs that a rate would replace. */
  replacedTotal?: DollarAmount;
  onChoose: (rate: HotelRate) => void;
}

/** A room and all of its rates. */
export function RoomCard({ room, ratePromos, ...card }: RoomCardProps) {
  const column = useTextColumn();
  const styles = useThemedStyles(themedStyles);
  return (
    <HotelCardFrame style={styles.card} testID="hotel-room">
      <View style={styles.room}>
        <CoreImage source={{ uri: room.images?.[0]?.url }} style={styles.picture} alt="" />
        <Box style={column}>
          <Strong.Xs>{room.name}</Strong.Xs>
          <RoomDetails bedTypes={room.bedTypes} numberOfLines={2} />
        </Box>
      </View>
      {room.rates.map((rate) => (
        <Fragment key={rate.id}>
          <Divider />
          <RateCard {...card} roomName={room.name} rate={rate} promo={findRatePromo(rate, ratePromos)} />
        </Fragment>
      ))}
    </HotelCardFrame>
  );
}

interface CompactRoomCardProps {
  room: HotelRoom;
  numNights: number;
  showFees: boolean;
  onPress: () => void;
}

/** A room in the overview, which leads to its rates. */
export function CompactRoomCard({ room, numNights, showFees, onPress }: CompactRoomCardProps) {
  const styles = useThemedStyles(themedStyles);
  const { minPriceCash } = getMinPrices([room], showFees);
  return (
    <PressTarget role="button" onPress={onPress} style={styles.compactCard}>
      <CoreImage source={{ uri: room.images?.[0]?.url }} style={styles.compactPicture} alt="" />
      <View style={styles.compactContent}>
        <Strong.Xxs numberOfLines={1}>{room.name}</Strong.Xxs>
        <RoomDetails bedTypes={room.bedTypes} numberOfLines={1} />
        {minPriceCash !== undefined && (
          <Secondary.Xs tabular>
            From {toCurrencyString(getNightlyRateFromTotal(minPriceCash, numNights), { round: true })} per night
          </Secondary.Xs>
        )}
      </View>
    </PressTarget>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  detail: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', gap: 6 },
  card: { paddingHorizontal: 16 },
  room: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingVertical: 16 },
  picture: { width: 120, height: 80, borderRadius: 8 },
  compactCard: {
    width: 268,
    overflow: 'hidden',
    borderRadius: 12,
    borderWidth: 0.5,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  compactPicture: { width: 266, height: 120 },
  compactContent: { gap: 4, padding: 14 },
});

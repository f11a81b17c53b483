import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body } from '@kit/typography/families';
import { getBedsText } from '@travel/hotels/labels';
import { formatCityAndCountry, getHotelBookingDetails } from '@travel/hotels/stays';
import type { HotelAddress, HotelImage, HotelRoom } from '@travel/hotels/types';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const CONTEXT_COLOR = 'action/foreground/content/context';

interface StayProps {
  checkInDate: string;
  checkOutDate: string;
}

const IconText = ({ icon, text }: { icon: IconToken; text: string }) => (
  <View style={styles.stay}>
    <Icon token={icon} size="content-2xs-h" color={CONTEXT_COLOR} />
    <Body.Xs color={CONTEXT_COLOR}>{text}</Body.Xs>
  </View>
);

/** "Mar 3 - 7" and "4 nights", with their icons. */
export const BookingHotelText = withWidgetBoundary(({ checkInDate, checkOutDate }: StayProps) => {
  const { datesText, nightsText } = getHotelBookingDetails(checkInDate, checkOutDate);
  return (
    <View style={styles.stay}>
      <IconText icon="calendar-regular" text={datesText} />
      <Box bg={CONTEXT_COLOR} style={styles.rule} />
      <IconText icon="hotel-bed-regular" text={nightsText} />
    </View>
  );
});

interface Props extends StayProps {
  name: string;
  address?: HotelAddress;
  images?: HotelImage[];
  roomName?: string;
  bedTypes?: HotelRoom['bedTypes'];
  /** "1 room, 2 adults" */
  party?: string;
  children?: ReactNode;
}

/** The hotel, the dates and the room of a stay. */
export function StaySummary({ name, address, images, roomName, bedTypes, party, children, ...stay }: Props) {
  const room = [roomName, getBedsText(bedTypes)].filter(Boolean).join(' • ');
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-md">
        <View style={styles.header}>
          <CoreImage source={{ uri: images?.[0]?.url }} style={styles.picture} alt="" />
          <Box flex={1} gap="between-2xs">
            <Strong.Xs>{name}</Strong.Xs>
            <Secondary.Xs>{formatCityAndCountry(address)}</Secondary.Xs>
            <BookingHotelText {...stay} />
          </Box>
        </View>
        {(room || party) && (
          <Box borderColor="element/foreground/contour/divider" pt="padding-xl" style={styles.details}>
            {room ? <Body.Sm>{room}</Body.Sm> : null}
            {party && <Secondary.Sm>{party}</Secondary.Sm>}
          </Box>
        )}
        {children}
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', gap: 12, alignItems: 'center' },
  picture: { width: 64, height: 64, borderRadius: 10 },
  stay: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 5 },
  rule: { width: 12, height: 1 },
  details: { gap: 2, borderTopWidth: StyleSheet.hairlineWidth },
});

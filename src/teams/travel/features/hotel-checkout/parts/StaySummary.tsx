import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body } from '@kit/typography/families';
import { getBedsText } from '@travel/hotels/labels';
import { getHotelBookingDetails } from '@travel/hotels/stays';
import type { Hotel, HotelRoom } from '@travel/hotels/types';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HotelSummaryCard } from '../../hotel-search/parts/HotelSummaryCard';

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

interface Props extends StayProps, Pick<Hotel, 'name' | 'address' | 'images' | 'rating' | 'isDvra'> {
  roomName?: string;
  bedTypes?: HotelRoom['bedTypes'];
  /** "1 room, 2 adults" */
  party?: string;
  children?: ReactNode;
}

/** The hotel, the dates and the room of a stay. */
export function StaySummary({ checkInDate, checkOutDate, roomName, bedTypes, party, children, ...hotel }: Props) {
  const room = [roomName, getBedsText(bedTypes)].filter(Boolean).join(' • ');
  return (
    <Box gap="between-md">
      <HotelSummaryCard hotel={hotel} isDvra={hotel.isDvra}>
        <Box bg="element/background/surface" px="padding-xl" py="padding-md" radius="radius-max">
          <BookingHotelText checkInDate={checkInDate} checkOutDate={checkOutDate} />
        </Box>
      </HotelSummaryCard>
      {(room || party || children) && (
        <Card layout="dense" shadowMode="xSmallBottom">
          <Box gap="between-md">
            <View>
              {room ? <Body.Sm>{room}</Body.Sm> : null}
              {party && <Secondary.Sm>{party}</Secondary.Sm>}
            </View>
            {children}
          </Box>
        </Card>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  stay: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 5 },
  rule: { width: 12, height: 1 },
});

import { openUrl } from '@app/shared/merchant/open-url';
import { formatTime } from '@core/features/restaurants/reservation-times';
import type { ReservationSlot } from '@core/features/restaurants/reservations';
import { Button } from '@kit/controls/buttons/Button';
import { OpenTableIcon } from '@kit/icons/brand-marks';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';
import { ReservationTimeSlotRow } from './ReservationTimeSlotRow';

export const OPEN_TABLE_COLOR = '#BF2433';
export const RESY_COLOR = '#FE462D';

const BOOKING_ERROR = 'Failed to open booking app. Please try again.';
const RESY_ERROR = 'Failed to open Resy app. Please try again.';
const NO_TABLES = 'Adjust your search to find availability';
const seeTablesOn = (providerName: string) => `See open tables on ${providerName}`;

/** Only OpenTable asks to be named. */
export function PoweredBy({ platform }: { platform: string }) {
  if (platform !== 'open_table') return null;
  return (
    <View style={styles.poweredBy}>
      <Secondary.Xs>Powered by</Secondary.Xs>
      <OpenTableIcon withName size={16} />
    </View>
  );
}

interface HandOffProps {
  text: string;
  /** The partner's. */
  color: string;
  label: string;
  onPress: () => void;
}

const HandOff = ({ text, color, label, onPress }: HandOffProps) => (
  <Box gap="between-xl">
    <View style={styles.message}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Secondary.Sm style={styles.text}>{text}</Secondary.Sm>
    </View>
    <Button content={label} color="secondary" treatment="outline" behavior="fill" onPress={onPress} />
  </Box>
);

interface NoAvailabilityProps {
  providerName: string;
  url: string;
  /** False for guests, who have no search here, and when the search failed. */
  wasSearched: boolean;
}

interface ResyProps extends Pick<NoAvailabilityProps, 'url' | 'wasSearched'> {
  hasAvailability: boolean;
}

function describeResy({ hasAvailability, wasSearched }: ResyProps) {
  if (hasAvailability) return 'Reservations available';
  return wasSearched ? NO_TABLES : seeTablesOn('Resy');
}

export const ResyContent = (props: ResyProps) => (
  <HandOff
    text={describeResy(props)}
    color={RESY_COLOR}
    label="View full availability"
    onPress={() => void openUrl(props.url, RESY_ERROR, true)}
  />
);

export const NoAvailabilityContent = ({ providerName, url, wasSearched }: NoAvailabilityProps) => (
  <HandOff
    text={wasSearched ? NO_TABLES : seeTablesOn(providerName)}
    color={OPEN_TABLE_COLOR}
    label={`Book on ${providerName}`}
    onPress={() => void openUrl(url, BOOKING_ERROR)}
  />
);

/** The free tables. A press leads to the partner's page for that table. */
export const SlotAvailabilityContent = ({ slots }: { slots: readonly ReservationSlot[] }) => (
  <ReservationTimeSlotRow
    showsTableTypes
    slots={slots.map((slot) => ({ ...slot, time: formatTime(slot.time) }))}
    onOpen={(url) => void openUrl(url, BOOKING_ERROR)}
  />
);

const styles = StyleSheet.create({
  poweredBy: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  message: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  text: { flexShrink: 1 },
});

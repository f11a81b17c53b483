import { FitnessClassStateV2 } from '@core/features/fitness/enums';
import type { FitnessBookingRecord, FitnessClassRecord } from '@core/features/fitness/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { listExtrasAndPayment } from '../booking-lines';
import { formatClassPrice } from '../class-price';

interface Props {
  fitnessClass: FitnessClassRecord;
  bookingStatus: FitnessClassStateV2;
  booking?: FitnessBookingRecord;
}

const Column = ({ label, value }: { label: string; value: string }) => (
  <View accessible style={styles.column}>
    <Secondary.Xs>{label}</Secondary.Xs>
    <Strong.Xxs numberOfLines={1}>{value}</Strong.Xxs>
  </View>
);

function PriceColumn({ price, isFree }: { price: string; isFree: boolean }) {
  return (
    <View accessible style={styles.column}>
      <Secondary.Xs>Price</Secondary.Xs>
      <Row alignItems="center" style={styles.price}>
        {isFree ? (
          <>
            <UsualPrice size="Sm">{price}</UsualPrice>
            <Strong.Xxs color="element/foreground/content/on-surface-context">Free</Strong.Xxs>
          </>
        ) : (
          <Strong.Xxs numberOfLines={1}>{price}</Strong.Xxs>
        )}
      </Row>
    </View>
  );
}

/** "3 left"; without a count, a class isn't known to be full. */
function describeSpots({ availability }: FitnessClassRecord, isFree: boolean): string {
  const count = isFree ? availability?.availableVelloraSpots : availability?.availableSpots;
  if (count === undefined) return 'Not listed';
  return count === 0 ? 'Full' : `${count} left`;
}

export function FitnessClassDetailCard({ fitnessClass, bookingStatus, booking }: Props) {
  const { instructor } = fitnessClass;
  const price = formatClassPrice(fitnessClass);
  const isBooked = bookingStatus === FitnessClassStateV2.BOOKED;
  const isFree = bookingStatus === FitnessClassStateV2.VELLORA_SEAT_BOOKABLE;
  const hasColumns = !useIsWidestText();
  const lines = isBooked && booking ? listExtrasAndPayment(booking) : [];
  return (
    <Box
      bg="element/background/surface"
      borderColor="element/foreground/contour/outline-alternate"
      radius="radius-lg"
      p="padding-3xl"
      gap="between-lg"
      style={styles.card}
    >
      {instructor?.name && (
        <Row alignItems="center" style={styles.instructor}>
          <Thumbnail variant="image" src={instructor.imageUrl} style={styles.portrait} />
          <View accessible>
            <Secondary.Xs>Instructor</Secondary.Xs>
            <Strong.Xs>{instructor.name}</Strong.Xs>
          </View>
        </Row>
      )}
      <Row alignItems="stretch" style={[styles.columns, !hasColumns && styles.stacked]}>
        {booking?.seat ? (
          <Column label="Your spot" value={booking.seat.label ?? booking.seat.id} />
        ) : (
          <Column label="Spots" value={isBooked ? 'Yours is saved' : describeSpots(fitnessClass, isFree)} />
        )}
        {!isBooked && price && (
          <>
            {hasColumns && <Divider orientation="vertical" style={styles.divider} />}
            <PriceColumn price={price} isFree={isFree} />
          </>
        )}
      </Row>
      {lines.length > 0 && (
        <View>
          {lines.map((line) => (
            <ValueLine key={line.label} {...line} />
          ))}
        </View>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1 },
  instructor: { gap: 12 },
  portrait: { width: 48, height: 48, borderRadius: 10 },
  columns: { gap: 16 },
  stacked: { flexDirection: 'column' },
  column: { flex: 1, gap: 2 },
  /** As high as the columns. */
  divider: { height: 'auto' },
  price: { gap: 6 },
});

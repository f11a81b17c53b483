import { OfferImage } from '@app/shared/offers/card-content';
import { formatClassDay } from '@core/features/fitness/class-times';
import { INSTRUCTOR_FALLBACKS } from '@core/features/fitness/constants';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { useFitnessPartners } from '@core/features/fitness/use-fitness-partner';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Icon } from '@kit/icons/Icon';
import { Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

const PICTURE_SIZE = 60;
const LOGO_SIZE = 20;
/** The rest stands on the bookings screen. */
const BOOKINGS_SHOWN = 2;

/** One booking, with its instructor and when and where it is. */
export function FitnessClassBooking({ booking }: { booking: FitnessBookingRecord }) {
  const { goToFitnessClass } = useFitnessNavigation();
  const partner = useFitnessPartners().findPartner(booking.brand);
  const now = useTimestamp({ every: MINUTE_MS });
  const { summaryDetails: item, zelkClassId, isVelloraSeat, location } = booking;
  const { title = 'Fitness class' } = item;
  const open = () => goToFitnessClass({ zelkClassId, isForVellora: isVelloraSeat });
  return (
    <InteractiveRow
      testID={`booking-${booking.id}`}
      onPress={open}
      leading={
        <View>
          <OfferImage
            url={item.instructor?.imageUrl ?? partner?.instructorFallbackImage}
            fallbackUrls={INSTRUCTOR_FALLBACKS}
            width={PICTURE_SIZE}
            style={styles.picture}
          />
          {partner?.logoV2 && <OfferImage url={partner.logoV2} width={LOGO_SIZE} isLogo style={styles.logo} />}
        </View>
      }
      middle={
        <View>
          <Strong.Xxs>{title}</Strong.Xxs>
          <Secondary.Xs>{formatClassDay({ ...item, locationTz: location?.timezone }, now)}</Secondary.Xs>
          <Secondary.Xs>{location?.name}</Secondary.Xs>
        </View>
      }
      trailing={
        <Button content="Manage" accessibilityLabel={`Manage ${title}`} size="small" color="secondary" onPress={open} />
      }
    />
  );
}

/** The member's free class of the member day. */
export const BookedVelloraFitnessClass = ({ booking }: { booking: FitnessBookingRecord }) => (
  <ThemeProvider colorOptions={{ context: 'vellora' }}>
    <Card layout="dense">
      <FitnessClassBooking booking={booking} />
      <Box
        bg="action/background/context-container"
        radius="radius-xs"
        px="padding-xl"
        py="padding-md"
        style={styles.strip}
      >
        <Label.Sm color="action/foreground/content/on-context-container" style={styles.stripText}>
          Your free Vellora class
        </Label.Sm>
        <Icon token="gift-fill" size="content-xs" color="action/foreground/content/on-context-container" />
      </Box>
    </Card>
  </ThemeProvider>
);

/** The member's next classes; nothing without any. */
export function FitnessBookings({ bookings }: { bookings: readonly FitnessBookingRecord[] }) {
  const { navigateTo } = useZelkNavigation();
  const free = bookings.find(({ isVelloraSeat }) => isVelloraSeat);
  const others = bookings.filter((booking) => booking !== free);
  if (bookings.length === 0) return null;
  return (
    <Box gap="between-sm" testID="fitness-bookings">
      <SectionHeading title="Your classes" onSeeAll={() => navigateTo('FitnessBookings')} />
      {free && <BookedVelloraFitnessClass booking={free} />}
      {others.length > 0 && (
        <Rows>
          {others.slice(0, BOOKINGS_SHOWN).map((booking) => (
            <FitnessClassBooking key={booking.zelkClassId} booking={booking} />
          ))}
        </Rows>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 12, overflow: 'hidden' },
  logo: {
    position: 'absolute',
    right: 6,
    bottom: 6,
    width: LOGO_SIZE,
    height: LOGO_SIZE,
    borderRadius: LOGO_SIZE / 2,
    overflow: 'hidden',
  },
  strip: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  stripText: { flex: 1 },
});

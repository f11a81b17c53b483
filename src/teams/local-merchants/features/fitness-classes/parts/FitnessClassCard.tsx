import { OfferImage } from '@app/shared/offers/card-content';
import { useFitnessBookingStatus } from '@core/features/fitness/booking-status';
import { BUTTON_CONFIG_BY_STATUS } from '@core/features/fitness/class-buttons';
import { getFitnessClassState } from '@core/features/fitness/class-state';
import { formatClassDay } from '@core/features/fitness/class-times';
import { EQUINOX_BRAND, INSTRUCTOR_FALLBACKS } from '@core/features/fitness/constants';
import { FitnessClassState, FitnessClassStateV2, SeatBookingType } from '@core/features/fitness/enums';
import { useFitnessClassNavigation, useFitnessNavigation } from '@core/features/fitness/navigation';
import type { FitnessBooking } from '@core/features/fitness/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FreeBikesProgressBar } from './FreeBikesProgressBar';

const NoFreeSpots = lazyPart(() => import('./NoFreeSpots'));
const PICTURE_SIZE = 48;

interface Props {
  classData: FitnessBooking;
  brand: string;
  instructorFallbackImageUrl?: string;
  isLoading?: boolean;
  /** In a list of member-day classes. */
  onlyShowingVelloraContent?: boolean;
  /** Replaces opening the class's page. */
  onPress?: () => void;
}

/** A row of the partner class lists and of the member's bookings. */
export function FitnessClassCard({ classData, brand, onlyShowingVelloraContent = false, ...card }: Props) {
  const { goToFitnessClass } = useFitnessNavigation();
  const { bookClass } = useFitnessClassNavigation();
  const { bookingStatus, seatType } = useFitnessBookingStatus(classData, brand, true);
  // By its class: a list gives the row of a class that has gone to another one, which nobody asked to book.
  const [offeredClassId, setOfferedClassId] = useState<string>();
  const now = useTimestamp({ every: MINUTE_MS });
  const { zelkClassId = '', when, duration, instructor, location, availability } = classData;
  const type = classData.type || 'Fitness class';
  const locationTimezone = classData.locationTimezone ?? location?.timezone;
  const isVelloraClass = availability?.velloraClass;
  const day = formatClassDay({ startDateTime: when, locationTimezone }, now);
  const open = card.onPress ?? (() => goToFitnessClass({ zelkClassId, isForVellora: classData.isVelloraSeat }));

  const classItem = {
    zelkClassId,
    brand,
    className: type,
    startDateTime: when,
    durationMinutes: duration,
    locationTimezone,
    locationName: location?.name,
    classInstanceDeeplink: classData.classInstanceDeeplink,
  };
  const gymState =
    brand === EQUINOX_BRAND
      ? getFitnessClassState(classItem, { isClassBooked: false, canTakeVelloraSeat: false, now })
      : undefined;
  // The gym partner keeps its own list of spots.
  const canPress = gymState ? gymState.startsWith('EQUINOX_') : bookingStatus === FitnessClassState.CanBeBooked;

  function book() {
    const isFree = seatType === SeatBookingType.VELLORA_CLASS_VELLORA_SEAT;
    const seatState = FitnessClassStateV2[isFree ? 'VELLORA_SEAT_BOOKABLE' : 'REGULAR_SEAT_BOOKABLE'];
    bookClass(classItem, gymState ?? seatState);
  }

  function renderAction() {
    if (card.isLoading) return undefined;
    if (bookingStatus === FitnessClassState.IsBooked) {
      return (
        <Button
          content="View"
          accessibilityLabel={`View ${type}`}
          accessibilityHint={day}
          size="small"
          color="secondary"
          onPress={open}
        />
      );
    }
    if (when && toInstant(when) <= now) return <Secondary.Sm>Unavailable</Secondary.Sm>;
    if (onlyShowingVelloraContent && seatType === SeatBookingType.VELLORA_CLASS_REGULAR_SEAT) {
      return (
        <ButtonIcon
          icon="info-regular"
          color="secondary"
          treatment="ghost"
          accessibilityLabel="Get Info"
          accessibilityHint={`${type}, ${day}`}
          onPress={() => setOfferedClassId(zelkClassId)}
        />
      );
    }
    if (canPress) {
      const label = BUTTON_CONFIG_BY_STATUS[gymState ?? FitnessClassStateV2.REGULAR_SEAT_BOOKABLE].text;
      return (
        <Button
          content={label}
          accessibilityLabel={`${label} ${type}`}
          accessibilityHint={day}
          size="small"
          color="context"
          onPress={book}
        />
      );
    }
    if (onlyShowingVelloraContent && isVelloraClass) {
      return (
        <View accessible role="img" aria-label="Not open for booking">
          <Icon token="lock-regular" color={SECONDARY_COLOR} />
        </View>
      );
    }
    return <Secondary.Sm>Unavailable</Secondary.Sm>;
  }

  const row = (
    <InteractiveRow
      testID={`class-${zelkClassId}`}
      onPress={open}
      leading={
        <OfferImage
          url={instructor.profileImageUrl || card.instructorFallbackImageUrl}
          fallbackUrls={INSTRUCTOR_FALLBACKS}
          width={PICTURE_SIZE}
          style={styles.picture}
        />
      }
      middle={
        <View>
          <Strong.Xxs>{type}</Strong.Xxs>
          <Secondary.Xs>{[day, duration && `${duration}\u00A0min`].filter(Boolean).join(' · ')}</Secondary.Xs>
          <Secondary.Xs>{[instructor.name, location?.name].filter(Boolean).join(' · ')}</Secondary.Xs>
          {onlyShowingVelloraContent && isVelloraClass && (
            <FreeBikesProgressBar
              remaining={availability?.availableVelloraSpots ?? 0}
              available={availability?.totalVelloraSpots}
            />
          )}
        </View>
      }
      trailing={renderAction()}
    />
  );
  return (
    <>
      {row}
      {offeredClassId === zelkClassId && (
        <Suspense>
          <NoFreeSpots onBook={book} onClosed={() => setOfferedClassId(undefined)} />
        </Suspense>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 12, overflow: 'hidden' },
});

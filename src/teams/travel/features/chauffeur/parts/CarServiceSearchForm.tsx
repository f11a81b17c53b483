import { isAirport } from '@core/features/places/rules';
import { getPickerDefaultOptions } from '@core/features/rides/pickup-times';
import { BlacklaneServiceTypeEnum } from '@core/features/rides/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { useClock } from '@core/services/time/use-time';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { StepperRow } from '@kit/controls/steppers/StepperRow';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Divider } from '@kit/layout/Divider';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { showToast } from '@kit/toasts/show-toast';
import { validateBlacklaneSearchForm } from '@travel/blacklane/checkout-params';
import { formatBlacklaneDepartAt, getPickupTimeHint } from '@travel/blacklane/pickup-time';
import { formatPlaceTime, SECONDS_PER_HOUR } from '@travel/dates';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  SearchButton,
  SingleInputContainer,
  TravelSearchInput,
  travelFormStyles,
} from '../../travel-search/parts/form-fields';
import type { CarServiceSearch } from '../../travel-search/search-routing';
import { useRideEnd } from '../use-ride-end';
import { PlaceSheet } from './PlaceSheet';

const { TRANSFER, HOURLY } = BlacklaneServiceTypeEnum;
const SERVICE_TYPES = [TRANSFER, HOURLY];
const HOURS = { min: 2, initial: 3, max: 12 };

const showFailure = () =>
  showToast({ title: travelStrings.SOMETHING_WENT_WRONG, type: 'negative', animationType: 'TOP' });

/** Both as the clocks at the pickup show them: 2026-01-15 and 17:00. */
interface PickupTime {
  date?: string;
  time?: string;
}

interface TimeFieldProps extends PickupTime {
  timeZone?: string;
  onChange: (pickup: Required<PickupTime>) => void;
}

function PickupTimeField({ date, time, timeZone = getDeviceZone(), onChange }: TimeFieldProps) {
  const [bounds, setBounds] = useState<{ min: string; max: string }>();
  const departAt = formatBlacklaneDepartAt(date, time, timeZone);
  const isElsewhere = departAt !== formatBlacklaneDepartAt(date, time);
  return (
    <SingleInputContainer>
      <TravelSearchInput
        label={isElsewhere ? 'Pickup time, local to the pickup' : 'Pickup time'}
        icon="calendar-fill"
        placeholder="Add date and time"
        value={formatPlaceTime(departAt, timeZone, DAY_AND_TIME)}
        onPress={() => setBounds(getPickerDefaultOptions())}
      />
      <DateTimePickerDialog
        isOpen={bounds !== undefined}
        title="Pickup time"
        mode="datetime"
        value={new Date(departAt ?? bounds?.min ?? 0)}
        minimumDate={new Date(bounds?.min ?? 0)}
        maximumDate={new Date(bounds?.max ?? 0)}
        minuteStep={5}
        timeZone={timeZone}
        onResult={(result) => {
          setBounds(undefined);
          if (result.type !== 'set') return;
          const chosen = parseInTimezone(result.date, timeZone);
          onChange({ date: chosen.format('YYYY-MM-DD'), time: chosen.format('HH:mm') });
        }}
      />
    </SingleInputContainer>
  );
}

const DurationField = ({ hours, onChange }: { hours: number; onChange: (hours: number) => void }) => (
  <StepperRow
    label="Hours"
    value={hours}
    min={HOURS.min}
    max={HOURS.max}
    onDecrement={() => onChange(hours - 1)}
    onIncrement={() => onChange(hours + 1)}
    style={styles.duration}
  >
    <Secondary.Xs>Duration</Secondary.Xs>
    <Strong.Xxs>Hours</Strong.Xxs>
  </StepperRow>
);

interface Props {
  /** Returns whether the search may go on. */
  onBeforeSearch: () => boolean;
  onSearch: (search: CarServiceSearch) => void;
}

/** Describes a chauffeur ride: from one place to another, or by the hour. */
export function CarServiceSearchForm({ onBeforeSearch, onSearch }: Props) {
  const [serviceType, setServiceType] = useState<BlacklaneServiceTypeEnum>(TRANSFER);
  const [hours, setHours] = useState(HOURS.initial);
  const [{ date, time }, setPickupTime] = useState<PickupTime>({});
  const [isBusy, setIsBusy] = useState(false);
  const [tryCount, setTryCount] = useState(0);
  const pickup = useRideEnd();
  const dropoff = useRideEnd();
  const pickupSheet = useRef<SheetHandle>(null);
  const dropoffSheet = useRef<SheetHandle>(null);
  const isHourly = serviceType === HOURLY;

  function getHint(timeZone = pickup.details?.timeZoneId): string | undefined {
    const [missing] = Object.values(
      validateBlacklaneSearchForm({
        serviceType,
        pickUpLocation: pickup.place,
        dropOffLocation: dropoff.place,
        selectedDate: date,
        selectedTime: time,
        selectedDuration: hours,
      }),
    );
    // Whether the time is too soon depends on the pickup's clocks.
    if (missing || !date || !time || !timeZone) return missing;
    return getPickupTimeHint(Date.parse(formatBlacklaneDepartAt(date, time, timeZone) ?? ''));
  }

  async function search() {
    if (isBusy || !onBeforeSearch()) return;
    setTryCount(tryCount + 1);
    if (getHint() || !pickup.place) return;

    setIsBusy(true);
    const [from, to] = await Promise.all([
      pickup.resolveCoordinates(),
      isHourly ? undefined : dropoff.resolveCoordinates(),
    ]).finally(() => setIsBusy(false));
    const pickupTimezone = from?.details.timeZoneId;
    if (!from || !pickupTimezone || (!isHourly && !to)) return showFailure();
    const departAt = formatBlacklaneDepartAt(date, time, pickupTimezone);
    if (getHint(pickupTimezone) || !departAt) return;
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.BLACKLANE_SEARCH,
      objectType: 'BUTTON',
      metadata: { screen: TravelTrackingScreens.BLACKLANE_SEARCH, serviceType },
    });
    onSearch({
      serviceType,
      departAt,
      pickupTimezone,
      pickupAddress: pickup.place.fullAddress || pickup.place.name || '',
      pickupPlaceId: pickup.place.locationProviderPlaceId ?? '',
      pickupLatitude: from.latitude,
      pickupLongitude: from.longitude,
      ...(isHourly
        ? { duration: String(hours * SECONDS_PER_HOUR) }
        : {
            dropoffAddress: dropoff.place?.fullAddress || dropoff.place?.name,
            dropoffPlaceId: dropoff.place?.locationProviderPlaceId,
            dropoffLatitude: to?.latitude,
            dropoffLongitude: to?.longitude,
          }),
      isAirportTrip: isAirport(from.details) || isAirport(to?.details),
    });
  }

  const hint = useClock(() => (tryCount > 0 ? getHint() : undefined));
  return (
    <View style={travelFormStyles.wrapper}>
      <ButtonSegmented
        choices={2}
        accessibilityLabel="Ride type"
        segmentContent={['One way', 'By the hour']}
        position={SERVICE_TYPES.indexOf(serviceType)}
        onPositionChange={(position) => setServiceType(SERVICE_TYPES[position] ?? TRANSFER)}
      />
      <SingleInputContainer>
        <TravelSearchInput
          label="Pickup"
          icon="map-pin-regular"
          placeholder="Address, airport or hotel"
          value={pickup.place?.name || pickup.place?.fullAddress}
          onPress={() => pickupSheet.current?.open()}
        />
        <Divider />
        {isHourly ? (
          <DurationField hours={hours} onChange={setHours} />
        ) : (
          <TravelSearchInput
            label="Drop-off"
            icon="flag-regular"
            placeholder="Address, airport or hotel"
            value={dropoff.place?.name || dropoff.place?.fullAddress}
            onPress={() => dropoffSheet.current?.open()}
          />
        )}
      </SingleInputContainer>
      <PickupTimeField date={date} time={time} timeZone={pickup.details?.timeZoneId} onChange={setPickupTime} />
      {/* New with each press, so that a screen reader says it again. */}
      <ErrorText key={tryCount}>{hint}</ErrorText>
      <SearchButton label="See cars" isLoading={isBusy} onPress={() => void search()} />
      <Secondary.Xs style={styles.subtitle}>Chauffeurs by Blacklane</Secondary.Xs>
      <PlaceSheet ref={pickupSheet} title="Pickup" mode="from" onSelect={pickup.select} />
      <PlaceSheet ref={dropoffSheet} title="Drop-off" mode="to" onSelect={dropoff.select} />
    </View>
  );
}

const styles = StyleSheet.create({
  duration: { minHeight: 60, paddingVertical: 8, paddingHorizontal: 14 },
  subtitle: { textAlign: 'center' },
});

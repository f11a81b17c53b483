import type { PlxCardProps } from '@app/shared/offers/types';
import { usePlxPlacementFilteredContextOptional } from '@core/features/categories/filter-state';
import type { CategoryFilters } from '@core/features/categories/types';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { useFitnessStudioSlotPress } from '@core/features/fitness/navigation';
import {
  freeClassSlotsOf,
  getFitnessClassByStartDateTime,
  getFitnessClassItemFromOffer,
} from '@core/features/fitness/rules';
import {
  availabilityDatePrefixLabel,
  availabilityPrefixReferenceDay,
} from '@core/features/placements/availability-badges';
import {
  buildDiningSlotDeepLink,
  DEFAULT_PARTY_SIZE,
  detectBookingProvider,
  openBookingPage,
} from '@core/features/placements/booking-providers';
import { getPartySize, getPlxTimeSlotConciergeMessage } from '@core/features/placements/concierge-texts';
import type { CompositeResult } from '@core/features/placements/requests';
import {
  buildPlxDiningRowActionItems as buildDiningCardAction,
  buildPlxExperienceCompactRowActionItems,
  buildPlxFitnessStudioSpotlightRowActionItems,
} from '@core/features/placements/row-actions/card-actions';
import { bookButton, comingSlotsOf, openSlotsOf } from '@core/features/placements/row-actions/parts';
import {
  buildPlxDiningRowActionItems as buildDiningResultAction,
  buildPlxDiningRowAction,
  buildPlxReservationRowActionItems,
} from '@core/features/placements/row-actions/result-actions';
import type { RowAction } from '@core/features/placements/row-actions/types';
import { extractLocalSectionData, isExperienceListingOffer } from '@core/features/placements/section-data';
import type { PlxTimeSlot } from '@core/features/placements/slots/types';
import type { PlxOffer } from '@core/features/placements/types';
import { formatDate } from '@core/services/time/date-pattern';
import { parsePlaceTime } from '@core/services/time/date-time';
import { getDayName } from '@core/services/time/day-name';
import { MINUTE_MS } from '@core/services/time/durations';
import { useClock, useTimestamp } from '@core/services/time/use-time';
import { Secondary } from '@kit/screen/text';
import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ClassActions } from './ClassActions';
import { RowActionCarousel, RowActionDouble, RowActionItems, SubjectContext } from './RowActionItems';

interface Props extends PlxCardProps {
  /** What the actions stand under. */
  form: 'row' | 'section' | 'spotlight' | 'compact';
  timeSlots: readonly PlxTimeSlot[];
  style?: StyleProp<ViewStyle>;
}

interface SlotRowProps extends Props {
  action?: RowAction;
  /** What a section card writes under a slot's time. */
  describeSlot?: (slot: PlxTimeSlot) => string | undefined;
}

/** Slots only say a time, so those of another day get that day above them. */
function SlotRow({ action, describeSlot, timeSlots, form, onPress, style }: SlotRowProps) {
  const slots = openSlotsOf(timeSlots);
  const day = parsePlaceTime(slots[0]?.time ?? '');
  const isOtherDay = useClock(() => !Number.isNaN(day.getTime()) && getDayName(day, Date.now()) !== 'Today');
  if (!action) return null;
  const header = action.header ?? (isOtherDay ? `${formatDate(day, 'MMM D')}:` : undefined);
  if (form !== 'section' || !action.timeSlots) return <RowActionItems {...action} header={header} style={style} />;

  const sublabels = slots.map((slot) => describeSlot?.(slot));
  const described = action.timeSlots.map((button, index) => ({ ...button, sublabel: sublabels[index] }));
  return <RowActionCarousel {...action} header={header} timeSlots={described} onViewAllPress={onPress} style={style} />;
}

/** A restaurant whose free tables nobody knows, which is not the same as having none. */
const withoutTimes = (offer: PlxOffer): CompositeResult => ({
  ...offer,
  categoryDetails: { ...offer.categoryDetails, availableTimes: undefined },
  serviceDataStatus: undefined,
});

/** Longer than a listing keeps asking: some restaurants never answer. */
const PATIENCE_MS = 45_000;

function AwaitedTables(props: Props) {
  const { offer, style } = props;
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);

  if (isLate) return <RestaurantActions {...props} offer={withoutTimes(offer)} />;
  return (
    <View style={style}>
      <Secondary.Xs>Checking for tables…</Secondary.Xs>
    </View>
  );
}

function FullyBooked({ filters }: { filters?: CategoryFilters | null }) {
  const day = useClock(() => availabilityDatePrefixLabel(true, availabilityPrefixReferenceDay(filters)));
  return <Secondary.Xs>{`${day} fully booked`}</Secondary.Xs>;
}

function RestaurantActions(props: Props) {
  const { offer, form, timeSlots, onPress, onChinPress: onConciergePress, onAsk } = props;
  const filters = usePlxPlacementFilteredContextOptional()?.effectiveCategoryFilters;
  const { bookingUrl, availableTimes } = offer.categoryDetails ?? {};
  // Without a list of times, a restaurant is booked the way of the provider that sends none. A spotlight card leads to it.
  const isResyProvider = detectBookingProvider(bookingUrl) === 'resy' || (!availableTimes && form !== 'spotlight');
  const input = { timeSlots, isResyProvider, onConciergePress };

  // No times yet is not the same as none left.
  if ((offer as CompositeResult).serviceDataStatus === 'PENDING') return <AwaitedTables {...props} />;

  // A café takes no reservations, which is not the same as having none left.
  if (!bookingUrl && !availableTimes && form !== 'spotlight') return null;

  if (form === 'spotlight' || form === 'compact') {
    const layout = { spotlightLayout: form === 'spotlight', compactLayout: form === 'compact' };
    const { benefits } = extractLocalSectionData(offer);
    const isVellora = offer.isVelloraOffer;
    const action = buildDiningCardAction({ ...input, ...layout, bookingUrl, benefits, isVellora, onPress });
    return <SlotRow {...props} action={action} />;
  }

  const partySize = getPartySize(filters) ?? DEFAULT_PARTY_SIZE;
  function book(slot: PlxTimeSlot) {
    if (bookingUrl) openBookingPage(buildDiningSlotDeepLink(bookingUrl, slot.time, partySize));
    else if (onAsk) onAsk(getPlxTimeSlotConciergeMessage(offer, slot, filters));
    else onPress();
  }

  const isReservation = props.variant === 'ITEM' && !isResyProvider;
  const action = isReservation
    ? buildPlxReservationRowActionItems({ ...input, partySize, onBookPress: book })
    : buildDiningResultAction({
        ...input,
        onTimeSlotPress: book,
        onBookPress: () => openBookingPage(bookingUrl ?? ''),
      });
  if (!action) {
    return (
      <View style={props.style}>
        <FullyBooked filters={filters} />
      </View>
    );
  }
  if (isReservation) return <RowActionItems {...action} style={props.style} />;
  return (
    <SlotRow {...props} action={{ bookColor: 'secondary', ...action }} describeSlot={({ location }) => location} />
  );
}

/** With no times to offer, a studio's row leads to its page. */
function StudioWithoutSlots({ offer, brand, onPress, onChinPress, style }: Props & { brand?: string }) {
  const { zelkMerchantId, groupName } = offer.merchant ?? {};
  const { bookLabel } = buildPlxDiningRowAction({
    isFitness: true,
    merchantUrl: zelkMerchantId && `/merchant/${zelkMerchantId}`,
    merchantGroup: groupName || brand,
  });
  if (!bookLabel) return null;
  return <RowActionItems {...bookButton(bookLabel, onPress, onChinPress)} bookColor="secondary" style={style} />;
}

function FitnessActions(props: Props) {
  const { offer, form, timeSlots, onPress, onChinPress: onConciergePress } = props;
  const pressSlot = useFitnessStudioSlotPress(offer, onPress);
  const item = getFitnessClassItemFromOffer(offer);
  const isEquinox = item?.brand === EQUINOX_BRAND;
  const input = { timeSlots, onPress, onConciergePress };

  if (props.variant === 'ITEM' && item) {
    const bookColor = form === 'spotlight' ? 'contrast' : 'secondary';
    return (
      <ClassActions offer={offer} item={item} bookColor={bookColor} onAskPress={onConciergePress} style={props.style} />
    );
  }

  // The club's classes are booked from its own page.
  const slots = isEquinox ? [] : freeClassSlotsOf(offer, timeSlots);
  if (form !== 'spotlight' && openSlotsOf(slots).length === 0) {
    return form === 'compact' ? null : <StudioWithoutSlots {...props} brand={item?.brand} />;
  }
  const action = buildPlxFitnessStudioSpotlightRowActionItems({
    ...input,
    timeSlots: slots,
    isEquinox,
    handleFitnessStudioSlotPress: pressSlot,
  });
  return (
    <SlotRow
      {...props}
      timeSlots={slots}
      action={form === 'row' ? { ...action, bookColor: 'secondary' } : action}
      describeSlot={({ time }) => getFitnessClassByStartDateTime(offer, time)?.className}
    />
  );
}

function ExperienceActions({ offer, form, onPress, onChinPress, style }: Props) {
  const { item, isVelloraOffer } = offer;
  const action = buildPlxExperienceCompactRowActionItems({
    availabilityStatus: item?.availabilityStatus,
    enrollmentStartTime: item?.enrollmentStartTime ?? (isVelloraOffer ? offer.startDateTime : undefined),
    timezone: item?.timezone,
    // The member may be waiting for the drop.
    now: useTimestamp({ every: MINUTE_MS }),
    experienceBookLabel: offer.displayConfig?.buttonText,
    benefits: form === 'compact' ? extractLocalSectionData(offer).benefits : undefined,
    isVellora: isVelloraOffer,
    onPress,
    onConciergePress: onChinPress,
  });
  return <RowActionItems {...action} style={style} />;
}

function OfferActions(props: Props) {
  const { offer, form, onPress, onChinPress, style } = props;
  const timeSlots = comingSlotsOf(props.timeSlots, useTimestamp({ every: MINUTE_MS }));
  if (isExperienceListingOffer(offer)) return <ExperienceActions {...props} />;
  if (offer.zelkCategory === 'DINING') {
    const isOutdated = props.timeSlots.length > 0 && timeSlots.length === 0;
    return <RestaurantActions {...props} offer={isOutdated ? withoutTimes(offer) : offer} timeSlots={timeSlots} />;
  }
  if (offer.zelkCategory === 'FITNESS') return <FitnessActions {...props} timeSlots={timeSlots} />;
  if (form !== 'spotlight') return null;
  return <RowActionDouble onAskPress={onChinPress} bookLabel="View details" onBookPress={onPress} style={style} />;
}

/** What can be booked from a result: a table, a class or an experience. A spotlight card always has an action. */
export const ResultActions = (props: Props) => (
  <SubjectContext value={props.offer.merchant?.zelkMerchantName}>
    <OfferActions {...props} />
  </SubjectContext>
);

import { WithinEquinoxFlow } from '@app/teams/local-merchants/features/gym/flow/EquinoxFlowProvider';
import { useFitnessVelloraBookabilityTime } from '@core/features/fitness/class-state';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { useFitnessClassNavigation } from '@core/features/fitness/navigation';
import type { FitnessClassItem } from '@core/features/fitness/types';
import { usePlxFitnessBookingStatus } from '@core/features/placements/class-bookings';
import { buildPlxFitnessRowAction, getEquinoxRowAction } from '@core/features/placements/row-actions/class-actions';
import { bookButton, stateButton } from '@core/features/placements/row-actions/parts';
import type { PlxRowAction, RowAction } from '@core/features/placements/row-actions/types';
import type { PlxOffer } from '@core/features/placements/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { showToast } from '@kit/toasts/show-toast';
import { Suspense, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { RowActionItems } from './RowActionItems';

const NoFreeSpots = lazyPart(() => import('@app/teams/local-merchants/features/fitness-classes/parts/NoFreeSpots'));
const USUAL_CLASS_MINUTES = 45;

interface Props {
  offer: PlxOffer;
  item: FitnessClassItem;
  onAskPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

async function addToCalendar(offer: PlxOffer, item: FitnessClassItem) {
  const start = parseInTimezone(item.startDateTime ?? '', item.locationTimezone ?? undefined).getTime();
  try {
    await addEventToCalendar({
      title: item.className ?? 'Fitness class',
      startTime: new Date(start),
      endTime: new Date(start + (item.durationMinutes ?? USUAL_CLASS_MINUTES) * MINUTE_MS),
      locationName: offer.merchant?.zelkMerchantName,
      timeZone: item.locationTimezone,
    });
    showToast({ title: 'Added to your calendar' });
  } catch {
    showToast({ title: 'We couldn’t add this class to your calendar' });
  }
}

/** The gym partner's classes open shortly before they start, and are booked in its own app. */
function GymClassActions({ offer, item, style }: Props) {
  const { bookClass } = useFitnessClassNavigation();
  const row = getEquinoxRowAction({ ...item, now: useTimestamp({ every: MINUTE_MS }) });
  if (!row) return null;
  return (
    <RowActionItems
      variant="split-cta"
      header={row.heading}
      subheader={row.subheading}
      ctaLabel={row.buttonText}
      ctaColor="secondary"
      onCtaPress={row.isAvailable ? () => bookClass(item) : () => void addToCalendar(offer, item)}
      style={style}
    />
  );
}

function withHandlers(action: PlxRowAction, onBook: () => void, onAskPress?: () => void): RowAction {
  const { heading = '', buttonText = '' } = action;
  if (action.isButtonDisabled) return stateButton(heading, onAskPress);
  if (action.actionVariant === 'double')
    return { ...bookButton(buttonText, onBook, onAskPress), bookColor: 'secondary' };
  const texts = { header: heading, subheader: action.subheading, ctaLabel: buttonText };
  return { variant: 'split-cta', ...texts, ctaColor: 'context', onCtaPress: onBook, isVellora: true };
}

function StudioClassActions({ offer, item, onAskPress, style }: Props) {
  const { bookabilityStartTime } = useFitnessVelloraBookabilityTime();
  const { bookingStatus, booking, isLoading } = usePlxFitnessBookingStatus(offer);
  const { bookClass } = useFitnessClassNavigation();
  const [isOfferingPaidSpot, setOfferingPaidSpot] = useState(false);

  if (isLoading) {
    return (
      <View style={style}>
        <Skeleton height={36} borderRadius={18} />
      </View>
    );
  }
  const bookNow = () => bookClass(item, bookingStatus, booking?.isVelloraSeat);
  const book = bookingStatus === 'VELLORA_CLASS_REGULAR_SEAT_BOOKABLE' ? () => setOfferingPaidSpot(true) : bookNow;
  const action = buildPlxFitnessRowAction({ ...item, bookingStatus, velloraOpensAt: bookabilityStartTime });
  return (
    <>
      <RowActionItems {...withHandlers(action, book, onAskPress)} style={style} />
      {isOfferingPaidSpot && (
        <Suspense>
          <NoFreeSpots onBook={bookNow} onClosed={() => setOfferingPaidSpot(false)} />
        </Suspense>
      )}
    </>
  );
}

/** The action of one class, by its booking state. */
export const ClassActions = (props: Props) =>
  props.item.brand === EQUINOX_BRAND ? (
    <WithinEquinoxFlow mountManageSheet={false}>
      <GymClassActions {...props} />
    </WithinEquinoxFlow>
  ) : (
    <StudioClassActions {...props} />
  );

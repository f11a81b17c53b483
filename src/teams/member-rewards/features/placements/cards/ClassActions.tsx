/*
 * Draws the button row of a fitness class and books the class when it is pressed. The brand
 * decides the path: the gym partner's classes run inside its own flow provider, and the others
 * take the studio path. Both read the booking status of the offer and have a row described from
 * it, which withHandlers turns into props for RowActionItems, except for a gym class that still
 * has spots. The studio logic is a hook of its own, so a card can use the press without drawing
 * the row.
 */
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
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Suspense, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { RowActionItems } from './RowActionItems';

/**
 * Loaded on first use, so it has to be drawn inside a Suspense boundary.
 */
const NoFreeSpots = lazyPart(() => import('@app/teams/local-merchants/features/fitness-classes/parts/NoFreeSpots'));

interface Props {
  offer: PlxOffer;
  item: FitnessClassItem;
  /** Of a class that can be booked, or is. */
  bookColor: RowAction['bookColor'];
  /**
   * Reaches the disabled state and the double button. The split button has no place for it.
   */
  onAskPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The gym partner's classes open shortly before they start, and are booked in its own app. */
function GymClassActions(props: Props) {
  const { offer, item, style } = props;
  const { bookClass } = useFitnessClassNavigation();
  const { bookingStatus } = usePlxFitnessBookingStatus(offer);
  // The timestamp renews each minute and draws the row again, so its texts keep up with the clock
  // while the screen stays open.
  const row = getEquinoxRowAction({ ...item, now: useTimestamp({ every: MINUTE_MS }) });
  // Comes before the check for free spots, so a class without a row shows nothing even when it is
  // full.
  if (!row) return null;
  // It has started.
  if (bookingStatus === 'NO_SPOTS_AVAILABLE') {
    // The handler does nothing, as there is no spot to book.
    const action = buildPlxFitnessRowAction({ ...item, bookingStatus });
    return <RowActionItems {...withHandlers(action, () => {}, props)} style={style} />;
  }
  // The booking gets the merchant's name as its location when the class has none.
  const gymClass = { ...item, locationName: item.locationName ?? offer.merchant?.zelkMerchantName };
  return (
    <RowActionItems
      variant="split-cta"
      header={row.heading}
      subheader={row.subheading}
      ctaLabel={row.buttonText}
      ctaColor="secondary"
      onCtaPress={() => bookClass(gymClass, bookingStatus)}
      style={style}
    />
  );
}

/**
 * Turns a described row into one of three sets of props: a plain state, a double button or a split
 * one.
 */
function withHandlers(action: PlxRowAction, onBook: () => void, { bookColor, onAskPress }: Props): RowAction {
  const { heading = '', buttonText = '' } = action;
  // Checked first, so a disabled action never gets the booking handler, whatever its variant.
  if (action.isButtonDisabled) return stateButton(heading, onAskPress);
  // The caller's colour applies to this form alone, since the split button below sets its own.
  if (action.actionVariant === 'double') return { ...bookButton(buttonText, onBook, onAskPress), bookColor };
  const texts = { header: heading, subheader: action.subheading, ctaLabel: buttonText };
  return { variant: 'split-cta', ...texts, ctaColor: 'context', onCtaPress: onBook, isVellora: true };
}

/** What a press on a studio's class does now, and how its card says so. */
export function useStudioClassAction({ offer, item }: Pick<Props, 'offer' | 'item'>) {
  const { bookabilityStartTime } = useFitnessVelloraBookabilityTime();
  const { bookingStatus, booking, isLoading } = usePlxFitnessBookingStatus(offer);
  const { bookClass } = useFitnessClassNavigation();
  const [isOfferingPaidSpot, setOfferingPaidSpot] = useState(false);
  // Shared by the direct press and the paid spot offer, so both book with the same status and seat
  // kind.
  const bookNow = () => bookClass(item, bookingStatus, booking?.isVelloraSeat);
  return {
    isLoading,
    action: buildPlxFitnessRowAction({ ...item, bookingStatus, velloraOpensAt: bookabilityStartTime }),
    book: bookingStatus === 'VELLORA_CLASS_REGULAR_SEAT_BOOKABLE' ? () => setOfferingPaidSpot(true) : bookNow,
    /** Draw it beside the card. */
    paidSpotOffer: isOfferingPaidSpot && (
      <Suspense>
        <NoFreeSpots onBook={bookNow} onClosed={() => setOfferingPaidSpot(false)} />
      </Suspense>
    ),
  };
}

function StudioClassActions(props: Props) {
  const { style } = props;
  const { isLoading, action, book, paidSpotOffer } = useStudioClassAction(props);
  // The skeleton holds the row's place until the status is known, so no button shows that could
  // book on a wrong state. Its radius is half its height, which gives it round ends.
  if (isLoading) {
    return (
      <View style={style}>
        <Skeleton height={36} borderRadius={18} />
      </View>
    );
  }
  // The paid spot offer stands beside the row and not in it, so the row's style doesn't apply to
  // it.
  return (
    <>
      <RowActionItems {...withHandlers(action, book, props)} style={style} />
      {paidSpotOffer}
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

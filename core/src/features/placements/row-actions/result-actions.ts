/*
 * Builds the actions of list rows, with presses passed through to the caller. The first two
 * exported builders return a `RowAction` with handlers and may return undefined, when no slot is
 * open and there is no concierge to ask. `buildPlxDiningRowAction` instead returns a
 * `PlxRowAction`, which has no handlers, and always gives a row.
 */
import { formatDate } from '@core/services/time/date-pattern';
import { parsePlaceTime } from '@core/services/time/date-time';
import { DEFAULT_PARTY_SIZE } from '../booking-providers';
import { PLX_MOBILE_CONCIERGE_CHIN_CONTENT } from '../card-texts';
import { ASK_ICON, askInstead, NO_AVAILABILITY, openSlotsOf, slotButtons, VIEW_AVAILABILITY } from './parts';
import type { ActionSlot, PlxRowAction, RowAction } from './types';

// The action rows of a list's results, whose caller decides what a press does. Cards use `card-actions.ts`.

const askConcierge = (onPress?: () => void) => askInstead(onPress, { subheader: 'Ask concierge', ctaColor: 'primary' });

interface DiningInput<Slot> {
  timeSlots: readonly Slot[];
  isResyProvider?: boolean;
  onConciergePress?: () => void;
  onTimeSlotPress: (slot: Slot) => void;
  onBookPress?: () => void;
}

/**
 * The caller gets the pressed slot back as it was passed in, with its own type, so extra fields on
 * it survive.
 */
export function buildPlxDiningRowActionItems<Slot extends ActionSlot>(input: DiningInput<Slot>): RowAction | undefined {
  const { onConciergePress: onAskPress, onBookPress } = input;
  // Returned before the slots are looked at: a Resy row shows one button however many times are
  // open, and none of its times.
  if (input.isResyProvider) return { variant: 'double', onAskPress, bookLabel: VIEW_AVAILABILITY, onBookPress };
  const slots = openSlotsOf(input.timeSlots);
  return slots.length > 0 ? slotButtons(slots, input.onTimeSlotPress, onAskPress) : askConcierge(onAskPress);
}

/** "7:30 PM, Mar 5 for 2". */
export const formatPlxReservationDoubleBookLabel = (time: string, partySize: number) =>
  `${Number.isNaN(Date.parse(time)) ? time : formatDate(parsePlaceTime(time), 'h:mm A, MMM D')} for ${partySize}`;

interface ReservationInput<Slot> {
  timeSlots: readonly Slot[];
  partySize?: number;
  onConciergePress?: () => void;
  onBookPress: (slot: Slot) => void;
}

/** Offers the first open slot only. */
export function buildPlxReservationRowActionItems<Slot extends ActionSlot>({
  timeSlots,
  partySize = DEFAULT_PARTY_SIZE,
  onConciergePress,
  onBookPress,
}: ReservationInput<Slot>): RowAction | undefined {
  // Takes the first open slot in the order given, without sorting. With 19:00 closed and 19:30 and
  // 20:00 open it offers 19:30, so callers should pass the slots in the order they want them
  // offered.
  const [slot] = openSlotsOf(timeSlots);
  if (!slot) return askConcierge(onConciergePress);
  return {
    variant: 'double',
    onAskPress: onConciergePress,
    bookLabel: formatPlxReservationDoubleBookLabel(slot.time, partySize),
    // Hands over the slot that the label was made from, so the booking matches the time on the
    // button.
    onBookPress: () => onBookPress(slot),
  };
}

interface MerchantInput {
  isResyProvider?: boolean;
  hasAvailableSlots?: boolean;
  isFitness?: boolean;
  merchantUrl?: string;
  merchantGroup?: string;
}

/**
 * The order of the checks is the priority: Resy first, then open slots, then the link to a fitness
 * location. A fitness merchant with open slots therefore gets no link.
 */
export function buildPlxDiningRowAction(input: MerchantInput): PlxRowAction {
  // Spread into every result, so each variant can offer the concierge.
  const ask = { buttonText: PLX_MOBILE_CONCIERGE_CHIN_CONTENT, iconName: ASK_ICON };
  if (input.isResyProvider) return { ...ask, actionVariant: 'double', bookLabel: 'View Availability' };
  if (input.hasAvailableSlots) return { ...ask, actionVariant: 'highlight' };
  // The link needs both a fitness merchant and a URL. Lacking either, the row says that nothing is
  // available.
  if (!input.isFitness || !input.merchantUrl) return { ...ask, actionVariant: 'sold-out', heading: NO_AVAILABILITY };
  // The group is compared without regard to case, and a merchant without a group gets "View
  // location".
  const bookLabel = input.merchantGroup?.toLowerCase() === 'equinox' ? 'View club' : 'View location';
  return { ...ask, actionVariant: 'highlight', bookLabel, ctaHref: input.merchantUrl };
}

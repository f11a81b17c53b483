import { parsePlaceTime } from '@core/services/time/date-time';
import { formatPlxTimeSlotLabel, PLX_MOBILE_CONCIERGE_CHIN_CONTENT } from '../card-texts';
import type { ActionSlot, RowAction } from './types';

export const ASK_ICON = 'call-bell-fill';
export const NO_AVAILABILITY = 'No availability';
export const VIEW_AVAILABILITY = 'View availability';
export const PLX_DEFAULT_TIMEZONE = 'America/New_York';

export const openSlotsOf = <Slot extends ActionSlot>(slots: readonly Slot[] = []) =>
  slots.filter(({ available }) => available);

/** Without the times that have passed: a list may stay open for hours, or be left over while the connection is gone. */
export const comingSlotsOf = <Slot extends ActionSlot>(slots: readonly Slot[], now: number) =>
  slots.filter(({ time }) => !(parsePlaceTime(time).getTime() <= now));

/** One button for each slot. */
export const slotButtons = <Slot extends ActionSlot>(
  slots: readonly Slot[],
  onSlotPress: (slot: Slot) => void,
  onAskPress?: () => void,
): RowAction => ({
  variant: 'highlight',
  onAskPress,
  timeSlots: slots.map((slot) => ({ label: formatPlxTimeSlotLabel(slot.time), onPress: () => onSlotPress(slot) })),
});

/** Nothing without a concierge to ask. */
export const askInstead = (onCtaPress: (() => void) | undefined, look: Partial<RowAction>): RowAction | undefined =>
  onCtaPress && {
    variant: 'split-cta',
    header: NO_AVAILABILITY,
    ctaLabel: PLX_MOBILE_CONCIERGE_CHIN_CONTENT,
    ctaIcon: ASK_ICON,
    onCtaPress,
    ...look,
  };

export const bookButton = (bookLabel: string, onBookPress?: () => void, onAskPress?: () => void): RowAction => ({
  variant: 'double',
  ...(onAskPress && { onAskPress, askColor: 'secondary' }),
  bookLabel,
  onBookPress,
  bookColor: 'contrast',
  bookBehavior: 'fill',
});

/** A state, such as "Sold out", in the place of the book button. */
export const stateButton = (label: string, onAskPress?: () => void): RowAction => ({
  ...bookButton(label, () => {}, onAskPress),
  bookColor: 'secondary',
  bookDisabled: true,
  bookNonInteractive: true,
});

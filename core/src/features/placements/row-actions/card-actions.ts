/*
 * Turns slots, enrollment data and press callbacks into the `RowAction` a card draws. Each
 * exported builder settles which case applies, from the strongest state down to the fallback, and
 * leaves the shape of the row to the helpers in `parts`. The two fitness builders differ only in
 * their fallback label and slot handler, and share `classTimes`. Nothing is kept between calls,
 * but the experience row depends on the current time, so a row built before a drop has to be built
 * again to change.
 */
import type { FitnessStudioSlotPressInput } from '@core/features/fitness/types';
import { parseInTimezone } from '@core/services/time/date-time';
import { buildDiningSlotDeepLink, DEFAULT_PARTY_SIZE, openBookingPage } from '../booking-providers';
import { appendDateTime } from './class-actions';
import {
  askInstead,
  bookButton,
  openSlotsOf,
  PLX_DEFAULT_TIMEZONE,
  slotButtons,
  stateButton,
  VIEW_AVAILABILITY,
} from './parts';
import type { ActionSlot, RowAction } from './types';

// The action rows of spotlight and compact cards. Rows of a list use `result-actions.ts`.

export const EXPERIENCE_NO_TIME_CTA_LABEL = 'View experience';

interface Presses {
  onConciergePress?: () => void;
  onPress?: () => void;
}

type Benefits = Pick<RowAction, 'benefits' | 'isVellora'>;

const bookSlotLabel = ({ time }: ActionSlot) => appendDateTime('Book', time);

/**
 * Keeps the label and handlers of `action` but overrides its 'fill' with 'hug', so the spread must
 * come first. The benefits stand where "Ask" would be, which is why callers build the button
 * without a concierge press.
 */
const besideBenefits = (action: RowAction, { benefits, isVellora = false }: Benefits): RowAction => ({
  ...action,
  bookBehavior: 'hug',
  benefits,
  compactBenefits: true,
  isVellora,
});

interface ClassInput<Slot> extends Presses {
  timeSlots: readonly Slot[];
  onSlotPress: (slot: Slot) => void;
}

function classTimes<Slot extends ActionSlot>(input: ClassInput<Slot>, labelWithoutSlots: string): RowAction {
  const { onSlotPress, onConciergePress } = input;
  const slots = openSlotsOf(input.timeSlots);
  const [first] = slots;
  // `first` is undefined when the list is empty or every slot is closed. The button then leads to
  // the general `onPress` instead of a class.
  if (!first) return bookButton(labelWithoutSlots, input.onPress, onConciergePress);
  if (slots.length === 1) return bookButton(bookSlotLabel(first), () => onSlotPress(first), onConciergePress);
  return slotButtons(slots, onSlotPress, onConciergePress);
}

interface StudioInput extends Presses {
  timeSlots: readonly (ActionSlot & FitnessStudioSlotPressInput)[];
  isEquinox?: boolean;
  handleFitnessStudioSlotPress: (slot: FitnessStudioSlotPressInput) => void;
}

export const buildPlxFitnessStudioSpotlightRowActionItems = (input: StudioInput) =>
  classTimes(
    {
      ...input,
      // Picks three fields by name, so `available` and other slot data never reach the handler.
      onSlotPress: ({ time, zelkClassId, brand }) => input.handleFitnessStudioSlotPress({ time, zelkClassId, brand }),
    },
    input.isEquinox ? 'View Club' : 'View Location',
  );

export const buildPlxFitnessClassSpotlightRowActionItems = <Slot extends ActionSlot>(input: ClassInput<Slot>) =>
  classTimes(input, 'View Availability');

/** Undefined once enrollment is open. An unknown zone counts as none. */
function dropLabel(start: string, time: number, zone = PLX_DEFAULT_TIMEZONE): string | undefined {
  // A zone that can't be used is expected to throw here, and the catch then tries the default one.
  try {
    const opens = parseInTimezone(start, zone);
    const now = parseInTimezone(new Date(time), zone);
    // Written as a negation so that a comparison with an invalid date, which is false, also ends
    // without a label.
    if (!(opens > now)) return undefined;
    // Both days are read in the same zone. At 17:00 UTC on March 5, a drop at 02:00 UTC on March 6
    // is "Drops at 9:00 PM" in New York, but "Drops on March 6" in London.
    const isToday = opens.format('YYYY-MM-DD') === now.format('YYYY-MM-DD');
    return isToday ? `Drops at ${opens.format('h:mm A')}` : `Drops on ${opens.format('MMMM D')}`;
  } catch {
    // The second call uses the default zone, so a failure there returns undefined and the
    // recursion stops after one step.
    return zone === PLX_DEFAULT_TIMEZONE ? undefined : dropLabel(start, time);
  }
}

interface ExperienceInput extends Presses, Benefits {
  availabilityStatus?: string;
  enrollmentStartTime?: string;
  timezone?: string;
  now?: number;
  experienceBookLabel?: string;
}

export function buildPlxExperienceCompactRowActionItems(input: ExperienceInput): RowAction {
  const { enrollmentStartTime, now = Date.now(), onPress, onConciergePress } = input;
  // Checked before the drop: a sold-out experience says so even if its enrollment start is still
  // ahead.
  if (input.availabilityStatus === 'SOLD_OUT') return stateButton('Sold out', onConciergePress);
  // `|| undefined` lets an empty timezone fall through to the default parameter, which null or ''
  // would not trigger.
  const drop = enrollmentStartTime && dropLabel(enrollmentStartTime, now, input.timezone || undefined);
  if (drop) return stateButton(drop, onConciergePress);

  const label = input.experienceBookLabel || EXPERIENCE_NO_TIME_CTA_LABEL;
  if (!input.benefits?.length) return bookButton(label, onPress, onConciergePress);
  // `bookColor` comes last because `bookButton` has already set it to 'contrast'.
  return { ...besideBenefits(bookButton(label, onPress), input), bookColor: input.isVellora ? 'context' : 'contrast' };
}

interface DiningInput extends Presses, Benefits {
  timeSlots: readonly ActionSlot[];
  isResyProvider?: boolean;
  bookingUrl?: string;
  compactLayout?: boolean;
  spotlightLayout?: boolean;
}

/** Its presses open the reservation provider's page, always for two. */
export function buildPlxDiningRowActionItems(input: DiningInput): RowAction | undefined {
  const { bookingUrl, onPress, onConciergePress } = input;
  // Holds a count, false or undefined, so use it only as a condition.
  const showsBenefits = input.compactLayout && input.benefits?.length;

  // Without a URL a Resy restaurant goes on to the slot logic, where the missing URL leads to the
  // fallback.
  if (input.isResyProvider && bookingUrl) {
    const open = () => openBookingPage(bookingUrl);
    return showsBenefits
      ? besideBenefits(bookButton(VIEW_AVAILABILITY, open), input)
      : bookButton(VIEW_AVAILABILITY, open, onConciergePress);
  }

  const slots = openSlotsOf(input.timeSlots);
  const [first] = slots;
  // Open slots are of no use without a URL, since their presses build a link from it. The fallback
  // may be undefined: `askInstead` gives no row when there is no concierge press.
  if (!first || !bookingUrl) {
    return input.spotlightLayout && onPress
      ? bookButton('View merchant', onPress, onConciergePress)
      : askInstead(onConciergePress, { ctaColor: 'contrast' });
  }

  const book = ({ time }: ActionSlot) => openBookingPage(buildDiningSlotDeepLink(bookingUrl, time, DEFAULT_PARTY_SIZE));
  // A lone slot becomes a "Book 7:30 PM" button only when benefits need the space beside it. Two
  // or more slots keep their own buttons, and the benefits are then left out.
  if (!showsBenefits || slots.length > 1) return slotButtons(slots, book, onConciergePress);
  const bookOnlySlot = bookButton(bookSlotLabel(first), () => book(first));
  return besideBenefits(bookOnlySlot, input);
}

import { useAuth } from '@core/features/auth/selectors';
import { formatBookingStartTime, getEarlyAccessOffers, isExperienceSoldOut } from '@core/features/experiences/rules';
import type { Experience } from '@core/features/experiences/types';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getCheckoutTotals, getOptionsForGuests, getTicketOptions } from '../rules';
import { useBookingCheck } from '../use-booking-check';
import type { SpotChoice } from './SpotPicker';

interface Input {
  experience: Experience;
  /** The host has called it off since the page was opened, or it is over. */
  isGone: boolean;
  choice: SpotChoice;
  /** For a date that isn’t over. */
  hasTicket: boolean;
  isSubscribed: boolean;
  onSubscribe: () => void;
  onCheckout: () => void;
}

interface CtaFooter {
  /** What the button is about: a price, or why it can't be pressed. */
  text?: string;
  label: string;
  /** The button can't be pressed without it. */
  onPress?: () => void;
}

const GONE: CtaFooter = { text: 'This experience is no longer offered.', label: 'Closed' };
const CLOSED: CtaFooter = { text: 'Booking has closed.', label: 'Closed' };
const NOT_ANNOUNCED: CtaFooter = { text: 'Booking isn’t open yet.', label: 'Coming soon' };
const TIER_LOADING: CtaFooter = { text: 'Checking your early access…', label: 'Opens soon' };
const TIER_NOT_LOADED: CtaFooter = { text: 'We couldn’t check your early access.', label: 'Opens soon' };

function describeNextStep({ guestCount, ticketOptionId }: SpotChoice, hasTicket: boolean) {
  if (guestCount) return 'Choose a time.';
  if (ticketOptionId) return 'Choose how many guests.';
  return hasTicket ? 'You’re going. Want more spots?' : 'Choose your guests and a time.';
}

/** The one thing that can be done about the experience now. */
export function useExperienceCtaFooter({
  experience,
  isGone,
  choice,
  hasTicket,
  isSubscribed,
  onSubscribe,
  onCheckout,
}: Input): CtaFooter {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const check = useBookingCheck(experience);
  const { loyaltyUser, hasLoyaltyUserBasicError } = useLoyaltyUser();

  if (isGone) return GONE;
  if (!check.isAllowed && check.reason === 'booking_closed') return CLOSED;
  if (!isAuthenticated) {
    const successParams = { screenName: 'ExperienceDetail', params: { id: experience.id, choice } };
    return {
      text: 'Booking is for members.',
      label: 'Sign in',
      onPress: () => navigateTo('LoginPrompt', { successParams }),
    };
  }
  if (isExperienceSoldOut(experience)) {
    return isSubscribed
      ? { text: 'We’ll email you when spots open up.', label: 'On the list' }
      : { text: 'Sold out for now.', label: 'Notify me', onPress: onSubscribe };
  }
  // A member whose tier isn't known may be one of those who can book by now.
  if (!check.isAllowed && !loyaltyUser && getEarlyAccessOffers(experience.offers).length > 0) {
    return hasLoyaltyUserBasicError ? TIER_NOT_LOADED : TIER_LOADING;
  }
  if (!check.isAllowed) {
    if (!('bookingStartTime' in check)) return NOT_ANNOUNCED;
    const start = formatBookingStartTime(check.bookingStartTime);
    const isEarly = check.reason === 'early_access_pending';
    return { text: `${isEarly ? 'Your early access starts' : 'Booking opens'} ${start}.`, label: 'Opens soon' };
  }

  const { guestCount = '' } = choice;
  const quantity = Number.parseInt(guestCount, 10);
  // The chosen time may have filled up since.
  const option = getOptionsForGuests(getTicketOptions(experience), guestCount).find(
    ({ ticketOptionId }) => ticketOptionId === choice.ticketOptionId,
  );
  const totals = option && getCheckoutTotals(experience, { ticketOptionId: option.ticketOptionId, quantity });
  if (!totals) return { text: describeNextStep(choice, hasTicket), label: 'Checkout' };
  const { totalCostCents, totalCostPoints, isFree } = totals;
  const amounts = [
    totalCostCents > 0 && formatCents(totalCostCents),
    totalCostPoints > 0 && `${formatNumber(totalCostPoints)} points`,
  ];
  return { text: isFree ? 'Free' : amounts.filter(Boolean).join(' or '), label: 'Checkout', onPress: onCheckout };
}

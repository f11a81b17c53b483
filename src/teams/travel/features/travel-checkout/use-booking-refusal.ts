import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { DECLINED } from '@core/services/submission/outcome';
import { showErrorBanner } from '@kit/toasts/banners';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import type { ServiceMap } from '@travel/errors/fallback-messages';
import { useTravelErrorMessages } from '@travel/errors/use-travel-error';
import { getTravelBookingSystemErrorTrackingPayload } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { useTravelCreditsContext } from './TravelCreditsProvider';

/** Words a travel error. */
export function useTravelErrorText(apiPattern: TravelApiPattern) {
  const { getErrorMessage } = useTravelErrorMessages({ apiPattern });
  return (err: unknown, serviceMap?: ServiceMap): string => {
    // The service took the booking, and its partner didn’t.
    if (format(err).code === DECLINED) return `${travelStrings.BOOKING_FAILED_MESSAGE} ${travelStrings.NOT_CHARGED}`;
    return getErrorMessage({ err, serviceMap });
  };
}

const API_PATTERNS: Readonly<Record<CheckoutBookingTypes, TravelApiPattern>> = {
  FLIGHT: TravelApiPattern.FLIGHTS,
  HOTEL: TravelApiPattern.HOTELS,
  BLADE: TravelApiPattern.BLADE,
  BLACKLANE: TravelApiPattern.BLACKLANE,
};

interface Checkout {
  bookingType: CheckoutBookingTypes;
  /** "We didn’t book your flight." For a member who has left the checkout. */
  title: string;
  /** What is still missing for a booking. */
  unmet?: string;
  /** The card that pays. */
  cardId?: number;
  /** What else the service or its partner may refuse, and the member can put right on the page, besides points and credits. */
  details?: unknown;
  /** For the event that reports a failure inside the travel service. Without it, none is sent. */
  flow?: string;
  /** For analytics. */
  screen: string;
  /** Sends an event for every refusal, and also shows it in a toast. */
  trackingCode?: string;
  /** Shows no toast although the refusal is tracked. */
  hasNoToast?: boolean;
}

interface Details {
  metadata?: Record<string, unknown>;
  serviceMap?: ServiceMap;
  /** False when the screen shows the returned text itself. */
  shouldShowToast?: boolean;
}

interface CardNeed {
  isNeeded: boolean;
  /** Of the card's choice: "Add a card". */
  cardProblem?: string;
  /** Of the security code. */
  collector: unknown;
}

/** What a checkout that asks for the card's security code still lacks. */
export function getUnmetCard({ isNeeded, cardProblem, collector }: CardNeed): string | undefined {
  if (!isNeeded) return undefined;
  if (cardProblem) return `${cardProblem}.`;
  return collector ? undefined : 'Enter your card’s security code.';
}

/** Tells the member why a travel booking was refused, wherever they are by then. */
export function useBookingRefusal({ unmet, cardId, details, ...checkout }: Checkout) {
  const { title, trackingCode, hasNoToast, flow } = checkout;
  const { navigation } = useZelkNavigation();
  const { handleError } = useErrorHandler();
  const getText = useTravelErrorText(API_PATTERNS[checkout.bookingType]);
  const { switched, enabledPoints } = useTravelCreditsContext();
  const { error, setError, codeField, begin } = useCheckoutError(unmet, {
    cardId,
    details: [details, switched, enabledPoints],
  });

  return {
    /** For the checkout's button. */
    error,
    codeField,
    begin,
    report(refusal: ZelkErrorDetails, { metadata, serviceMap, shouldShowToast }: Details = {}) {
      const text = getText(refusal, serviceMap);
      const isHere = navigation.isFocused();
      const errorMessage = isHere ? text : `${title} ${text}`;
      const hasToast = trackingCode !== undefined && !hasNoToast;
      if (trackingCode) {
        const report = { errorMessage, trackingCode, trackingScreen: checkout.screen };
        handleError({ error: refusal, ...report, shouldShowToast: shouldShowToast ?? hasToast });
      }
      if (isHere) setError(text);
      else if (!hasToast) showErrorBanner(errorMessage);
      const payload =
        flow &&
        getTravelBookingSystemErrorTrackingPayload({ zelkErr: refusal, ...checkout, flow, extraMetadata: metadata });
      if (payload) void trackEvent(ZelkEventType.ERROR, payload);
      return text;
    },
  };
}

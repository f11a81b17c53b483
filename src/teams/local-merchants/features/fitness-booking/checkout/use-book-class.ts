import { getFingerprintToSend } from '@app/teams/platform/features/security/fingerprint';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { ClickEventName, ComponentName, ErrorEventName, SuccessEventName } from '@core/features/fitness/events';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { type FitnessBookingRequest, fitnessApi } from '@core/features/fitness/requests';
import { isSoulCycle } from '@core/features/fitness/rules';
import { clearFitnessCart } from '@core/features/fitness/state';
import type { FitnessBookingRecord, FitnessClassRecord } from '@core/features/fitness/types';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { isZelkCashLeft } from '@core/features/zelk-cash/recheck';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { Cents } from '@core/services/format/money';
import { getScreenKey } from '@core/services/submission/finished-screens';
import { withdrawUnknown } from '@core/services/submission/prompts';
import { useSubmission } from '@core/services/submission/use-submission';
import { SvcTypes } from '@core/services-query/svc';
import { useRef } from 'react';
import { getClassPriceCents } from '../class-price';
import { formatClassStart } from '../class-time';
import { fitnessEventsOf } from '../events';
import { useBookingLookUp } from './booking-submission';

const events = fitnessEventsOf(ComponentName.Checkout);
const FRESH = { forceRefetch: true, subscribe: false } as const;

export interface BookingContent {
  request: FitnessBookingRequest;
  /** The class's price that the member saw. */
  priceCents: Cents;
  priceInPoints: number;
  /** What the card and Zelk Cash pay together. */
  outOfPocketCents: Cents;
  /** The start that the member saw. */
  startDateTime?: string;
  /** "Reformer Flow on Mon, 4 Jan" */
  summary: string;
}

const TAGS = { operationId: 'bookFitnessClass', svc: SvcTypes.FITNESS };

interface BookingTracking {
  velloraSpot: boolean;
  brandName: string;
  isMindbodyBrand: boolean;
  userRegionId: string;
  classRegionId: string;
}

interface Options {
  fitnessClass: FitnessClassRecord;
  tracking: BookingTracking;
  onRefused: (error: ZelkErrorDetails) => void;
}

/** Books and charges once, also when the answer is lost or the button is pressed twice. */
export function useBookClass({ fitnessClass, tracking, onRefused }: Options) {
  const { brand, zelkClassId } = fitnessClass;
  const dispatch = useAppDispatch();
  const { goToBookingConfirmation } = useFitnessNavigation();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();

  /** The request carries no price and no time, so the service would take whatever holds for the class by then. */
  async function recheck({
    request,
    priceCents,
    priceInPoints,
    outOfPocketCents,
    startDateTime,
  }: BookingContent): Promise<string | undefined> {
    const { getFitnessClassById } = fitnessApi.endpoints;
    const { data: current, error } = await dispatch(getFitnessClassById.initiate({ zelkClassId }, FRESH));
    if (isNotFound(error)) return 'The studio has canceled this class.';
    if (error || !current) throw error;
    if (current.startDateTime !== startDateTime) {
      return `This class now starts ${formatClassStart(current) ?? 'at another time'}. Check the new time before you book.`;
    }
    const isFree = request.paymentMethod === 'VELLORA_SEAT';
    const isCovered = isFree || request.paymentMethod === 'CRED';
    const hasNewPrice =
      request.paymentMethod === 'PWP'
        ? (current.priceInPoints ?? 0) !== priceInPoints
        : !isCovered && getClassPriceCents(current) !== priceCents;
    if (hasNewPrice) {
      return 'The price of this class has changed. Check the new total before you book.';
    }
    const { availableSpots, availableVelloraSpots } = current.availability ?? {};
    if ((isFree ? availableVelloraSpots : availableSpots) === 0) {
      return isFree
        ? 'The last free spot in this class was just taken.'
        : 'The last spot in this class was just taken.';
    }
    if (request.paymentMethod === 'PWP') {
      const { availablePoints } = await dispatch(
        loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, FRESH),
      ).unwrap();
      if (availablePoints < priceInPoints) return 'You no longer have enough points for this class.';
    }
    const { zelkCashSpendData, cardId } = request.paymentMethodData ?? {};
    if (zelkCashSpendData) {
      const creditCardId = Number(cardId);
      const question = { useCase: ZelkCashUseCase.FITNESS, amountCents: outOfPocketCents, creditCardId };
      if (!(await isZelkCashLeft(dispatch, question, zelkCashSpendData.amountInCents))) {
        return 'Your Zelk Cash has changed. Check the new total before you book.';
      }
    }
    return undefined;
  }

  /** An earlier attempt that went through, paid in another way than the latest one. Nobody can book a class twice. */
  const found = useRef<Partial<FitnessBookingRecord>>(undefined);
  const lookUp = useBookingLookUp(zelkClassId);
  const { submit, isSubmitting } = useSubmission<BookingContent, Partial<FitnessBookingRecord>>({
    ...lookUp,
    isOnceOnly: true,
    recheck,
    async send({ request }, { headers, pin }) {
      const proof = isSoulCycle(brand) ? pin({ seonFingerprint: await getFingerprintToSend(TAGS) }) : {};
      const booking = { ...request, ...proof };
      return dispatch(fitnessApi.endpoints.bookFitnessClass.initiate({ booking, headers }, { track: false })).unwrap();
    },
    describe: ({ summary }) => summary,
    onAccepted(booking, attempt) {
      if (attempt) found.current = booking;
      return lookUp.onAccepted?.(booking, attempt);
    },
  });

  const showBooking = (summary: string, booking?: Partial<FitnessBookingRecord>) =>
    showReceipt(`${summary} is booked`, () => goToBookingConfirmation({ brand, zelkClassId, bookingId: booking?.id }));

  const lastOrder = useRef<BookingContent>(undefined);

  async function book(content: BookingContent) {
    lastOrder.current = content;
    const { velloraSpot, brandName, isMindbodyBrand, userRegionId, classRegionId } = tracking;
    const { paymentMethod, seatId } = content.request;
    const classFields = { velloraSpot, brand, brandName, isMindbodyBrand, zelkClassId };
    const isCrossRegionBooking = Boolean(userRegionId && classRegionId) && userRegionId !== classRegionId;
    const details = { ...classFields, paymentMethod, userRegionId, classRegionId, isCrossRegionBooking };

    events.click(ClickEventName.BookFromCheckout, classFields);
    const outcome = await submit(content);
    if (outcome.kind === 'accepted') events.success(SuccessEventName.ClassBooked, { ...details, seatId });
    if (outcome.kind === 'accepted' || (outcome.kind === 'stopped' && found.current)) {
      const booking = outcome.kind === 'accepted' ? outcome.answer : found.current;
      showBooking(content.summary, booking);
      // Not before: without its free spot, the class would start a paid checkout on this screen.
      dispatch(clearFitnessCart({ zelkClassId }));
    }
    if (outcome.kind === 'refused') {
      events.error(ErrorEventName.BookingFailed, { ...details, errorCode: outcome.error.code });
      onRefused(outcome.error);
      showRefusal('We didn’t book your class', getErrorMessage(outcome.error, 'Please try again.'));
    }
  }

  return {
    book,
    /** Sends what the member agreed to, and not the class's present price: a refusal reads the class again. */
    bookAgain: async () => lastOrder.current && book(lastOrder.current),
    isBooking: isSubmitting,
    /** For the notice of a booking whose answer was lost. What paid for it is gone, so the form would ask for the card. */
    lostBooking: {
      ...lookUp,
      onAccepted(booking, attempt) {
        // What was booked on another screen, or before a reload, only gets the notice.
        if (attempt && attempt.screenKey === getScreenKey()) {
          withdrawUnknown(lookUp.name);
          showBooking(attempt.summary ?? 'Your class', booking);
        }
        return lookUp.onAccepted?.(booking, attempt);
      },
    } satisfies typeof lookUp,
  };
}

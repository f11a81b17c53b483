import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { getFingerprintToSend } from '@app/teams/platform/features/security/fingerprint';
import { useAppDispatch } from '@core/features/store/hooks';
import { isRefusal } from '@core/services/errors/error-checks';
import { useSubmission } from '@core/services/submission/use-submission';
import { Svc } from '@core/services-query/svc';
import type { VaultCollector } from '@platform/card-vault/types';
import { formatAmount } from '@travel/amounts';
import { TravelApiPattern } from '@travel/errors/codes';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { useRef } from 'react';
import { hotelUpgradeApi } from '../hotel/requests';
import { hotelBookingSchema } from '../hotel-booking/requests';
import { useTravelErrorText } from '../travel-checkout/use-booking-refusal';
import { hotelCheckoutApi, type QuoteRequest, STAYS_PATH, type StayOrder } from './requests';
import { describeUpgradeChange, getPolicyText, getStayPrice } from './rules';
import { useStayLookUp } from './use-stay-look-up';

export interface StayContent {
  /** The quote comes with the check at the press. */
  order: Omit<StayOrder, 'quoteId'>;
  rate: QuoteRequest;
  /** What the member read on the review, in US dollars. */
  price: number;
  /** For a change: what was paid for the booked stay, which decides what is due or comes back. */
  alreadyPaid?: number;
  /** What the change gives back, in US dollars. */
  refund: number;
  policyText: string;
  /** Of a chosen room upgrade, in Zelk Cash. */
  upgradeCost?: number;
  title: string;
  totalText: string;
}

interface Options {
  /** Holds the card's security code; none when no card pays. */
  collector?: VaultCollector;
  /** The rate can't be booked any more. */
  onRateGone: (message: string) => void;
  /** Reads points and credits again. */
  recheckPayment: () => Promise<string | undefined>;
  onSend: () => void;
}

export function useBookStay({ collector, onRateGone, recheckPayment, onSend }: Options) {
  const dispatch = useAppDispatch();
  const getErrorText = useTravelErrorText(TravelApiPattern.HOTELS);
  // The quote on the review may have expired, and each request for one may get another.
  const checkedQuoteId = useRef('');

  return useSubmission<StayContent, HotelBookingRecord>({
    ...useStayLookUp(),
    resends: 2,
    describe: ({ title, totalText }) => `${title}: ${totalText}`,
    async recheck({ order, rate, price, alreadyPaid, refund, policyText, upgradeCost }) {
      const request = hotelCheckoutApi.endpoints.getHotelQuote.initiate(rate, { forceRefetch: true, subscribe: false });
      // `unwrap`, because the result of a failed refetch still holds the earlier quote.
      const answer = await dispatch(request)
        .unwrap()
        .catch((error: unknown) => ({ error }));
      if ('error' in answer) {
        // Without a refusal of the service the room may still be there.
        if (!isRefusal(answer.error)) throw answer.error;
        const message = getErrorText(answer.error);
        onRateGone(message);
        return message;
      }
      checkedQuoteId.current = answer.quoteId;
      const { total = 0 } = answer.rate.priceDetails.usdAmounts;
      if (total !== price) {
        return `The hotel changed this price from ${formatAmount(price)} to ${formatAmount(total)}. Please review the new total.`;
      }
      if (answer.alreadyPaidUsd !== alreadyPaid || getStayPrice(answer).refund !== refund) {
        return 'Your booked stay was changed since you opened this page. Please review the new total.';
      }
      if (getPolicyText(answer.rate) !== policyText) {
        return 'The terms for canceling this stay have changed. Please review them.';
      }
      if (upgradeCost !== undefined) {
        const offer = hotelUpgradeApi.endpoints.getDvraUpgradeOffer.initiate(undefined, {
          forceRefetch: true,
          subscribe: false,
        });
        const { zelkCashAmount } = order;
        const message = describeUpgradeChange({ cost: upgradeCost, zelkCashAmount }, await dispatch(offer).unwrap());
        if (message) return message;
      }
      return recheckPayment();
    },
    async send({ order }, attempt) {
      onSend();
      const { quoteId, ...zelkDeviceInformation } = attempt.pin({
        quoteId: checkedQuoteId.current,
        seonFingerprint: await getFingerprintToSend({ operationId: 'bookStay', svc: Svc.Travel }),
      });
      const body = { ...order, quoteId, zelkDeviceInformation };
      if (order.cvc && collector) {
        const { headers } = attempt;
        const request = { path: STAYS_PATH, body, headers, stepUpContext: 'payment', schema: hotelBookingSchema };
        return submitThroughVault(collector, request);
      }
      const request = { order: body, headers: attempt.headers };
      return dispatch(hotelCheckoutApi.endpoints.bookStay.initiate(request, { track: false })).unwrap();
    },
  });
}

import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { reportError } from '@core/services/errors/report-error';
import { format } from '@core/services/errors/zelk-error';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { usePreviousRoute } from '@core/services/navigation/use-previous-route';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import {
  brandScreenLog,
  ClickEventName,
  ErrorEventName,
  GiftCardTrackingEvents,
  GiftCardTrackingScreens,
  SuccessEventName,
} from './events';
import { giftCardsApi, useRedeemGiftCardMutation } from './requests';
import { getGiftCardCurrency, getRedeptionCost } from './rules';
import { giftCardStrings } from './texts';
import type { GiftCardBrandRecord, GiftCardOrder } from './types';

const FRESH = { forceRefetch: true, subscribe: false };

const SOURCES: Record<string, GiftCardTrackingScreens> = {
  GiftCardHome: GiftCardTrackingScreens.GIFT_CARD_LANDING_PAGE,
  GiftCardSearch: GiftCardTrackingScreens.SEARCH,
  CatalogHome: GiftCardTrackingScreens.FOR_YOU,
  TravelHome: GiftCardTrackingScreens.EVERYDAY_REWARDS_TAB,
};

export const getSourceScreen = (previousRoute: string | undefined) =>
  SOURCES[previousRoute ?? ''] ?? GiftCardTrackingScreens.GIFT_CARD_LANDING_PAGE;

export function useGiftCardSourceScreen(sourceScreen?: GiftCardTrackingScreens): GiftCardTrackingScreens {
  const previous = usePreviousRoute();
  // The home tabs are one route of this navigator, so the tab that was open says more.
  const tab = previous?.name === 'HomeTabs' ? getFocusedRouteNameFromRoute(previous) : undefined;
  return sourceScreen ?? getSourceScreen(tab ?? previous?.name);
}

/** At the start of the keys of what the member chooses for the card that they buy next. */
export const GIFT_CARD_CHOICES = 'gift-card:';

/** Finds out what became of a purchase whose response was lost. */
export function useGiftCardPurchase(): LookUpOptions<{ cardId: string }> {
  const dispatch = useAppDispatch();
  return {
    name: 'gift-card',
    readAnswer: ({ cardId }) => (cardId ? 'accepted' : 'unknown'),
    async lookUp({ idempotencyKey: purchaseKey }) {
      const { cards } = await dispatch(giftCardsApi.endpoints.getCards.initiate({ purchaseKey }, FRESH)).unwrap();
      return getOnlyRecord(cards);
    },
    onAccepted(_, found) {
      dispatch(clearFormDrafts(GIFT_CARD_CHOICES));
      // A mutation refreshes these by itself; a look-up finds a purchase that none reported.
      if (!found) return;
      const { LOYALTY_AVAILABLE_POINTS, LOYALTY_CREDITS } = ZelkApiSliceTags;
      dispatch(giftCardsApi.util.invalidateTags(['GiftCards', LOYALTY_AVAILABLE_POINTS, LOYALTY_CREDITS]));
    },
  };
}

interface Redemption {
  brand: GiftCardBrandRecord;
  order: GiftCardOrder;
  /** What the member chose for it. Another choice takes back why the last one was refused. */
  choices: unknown;
  sourceScreen: GiftCardTrackingScreens;
  /** The price in points again, from the service. */
  readPrice: () => Promise<number | undefined>;
}

export function useRedeemGiftCard({ brand, order, choices, sourceScreen, readPrice }: Redemption) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const [redeemGiftCard] = useRedeemGiftCardMutation();
  const isRedeeming = useRef(false);
  const fingerprint = useRef<string>(undefined);
  const [isLoading, setIsLoading] = useState(false);
  const cost = getRedeptionCost({ credits: order.creditAmountDollars, points: order.pointsAmount });

  const { error, setError } = useCheckoutError(undefined, { details: choices });

  const { submit, isSubmitting } = useSubmission({
    ...useGiftCardPurchase(),
    send: (content: GiftCardOrder, { headers, pin }) =>
      redeemGiftCard({
        ...content,
        zelkDeviceInformation: pin({ seonFingerprint: fingerprint.current }),
        headers,
      }).unwrap(),
    describe: ({ giftcardAmountDollars }) => `${toCurrencyString(giftcardAmountDollars)} ${brand.name} for ${cost}`,
    async recheck({ brandId, pointsAmount, creditAmountDollars }) {
      const { getGiftCardBrands, getGiftCardCredit } = giftCardsApi.endpoints;
      const [{ brands }, { totalValue = 0 }, { availablePoints }, price] = await Promise.all([
        dispatch(getGiftCardBrands.initiate(undefined, FRESH)).unwrap(),
        dispatch(getGiftCardCredit.initiate(undefined, FRESH)).unwrap(),
        dispatch(loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, FRESH)).unwrap(),
        readPrice(),
      ]);
      const current = brands.find(({ id }) => id === brandId);
      if (!current || current.isSoldOut) return `${brand.name} gift cards just sold out.`;
      if (creditAmountDollars > totalValue) return `You now have ${toCurrencyString(totalValue)} in gift card credit.`;
      if (price !== undefined && price !== pointsAmount) return `This card now costs ${formatPoints(price)} points.`;
      if (pointsAmount > availablePoints) return `You now have ${formatPoints(availablePoints)} points available.`;
      return undefined;
    },
    resends: 1,
  });

  function reportFailure(failure: unknown) {
    const { code: errorCode, message: errorMessage } = format(failure);
    const metadata = { errorCode, errorMessage, brandId: brand.id };
    brandScreenLog.error(ErrorEventName.GiftCardRedemptionError, metadata);
    const hasLeft = showRefusal(
      `We didn’t buy your ${brand.name} gift card`,
      getErrorMessage(failure, 'Please try again.'),
    );
    const title = getErrorMessage(failure, giftCardStrings.CHECKOUT_ERROR);
    setError(title);
    if (!hasLeft) showToast({ title, type: 'negative', animationType: 'BOTTOM' });
    trackEvent(ZelkEventType.ERROR, { code: GiftCardTrackingEvents.GIFT_CARD_CHECKOUT_ERROR, metadata }).catch(
      reportError,
    );
  }

  /** The card is paid for, so nothing from here on may read as a failed purchase. */
  function showCard(cardId: string, metadata: Record<string, unknown>) {
    try {
      brandScreenLog.success(SuccessEventName.GiftCardRedemptionSuccess, metadata);
      trackEvent(ZelkEventType.SUCCESS, {
        code: GiftCardTrackingEvents.GIFT_CARD_REDEMPTION_COMPLETED,
        metadata,
      }).catch(reportError);
    } catch (error) {
      reportError(error);
    }
    showReceipt(`Your ${brand.name} gift card is ready`, () =>
      navigation.replace('OwnedGiftCard', { cardId, isFromCheckout: true, redemptionCost: cost }),
    );
  }

  /** Resolves to whether the card takes this page's place. */
  async function redeem(): Promise<boolean> {
    const { giftcardAmountDollars, pointsAmount, creditAmountDollars } = order;
    const metadata = {
      merchantName: brand.name || brand.id,
      redemptionValue: giftcardAmountDollars,
      pointsRedeemed: pointsAmount,
      currency: getGiftCardCurrency(pointsAmount, creditAmountDollars),
      screenName: sourceScreen,
    };
    try {
      fingerprint.current = await getSeonFingerprint();
    } catch (error) {
      reportFailure(error);
      return false;
    }
    brandScreenLog.click(ClickEventName.RedeemButtonPressed, metadata);
    const result = await submit(order);
    if (result.kind === 'refused') reportFailure(result.error);
    if (result.kind !== 'accepted' || !result.answer) return false;
    showCard(result.answer.cardId, metadata);
    return true;
  }

  async function onRedeem(): Promise<boolean> {
    // The state is only current after the next render.
    if (isRedeeming.current) return false;
    isRedeeming.current = true;
    setIsLoading(true);
    setError(undefined);
    try {
      return await redeem();
    } catch (error) {
      reportError(error);
      showErrorBanner('Something went wrong. Check your gift cards before you try again.');
      return false;
    } finally {
      isRedeeming.current = false;
      setIsLoading(false);
    }
  }

  return {
    onRedeem,
    isLoading,
    /** Begun on a page that the member has left. */
    isBuyingAnother: isSubmitting && !isLoading,
    cost,
    error,
  };
}

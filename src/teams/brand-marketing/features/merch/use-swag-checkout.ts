import type { SwagCheckout } from '@core/features/merch/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useUser } from '@core/features/user/use-user';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { hasSameContent } from '@core/services/submission/content';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { pluralizeUnit } from '@core/services/text/words';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { useRef } from 'react';
import { useStore } from 'react-redux';
import { waitForCheckoutPage } from './checkout-page';
import { merchApi } from './requests';
import { formatPrice, getSwagCheckoutShippingAddress } from './rules';
import { removeBoughtSwagItems, selectSwagCartItems, selectSwagCartPrice } from './state';
import { useCartUpdate } from './use-cart-update';

const SPENT = [
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.LOYALTY_CREDITS,
  ZelkApiSliceTags.ZELK_CASH,
  'SwagOrders',
  'SwagProducts',
];

const COULD_NOT_OPEN = 'We couldn’t open checkout. Check your connection and try again.';

interface CartContent {
  lines: { variantId: string; quantity: number }[];
  /** "$38.00" or "6,910 pts" */
  subtotal: string;
}

function selectCartContent(state: RootState): CartContent {
  const { priceCents, pricePoints } = selectSwagCartPrice(state);
  return {
    lines: selectSwagCartItems(state).map(({ variantId, quantity }) => ({ variantId, quantity })),
    subtotal: formatPrice(priceCents === undefined ? { pricePoints } : { priceCents }),
  };
}

/** Finds out what became of a checkout, also for a notice on another screen. */
export function useCheckoutLookUp(): LookUpOptions<SwagCheckout | undefined> {
  const dispatch = useAppDispatch();
  return {
    name: 'merch-checkout',
    readAnswer: (checkout) => {
      if (checkout?.status === 'CANCELED' || checkout?.status === 'FAILED') return 'refused';
      // The service may add states, and whatever has an order was bought.
      return checkout?.status === 'COMPLETED' || checkout?.order ? 'accepted' : 'unknown';
    },
    async lookUp({ idempotencyKey }) {
      const closing = dispatch(merchApi.endpoints.closeSwagCheckout.initiate(idempotencyKey, { track: false }));
      return (await closing.unwrap()) ?? undefined;
    },
    onAccepted(checkout, found) {
      // A checkout that ends under the member's eyes takes out what it was opened for.
      const bought = found && !found.wasAnnounced ? (checkout?.order?.lineItems ?? []) : [];
      dispatch(removeBoughtSwagItems(bought));
      dispatch(zelkApiSlice.util.invalidateTags(SPENT as never[]));
    },
  };
}

/**
 * Opens the store's checkout page for the cart, and shows the order or what went wrong. However the page ends, the
 * service is asked what became of it, and the page can't sell anything afterwards.
 */
export function useSwagCheckout() {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const store = useStore<RootState>();
  const { fullName } = useUser();
  const { updateCart } = useCartUpdate();
  const lastCheckout = useRef<SwagCheckout>(undefined);
  const lookUp = useCheckoutLookUp();

  /** The member can also go back before the page's screen has loaded. */
  const nextFocus = () =>
    new Promise<void>((resolve) => {
      const stop = navigation.addListener('focus', () => {
        stop();
        resolve();
      });
    });

  const { submit, isSubmitting } = useSubmission<CartContent, SwagCheckout | undefined>({
    ...lookUp,
    describe: ({ lines, subtotal }) => {
      const count = lines.reduce((sum, { quantity }) => sum + quantity, 0);
      const units = pluralizeUnit({ count, singularUnitName: 'item', showCount: true });
      return subtotal ? `${units}, ${subtotal} before shipping and tax` : units;
    },
    async recheck(content) {
      const changes = await updateCart();
      if (changes.length > 0) return changes.join(' ');
      // The open cart brings itself up to date, too, and its quantities can be changed until checkout opens.
      return hasSameContent(selectCartContent(store.getState()), content) ? undefined : 'Your cart is different now.';
    },
    async send({ lines }, { idempotencyKey, markSent }) {
      // Without it, the page asks for the whole address.
      if (!selectResidentUnit(store.getState())) await dispatch(getCurrentUnitAndDetails());
      const shippingAddress = getSwagCheckoutShippingAddress(selectResidentUnit(store.getState()), fullName);
      const request = { checkoutId: idempotencyKey, lines, shippingAddress };
      const opening = dispatch(merchApi.endpoints.openSwagCheckout.initiate(request, { track: false }));
      const checkout = await opening.unwrap().catch((error) => {
        // Without a status this counts as never sent: nothing can be bought before the page is open.
        throw { code: 'CHECKOUT_NOT_OPENED', message: getErrorMessage(error, COULD_NOT_OPEN) };
      });
      const url = resolveServiceUrl(checkout.url);
      if (!navigation.isFocused()) throw { code: 'CHECKOUT_NOT_OPENED', message: COULD_NOT_OPEN };
      // Throws if the phone has slept since the press, so it comes before the page.
      markSent();
      const isGone = Promise.race([waitForCheckoutPage(url), nextFocus()]);
      navigateTo('SwagCheckoutWebView', { url });
      await isGone;
      const closing = dispatch(merchApi.endpoints.closeSwagCheckout.initiate(idempotencyKey, { track: false }));
      lastCheckout.current = await closing.unwrap().then(
        (checkout) => checkout ?? undefined,
        () => undefined,
      );
      return lastCheckout.current;
    },
  });

  /** Takes the checkout page off the stack, and with it the screens that have done their work. */
  function leavePage(next?: { name: string; params?: object }, finished: string[] = []) {
    replaceScreens((name) => name === 'SwagCheckoutWebView' || finished.includes(name), next);
  }

  /** Returns why checkout didn't open. */
  async function checkOut(): Promise<string | undefined> {
    lastCheckout.current = undefined;
    const content = selectCartContent(store.getState());
    const outcome = await submit(content);
    if (outcome.kind === 'accepted') {
      // The cart may hold new things since checkout opened.
      dispatch(removeBoughtSwagItems(content.lines));
      const order = outcome.answer?.order;
      // The receipt must show also if nothing more can be loaded.
      if (order) await dispatch(merchApi.util.upsertQueryData('getSwagOrder', order.id, order));
      // Back leads to the store and not to what was bought.
      leavePage(
        order ? { name: 'SwagCheckoutConfirmation', params: { orderId: order.id } } : { name: 'SwagOrderHistory' },
        ['SwagCart', 'SwagProductDetail'],
      );
      return undefined;
    }
    const ended = lastCheckout.current as SwagCheckout | undefined;
    if (ended?.status === 'FAILED') {
      leavePage({ name: 'SwagCheckoutFailure', params: { message: ended.message } });
      return undefined;
    }
    if (outcome.kind === 'unknown' || ended) leavePage();
    return outcome.kind === 'refused' && !ended ? outcome.error.message : undefined;
  }

  return { checkOut, isCheckingOut: isSubmitting };
}

import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import type { StorefrontOrderRecord, StorefrontOrderRequest } from '@core/features/storefront/types';
import { isZelkCashLeft } from '@core/features/zelk-cash/recheck';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { toCents } from '@core/services/format/money';
import { findByKey } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { useCheckoutSubmission } from '@core/services/submission/use-checkout-submission';
import type { VaultCollector } from '@platform/card-vault/types';
import { refreshCart, useGoPuffCart } from './cart';
import { CART_PURCHASE, getPreviewErrorMessage } from './checkout';
import { ORDERS_PATH, placedOrderSchema, refreshAfterOrder, storefrontApi } from './requests';
import { formatStorefrontPrice, sumDollars } from './rules';
import { orderPlaced } from './state';

const { getCartCheckoutPreview, getStorefrontOrders, placeStorefrontOrder } = storefrontApi.endpoints;
const FRESH = { forceRefetch: true, subscribe: false };

/** While the outcome of an order is unknown. */
export const OPEN_ORDER_TEXTS = {
  noun: 'order',
  advice: 'We’re checking with the store. If you try again, you’ll only be charged once.',
} as const;

/** Finds out what became of an order whose response was lost. */
export function useOrderLookUp(): Required<Omit<LookUpOptions<Partial<StorefrontOrderRecord>>, 'omitsCanceled'>> {
  const dispatch = useAppDispatch();
  return {
    name: 'storefront-order',
    readAnswer: (order) => (order?.status === 'CANCELED' ? 'canceled' : 'accepted'),
    async lookUp(attempt) {
      const { orders } = await dispatch(getStorefrontOrders.initiate(undefined, FRESH)).unwrap();
      const order = findByKey(orders, attempt, ({ idempotencyKey, placedAt }) => ({
        key: idempotencyKey,
        madeAt: placedAt,
      }));
      // It took the cart with it. A checkout that still shows the items would offer to order them again.
      if (order?.status === 'CANCELED') await dispatch(refreshCart()).catch(() => {});
      return order;
    },
    onAccepted(order) {
      dispatch(clearFormDrafts(CART_PURCHASE));
      dispatch(refreshAfterOrder());
      if (order?.id && order.status) {
        // The order's page shows this answer, and what has changed since once it is read again.
        const value = { costInfo: {}, ...order } as StorefrontOrderRecord;
        const entry = { endpointName: 'getStorefrontOrderById', arg: { orderId: order.id }, value } as const;
        dispatch(storefrontApi.util.upsertQueryEntries([entry]));
      }
      // An open checkout keeps its tip and total until the cart is empty.
      return dispatch(refreshCart()).finally(() => dispatch(orderPlaced()));
    },
  };
}

/** Orders the cart once, at the total that the member has seen. */
export function usePlaceOrder(
  collector: VaultCollector | undefined,
  onPlaced: (order?: Partial<StorefrontOrderRecord>) => void,
) {
  const dispatch = useAppDispatch();
  const { items } = useGoPuffCart().cart;

  async function recheckPrice({ cartId, address, tip, total, payment }: StorefrontOrderRequest) {
    try {
      const preview = await dispatch(getCartCheckoutPreview.initiate({ cartId, address }, FRESH)).unwrap();
      const current = sumDollars(preview.costInfo.total, tip);
      if (current === total) return undefined;
      const hasRewards = payment.creditId || payment.points > 0 || payment.zelkCashCentsUsed > 0;
      return `Your total is now ${formatStorefrontPrice(current)}${hasRewards ? ' before credits and rewards' : ''}.`;
    } catch (error) {
      const message = getPreviewErrorMessage(error, items);
      if (message) return message;
      throw error;
    }
  }

  async function recheckCash({ total, payment: { cardId, zelkCashCentsUsed } }: StorefrontOrderRequest) {
    if (!cardId || !(zelkCashCentsUsed > 0)) return undefined;
    const question = { useCase: ZelkCashUseCase.HOME_DELIVERY, amountCents: toCents(total), creditCardId: cardId };
    return (await isZelkCashLeft(dispatch, question, zelkCashCentsUsed))
      ? undefined
      : 'Your Zelk Cash has changed. Check the new total before you order.';
  }

  return useCheckoutSubmission<StorefrontOrderRequest, Partial<StorefrontOrderRecord>>(
    {
      ...useOrderLookUp(),
      describe: ({ total }) => `${formatStorefrontPrice(total)} delivery order`,
      recheck: async (order) => (await recheckPrice(order)) ?? recheckCash(order),
      send(order, attempt) {
        if (order.payment.cvc && collector) {
          const { headers } = attempt;
          const request = {
            path: ORDERS_PATH,
            body: order,
            headers,
            stepUpContext: 'payment',
            schema: placedOrderSchema,
          };
          return submitThroughVault(collector, request);
        }
        return dispatch(placeStorefrontOrder.initiate({ order, headers: attempt.headers }, { track: false })).unwrap();
      },
    },
    (_sent, order) => onPlaced(order),
  );
}

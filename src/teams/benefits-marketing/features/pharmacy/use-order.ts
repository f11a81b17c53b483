import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { pharmacyApi } from '@core/features/pharmacy/requests';
import { coveredItemsOf } from '@core/features/pharmacy/rules';
import type { PharmacyOrder, PharmacyOrderRequest } from '@core/features/pharmacy/types';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatCents } from '@core/services/format/money';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { partnerPharmacyApi, usePlacePharmacyOrderMutation } from './requests';
import { totalOfItems } from './rules';

const CHANGED = 'The price of these items has changed. Please review your order again.';
const FRESH = { forceRefetch: true, subscribe: false };

/** Also at the start of the key of the card that was chosen for an order. */
export const PHARMACY_ORDER = 'pharmacy-order';

/** Finds out what became of an order whose answer was lost: the service keeps orders by the key they came with. */
export function useOrderLookUp(): LookUpOptions<PharmacyOrder> {
  const dispatch = useAppDispatch();
  return {
    name: PHARMACY_ORDER,
    readAnswer: ({ id }) => (id ? 'accepted' : 'unknown'),
    async lookUp({ idempotencyKey }) {
      const { getPharmacyOrder } = partnerPharmacyApi.endpoints;
      const order = await dispatch(getPharmacyOrder.initiate({ orderId: idempotencyKey }, FRESH)).unwrap();
      return order ?? undefined;
    },
    onAccepted(order) {
      dispatch(clearFormDrafts(PHARMACY_ORDER));
      // A look-up before the order arrived has cached that there is none, and the receipt reads the same entry.
      const { upsertQueryData, invalidateTags } = partnerPharmacyApi.util;
      if (order) void dispatch(upsertQueryData('getPharmacyOrder', { orderId: order.id }, order));
      dispatch(invalidateTags(['PharmacyTransactions', ...REWARD_BALANCE_TAGS]));
    },
  };
}

export function useOrderSubmission() {
  const dispatch = useAppDispatch();
  const [placeOrder] = usePlacePharmacyOrderMutation();
  return useSubmission<PharmacyOrderRequest, PharmacyOrder>({
    ...useOrderLookUp(),
    send: (order, { idempotencyKey: requestId }) => placeOrder({ ...order, requestId }).unwrap(),
    describe: ({ totalCents }) => `Pharmacy order for ${formatCents(totalCents)}`,
    resends: 1,
    async recheck({ transactionId, itemIds, totalCents }) {
      const { getPharmacyTransactionById } = pharmacyApi.endpoints;
      const purchase = await dispatch(getPharmacyTransactionById.initiate({ transactionId }, FRESH)).unwrap();
      const items = coveredItemsOf(purchase).filter(({ id }) => itemIds.includes(id));
      return totalOfItems(items) === totalCents ? undefined : CHANGED;
    },
  });
}

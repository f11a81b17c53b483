import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useCheckoutLookUp } from '../use-swag-checkout';

/** Says what became of an order whose outcome got lost, also after a restart. */
export const OrderNotice = () => (
  <OpenAttemptNotice
    submission={useCheckoutLookUp()}
    noun="order"
    advice="Check your order history before you order the same things again."
  />
);

import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { setPayWithPoints, setPayWithPointsAmount, setPayWithPointsCashValue } from '@core/features/pay-rent/state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { PayWithPointsStrategy } from '@core/features/virtual-account/requests';
import { asDollars, asPoints } from '@core/services/format/money';
import { showToast } from '@kit/toasts/show-toast';
import { useSelector } from 'react-redux';
import { useUpdateVirtualAccountRTKQ } from '../housing-checkout/engine/use-update-virtual-account';

/** Where a choice of points counts: for one payment, for the virtual account, or for each autopayment. */
export type PointsContext = 'oneTimePayment' | 'vAccount' | 'autopay';

export interface PointsChoice {
  strategy?: PayWithPointsStrategy;
  points: number;
  /** In dollars. */
  cashValue: number;
}

interface AutopayPoints {
  payWithPointsStrategy: PayWithPointsStrategy;
  pointAmount?: number;
}

interface Options<Autopay> {
  context: PointsContext;
  /** The member's autopay as it stands, and how it is saved. */
  autopay?: { config: Autopay; save: (config: Autopay & AutopayPoints) => unknown };
}

const amountOf = ({ strategy, points }: PointsChoice) => (strategy === 'FIXED_AMOUNT' ? points : undefined);

/** Saves and switches the points of a payment, an account or the autopay. */
export function usePointsSettings<Autopay extends object>({ context, autopay }: Options<Autopay>) {
  const dispatch = useAppDispatch();
  const { updateVaccount } = useUpdateVirtualAccountRTKQ();
  const { payWithPoints } = useSelector(selectOneTimePaymentForm);

  async function changeAccount(settings: AutopayPoints) {
    try {
      await updateVaccount(settings);
    } catch {
      showToast({
        title: 'Failed to update your points settings. Please try again.',
        type: 'negative',
        animationType: 'TOP',
      });
    }
  }

  return {
    async save(choice: PointsChoice) {
      const { strategy, points, cashValue } = choice;
      if (context === 'oneTimePayment') {
        dispatch(setPayWithPointsAmount(asPoints(points)));
        dispatch(setPayWithPointsCashValue(asDollars(points > 0 ? cashValue : 0)));
        return;
      }
      if (!strategy) return;
      const settings = { payWithPointsStrategy: strategy, pointAmount: amountOf(choice) };
      if (context === 'vAccount') await changeAccount(settings);
      else await autopay?.save({ ...autopay.config, ...settings });
    },

    /** Off for an account and the autopay; the other way round for a single payment. */
    async toggle() {
      if (context === 'oneTimePayment') {
        dispatch(setPayWithPoints(!payWithPoints));
        return;
      }
      const settings = { payWithPointsStrategy: 'DISABLED' as const };
      if (context === 'vAccount') await changeAccount(settings);
      else await autopay?.save({ ...autopay.config, ...settings });
    },
  };
}

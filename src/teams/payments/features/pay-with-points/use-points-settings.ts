import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { setPayWithPoints, setPayWithPointsAmount, setPayWithPointsCashValue } from '@core/features/pay-rent/state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { PayWithPointsStrategy } from '@core/features/virtual-account/requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { asDollars, asPoints } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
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

export interface PointsSaveResult {
  isSaved: boolean;
  /** Why not. */
  message?: string;
}

interface AutopayPoints {
  payWithPointsStrategy: PayWithPointsStrategy;
  pointAmount?: number;
}

/**
 * "1,000 points each month", or whether points are used at all. They aren't set aside, so it also says when the member
 * has spent them elsewhere.
 */
export function describePoints(
  { payWithPointsStrategy: strategy, pointAmount }: Partial<AutopayPoints>,
  when: string,
  availablePoints = Number.POSITIVE_INFINITY,
): string {
  if (!strategy || strategy === 'DISABLED' || pointAmount === 0) return 'Off';
  if (strategy !== 'FIXED_AMOUNT' || !pointAmount) return 'On';
  const setting = `${formatNumber(pointAmount)} points ${when}`;
  return pointAmount > availablePoints ? `${setting}. You have ${formatNumber(availablePoints)} now.` : setting;
}

interface Options<Autopay> {
  context: PointsContext;
  /** The member's autopay as it stands, and how it is saved. */
  autopay?: { config: Autopay; save: (config: Autopay & AutopayPoints) => Promise<PointsSaveResult> };
}

const amountOf = ({ strategy, points }: PointsChoice) => (strategy === 'FIXED_AMOUNT' ? points : undefined);

/** Saves and switches the points of a payment, an account or the autopay. */
export function usePointsSettings<Autopay extends object>({ context, autopay }: Options<Autopay>) {
  const dispatch = useAppDispatch();
  const { updateVaccount } = useUpdateVirtualAccountRTKQ();
  const { payWithPoints } = useSelector(selectOneTimePaymentForm);

  async function changeAccount(settings: AutopayPoints): Promise<PointsSaveResult> {
    try {
      await updateVaccount(settings);
      return { isSaved: true };
    } catch (error) {
      const message = getErrorMessage(error, 'Failed to update your points settings. Please try again.');
      showToast({ title: message, type: 'negative', animationType: 'TOP' });
      return { isSaved: false, message };
    }
  }

  const saveSettings = async (settings: AutopayPoints): Promise<PointsSaveResult> => {
    if (context === 'vAccount') return changeAccount(settings);
    return autopay ? autopay.save({ ...autopay.config, ...settings }) : { isSaved: false };
  };

  return {
    async save(choice: PointsChoice): Promise<PointsSaveResult> {
      const { strategy, points, cashValue } = choice;
      if (context === 'oneTimePayment') {
        dispatch(setPayWithPointsAmount(asPoints(points)));
        dispatch(setPayWithPointsCashValue(asDollars(points > 0 ? cashValue : 0)));
        return { isSaved: true };
      }
      if (!strategy) return { isSaved: false };
      return saveSettings({ payWithPointsStrategy: strategy, pointAmount: amountOf(choice) });
    },

    /** Off for an account and the autopay; the other way round for a single payment. */
    async toggle() {
      if (context === 'oneTimePayment') {
        dispatch(setPayWithPoints(!payWithPoints));
        return;
      }
      await saveSettings({ payWithPointsStrategy: 'DISABLED' });
    },
  };
}

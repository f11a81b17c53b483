import { disableAutopaymentById, findAutopaymentsByUser } from '@core/features/autopay/requests';
import { isAutopaySetUp, selectCurrentAutopay } from '@core/features/autopay/selectors';
import { loadAutopay } from '@core/features/autopay/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { navigate } from '@core/services/navigation/navigation-ref';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { showToast } from '@kit/toasts/show-toast';
import { useSelector } from 'react-redux';

export default function useAutopay() {
  const dispatch = useAppDispatch();
  const autopayConfig = useSelector(selectCurrentAutopay);
  const getAutopayConfiguration = () => dispatch(loadAutopay());

  /**
   * Resolves to what failed, if the autopay is still on. A lost response is checked against the list: a member must not
   * count on an autopay that is in fact off.
   */
  async function disable(id: string): Promise<Partial<ZelkErrorDetails> | undefined> {
    const result = await dispatch(disableAutopaymentById(id));
    if (disableAutopaymentById.fulfilled.match(result)) return undefined;
    const failure: Partial<ZelkErrorDetails> = result.payload ?? {};
    // One that isn't there any more may have been turned off on another device.
    if (failure.status !== 404 && isPlainRefusal(failure.status, failure.code)) return failure;
    const list = await dispatch(findAutopaymentsByUser());
    if (!findAutopaymentsByUser.fulfilled.match(list)) return failure;
    return list.payload.some((config) => config.id === id && config.status !== 'INACTIVE') ? failure : undefined;
  }

  return {
    /** Absent until it has loaded. */
    autopayConfig,
    autopayActive: autopayConfig?.status === 'ACTIVE',
    getAutopayConfiguration,

    /** Resolves to null if the autopay couldn't be turned off. */
    async turnOffAutopayById(id: string) {
      const failure = await disable(id);
      if (failure) {
        // It may be off all the same. If this fails too, the page asks again once the connection is back.
        void getAutopayConfiguration();
        const title = getErrorMessage(failure, 'Something went wrong while deleting your Autopay. Please try again');
        showToast({ title, type: 'warning', animationType: 'TOP', duration: 5000 });
        return null;
      }
      showToast({ title: 'Successfully turned off autopay', type: 'positive', animationType: 'TOP', duration: 3000 });
      return getAutopayConfiguration();
    },

    navigateToAutopay(showList = false) {
      if (showList) return navigate('AutopayList');
      // While it is unknown, the settings load it or say why they can't.
      navigate(autopayConfig && !isAutopaySetUp(autopayConfig) ? 'AutopaySetup' : 'AutopaySettings');
    },
  };
}

/**
 * Loads the autopay for a page that shows it, whenever `key` changes and when the member comes back: a form over the page
 * may have saved a change without hearing of it.
 */
export function useLoadAutopay(key: unknown) {
  const dispatch = useAppDispatch();
  useRefetchOnReturn(useLoad(key, () => dispatch(loadAutopay())));
}

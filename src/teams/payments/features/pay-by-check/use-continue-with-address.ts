import { validateCheckAddress } from '@app/teams/residential-properties/features/landlord/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/use-core-toast';
import { isExpressMail } from './check-details';

const NO_PO_BOXES =
  'FedEx does not deliver to PO boxes. Please select a different shipping method or provide a non-PO box address.';

// TODO(bill-pay): use it for the continue button of the check's mailing step.
/** Goes on to the payment summary, unless the check can't reach the address by the chosen mail type. */
export function useContinueWithAddress() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();

  const findProblem = (mailing: Parameters<typeof validateCheckAddress>[0]) =>
    dispatch(validateCheckAddress(mailing))
      .unwrap()
      .then(
        (isDeliverable) => (isDeliverable ? undefined : NO_PO_BOXES),
        (error) => getErrorMessage(error, 'Could not validate address'),
      );

  return async (mailing: Parameters<typeof validateCheckAddress>[0]) => {
    const problem = isExpressMail(mailing.checkMailType) ? await findProblem(mailing) : undefined;
    if (problem) showToast({ type: 'negative', title: problem });
    else navigateTo('PaymentSummary');
  };
}

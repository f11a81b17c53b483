import { validateCheckAddress } from '@app/shared/payee/requests';
import { isExpressMail } from '@core/features/bill-pay/check-details';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showToast } from '@kit/toasts/show-toast';

const NO_PO_BOXES =
  'FedEx does not deliver to PO boxes. Please select a different shipping method or provide a non-PO box address.';

type Mailing = Parameters<typeof validateCheckAddress>[0];

/** Resolves to whether the check can reach the address by that mail type, and tells the member if it can't. */
export function useValidateFedexMailAddress() {
  const dispatch = useAppDispatch();

  const findProblem = (mailing: Mailing) =>
    dispatch(validateCheckAddress(mailing))
      .unwrap()
      .then(
        (isDeliverable) => (isDeliverable ? undefined : NO_PO_BOXES),
        (error) => getErrorMessage(error, 'Could not validate address'),
      );

  return async (recipient: Mailing['recipient'], checkMailType?: string) => {
    const problem = isExpressMail(checkMailType) ? await findProblem({ recipient, checkMailType }) : undefined;
    if (problem) showToast({ type: 'negative', title: problem });
    return !problem;
  };
}

/** Leaves the check's mailing step, unless the check can't reach the address. */
export function useContinueWithAddress() {
  const validate = useValidateFedexMailAddress();
  return async ({ recipient, checkMailType }: Mailing, goOn: () => void) => {
    if (await validate(recipient, checkMailType)) goOn();
  };
}

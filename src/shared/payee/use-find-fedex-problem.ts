import { isExpressMail } from '@core/features/bill-pay/check-details';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { validateCheckAddress } from './requests';

const NO_PO_BOXES =
  'FedEx does not deliver to PO boxes. Please select a different shipping method or provide a non-PO box address.';

export type Mailing = Parameters<typeof validateCheckAddress>[0];

/** Resolves to why the check can't reach the address by that mail type. */
export function useFindFedexProblem() {
  const dispatch = useAppDispatch();

  const findProblem = (mailing: Mailing) =>
    dispatch(validateCheckAddress(mailing))
      .unwrap()
      .then(
        (isDeliverable) => (isDeliverable ? undefined : NO_PO_BOXES),
        (error) => getErrorMessage(error, 'Could not validate address'),
      );

  return async (recipient: Mailing['recipient'], checkMailType?: string): Promise<string | undefined> =>
    isExpressMail(checkMailType) ? findProblem({ recipient, checkMailType }) : undefined;
}

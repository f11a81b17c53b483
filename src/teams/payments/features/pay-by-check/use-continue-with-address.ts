import { type Mailing, useValidateFedexMailAddress } from '@app/shared/payee/use-validate-fedex-mail-address';

/** Leaves the check's mailing step, unless the check can't reach the address. */
export function useContinueWithAddress() {
  const validate = useValidateFedexMailAddress();
  return async ({ recipient, checkMailType }: Mailing, goOn: () => void) => {
    if (await validate(recipient, checkMailType)) goOn();
  };
}

import { type Mailing, useFindFedexProblem } from '@app/shared/payee/use-find-fedex-problem';
import { showToast } from '@kit/toasts/show-toast';

/** Leaves the check's mailing step, or resolves to why the check can't reach the address. */
export function useContinueWithAddress() {
  const findFedexProblem = useFindFedexProblem();
  return async ({ recipient, checkMailType }: Mailing, goOn: () => void) => {
    const message = await findFedexProblem(recipient, checkMailType);
    if (!message) {
      goOn();
      return undefined;
    }
    showToast({ type: 'negative', title: message });
    return { message };
  };
}

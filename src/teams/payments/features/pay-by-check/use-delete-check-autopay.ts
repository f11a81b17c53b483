import useAutopay from '@app/shared/home/use-autopay';
import { useTask } from '@app/shared/tasks/use-task';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { showErrorBanner } from '@kit/toasts/banners';

export function useDeleteCheckAutopay() {
  const { autopayConfig, turnOffAutopayById } = useAutopay();
  const goBack = useLateGoBack();
  const { isRunning: isDeleting, run } = useTask('Unable to delete autopay. Please try again.');

  async function deleteAutopay() {
    if (!autopayConfig?.id) return showErrorBanner('Unable to delete autopay. Please try again.');
    const result = await turnOffAutopayById(autopayConfig.id);
    // A failure has already been shown, and the member stays.
    if (result !== null) goBack();
  }

  return { deleteAutopay: () => run(deleteAutopay), isDeleting };
}

import useAutopay from '@app/shared/home/use-autopay';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';

export function useDeleteCheckAutopay() {
  const { autopayConfig, turnOffAutopayById } = useAutopay();
  const goBack = useNavigationGoBack();
  const [isDeleting, setDeleting] = useState(false);

  async function deleteAutopay() {
    if (!autopayConfig?.id) return showErrorBanner('Unable to delete autopay. Please try again.');
    setDeleting(true);
    const result = await turnOffAutopayById(autopayConfig.id);
    setDeleting(false);
    // A failure has already been shown, and the member stays.
    if (result !== null) goBack();
  }

  return { deleteAutopay, isDeleting };
}

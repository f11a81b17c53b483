import { useUpdateChecklistItemMutation } from './requests';
import { buildBookingSubmitPayload, buildFormSubmitPayload } from './rules';

export function useChecklistItemSubmit() {
  const [update, { isLoading, error }] = useUpdateChecklistItemMutation();
  return {
    submitExperienceBookingItem: (...args: Parameters<typeof buildBookingSubmitPayload>) =>
      update(buildBookingSubmitPayload(...args)).unwrap(),
    submitFormItem: (...args: Parameters<typeof buildFormSubmitPayload>) =>
      update(buildFormSubmitPayload(...args)).unwrap(),
    isLoading,
    error,
  };
}

import type { ItemKey } from '@core/features/move-in-checklist/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import { useCancelBooking } from '../amenities/submissions';
import { useChecklistItemSubmit } from './use-checklist-item-submit';

const CANCEL_FAILED = 'Unable to cancel your current booking. Please try again.';

/** Records a reservation on its task. The one it replaces is canceled last, so the resident is never left without one. */
export function useFinishBookingTask(task?: ItemKey, replacesBookingId?: string) {
  const { submitExperienceBookingItem, isLoading } = useChecklistItemSubmit();
  const cancellation = useCancelBooking(replacesBookingId ?? '');
  const { navigation } = useZelkNavigation();
  const [error, setError] = useState<string>();

  /** A resident who has pressed "Done" meanwhile doesn't see the receipt anymore. */
  function fail(text: string) {
    setError(text);
    if (!navigation.isFocused()) showErrorBanner(text);
  }

  async function finish(bookingId: string) {
    if (!task) return;
    setError(undefined);
    const isRecorded = await submitExperienceBookingItem(task.leaseId, task.checklistId, task.itemId, bookingId).then(
      () => true,
      () => false,
    );
    if (!isRecorded) return fail('You’re booked, but we couldn’t update your checklist.');
    if (!replacesBookingId) return;
    const outcome = await cancellation.submit('Rescheduled from move-in checklist');
    if (outcome.kind === 'refused') fail(getErrorMessage(outcome.error, CANCEL_FAILED));
    if (outcome.kind === 'unknown') fail('Your earlier reservation may not have been canceled.');
  }

  return { finish, error, isLoading: isLoading || cancellation.isSubmitting };
}

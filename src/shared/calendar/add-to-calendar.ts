import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';

export type EventToAdd = Parameters<typeof addEventToCalendar>[0];

/** Puts an event into the member's own calendar, and tells them how it went. */
export const addToCalendar = (event: EventToAdd): Promise<void> =>
  addEventToCalendar(event).then(
    () => showToast({ title: 'Added to your calendar', type: 'positive' }),
    () => showErrorBanner('We couldn’t add this to your calendar', 'Check that calendar access is on.'),
  );

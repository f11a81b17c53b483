import { isLocalServiceUrl } from '@core/services/config/origins';
import { openLink } from '@core/services/links/open-link';
import { showToast } from '@kit/toasts/show-toast';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { openSystemLink } from '@platform/links';

/**
 * Hands a reservation partner's link to the system, which opens the partner's app or a browser. A link that can't be
 * opened only costs a toast. `encode` is for links that may hold spaces.
 */
export async function openUrl(url: string, errorMessage: string, encode = false): Promise<void> {
  try {
    const link = encode ? encodeURI(url) : url;
    // The system would hand a page of our own origin back to the app.
    if (isLocalServiceUrl(link)) await openLink(resolveServiceUrl(link));
    else await openSystemLink(link);
  } catch (failure) {
    console.warn('Failed to open a booking link:', failure);
    showToast({ title: errorMessage, duration: 2000 });
  }
}

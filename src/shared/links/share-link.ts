import { showToast } from '@kit/toasts/show-toast';
import { type SharedText, shareText } from '@platform/share';

/** Lets the member send a text with a link. Where the device has no share sheet, the text is copied. */
export async function shareLink(shared: Pick<SharedText, 'title' | 'text'>) {
  try {
    if ((await shareText(shared)) === 'copied') showToast({ title: 'Link copied', type: 'positive' });
  } catch {
    showToast({ title: 'We couldn’t share the link', type: 'negative' });
  }
}

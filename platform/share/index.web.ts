import { copyText } from '../clipboard';
import type { ShareText } from './types';

export type { SharedText } from './types';

function download(text: string, fileName: string) {
  const address = URL.createObjectURL(new Blob([text], { type: 'text/plain' }));
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  link.click();
  // The browser reads the file after the click has been handled.
  setTimeout(() => URL.revokeObjectURL(address), 10_000);
}

/** Phones' browsers have a share sheet; others save or copy the text. */
export const shareText: ShareText = async ({ title, text, fileName }) => {
  if (!navigator.share) {
    if (fileName) {
      download(text, fileName);
      return undefined;
    }
    await copyText(text);
    return 'copied';
  }
  try {
    await navigator.share({ title, text });
  } catch (error) {
    // Closed by the member, or open already after a double press.
    if (!['AbortError', 'InvalidStateError'].includes((error as Error).name)) throw error;
  }
  return undefined;
};

import type { SharedText, ShareText } from './types';

function download({ text, fileName }: SharedText) {
  const address = URL.createObjectURL(new Blob([text], { type: 'text/plain' }));
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  link.click();
  // The browser reads the file after the click has been handled.
  setTimeout(() => URL.revokeObjectURL(address), 10_000);
}

/** Phones' browsers have a share sheet; others save the text as a file. */
export const shareText: ShareText = async (shared) => {
  const { title, text } = shared;
  if (!navigator.share) {
    download(shared);
    return;
  }
  try {
    await navigator.share({ title, text });
  } catch (error) {
    if ((error as Error).name !== 'AbortError') throw error;
  }
};

import type { ShareFile } from './types';

/** Phones' browsers open their share sheet; a desktop's saves the file. */
export const shareFile: ShareFile = async ({ uri, name, type }, title) => {
  const files = [new File([await (await fetch(uri)).blob()], name, { type })];
  if (matchMedia('(pointer: coarse)').matches && navigator.canShare?.({ files })) {
    try {
      return await navigator.share({ title, files });
    } catch (error) {
      // Any other refusal, such as a press that is too long ago, leaves saving.
      if ((error as Error).name === 'AbortError') return;
    }
  }
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
};

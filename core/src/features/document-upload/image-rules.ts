import type { LocalFile } from '@platform/file-picker/types';

export const ACCEPTED_IMAGE_EXTENSIONS = ['jpeg', 'jpg', 'png', 'webp', 'heic'];
export const MAX_IMAGE_BYTES = 25 * 1024 * 1024;

export const contentTypeOfExtension = (extension: string) => `image/${extension === 'jpg' ? 'jpeg' : extension}`;

export type ImageCheck = { file: LocalFile; error?: undefined } | { file?: undefined; error: string };

/** The picked image, typed by its extension and ready for `uploadDocument`, or what to tell the member. */
export function checkUploadImage(file: LocalFile): ImageCheck {
  const extension = /\.(\w+)$/.exec(file.name)?.[1]?.toLowerCase() ?? '';
  if (!ACCEPTED_IMAGE_EXTENSIONS.includes(extension)) return { error: 'Choose a JPG, PNG, WebP, or HEIC photo.' };
  if (file.size === 0) return { error: 'This photo is empty. Choose another one.' };
  if (file.size > MAX_IMAGE_BYTES) return { error: 'Choose a photo that’s 25 MB or smaller.' };
  return { file: { ...file, type: contentTypeOfExtension(extension) } };
}

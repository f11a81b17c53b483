import { MAX_IMAGE_BYTES } from '@core/features/document-upload/image-rules';
import type { PhotoOptions } from '@platform/file-picker/types';

/** The photos that the activity-feeds service takes. */
export const PHOTO_OPTIONS = {
  types: ['image/jpeg', 'image/png', 'image/webp', 'image/gif'],
  maxBytes: MAX_IMAGE_BYTES,
  quality: 0.8,
} satisfies PhotoOptions;

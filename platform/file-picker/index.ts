import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';
import {
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
} from 'expo-image-picker';
import { showSystemView } from '../window-overlay/system-views';
import { removePhotoLocation } from './photo-location';
import { applyPickRules, typeFromName } from './rules';
import type { FormPart, LocalFile, PhotoOptions, PickOptions, PickResult } from './types';

const JPEG = 'image/jpeg';
const isJpeg = ([first, second]: Uint8Array) => first === 0xff && second === 0xd8;

/** The pickers hand out copies, so what is taken out of a photo here stays in the member's own. */
async function receive(uri: string, givenName?: string | null, givenType?: string | null): Promise<LocalFile> {
  const file = new File(uri);
  let name = givenName || file.name;
  let type = givenType || typeFromName(file.name);
  if (type.startsWith('image/')) {
    const bytes = await file.bytes();
    // Android compresses a photo to a JPEG, but still calls it what it was, such as a HEIC that a form may refuse.
    if (isJpeg(bytes) && type !== JPEG) {
      name = name.replace(/(\.\w+)?$/, '.jpg');
      type = JPEG;
    }
    removePhotoLocation(bytes);
    await file.write(bytes);
  }
  // Measured here: the size that the picker reports can be the one before compression.
  return { uri, name, type, size: file.size };
}

async function toResult(result: ImagePickerResult | undefined, options: PhotoOptions): Promise<PickResult> {
  if (!result?.assets) return { status: 'cancelled' };
  const files = await Promise.all(result.assets.map(({ uri, fileName, mimeType }) => receive(uri, fileName, mimeType)));
  return applyPickRules(files, { ...options, types: options.types ?? ['image/*'] });
}

/** The system's photo picker needs no permission. */
export async function pickPhotos(options: PhotoOptions = {}): Promise<PickResult> {
  // Android turns a HEIC photo into JPEG only when it compresses it.
  const { limit = 1, quality = 0.9 } = options;
  const result = await showSystemView(() =>
    launchImageLibraryAsync({
      mediaTypes: ['images'],
      allowsMultipleSelection: limit > 1,
      selectionLimit: limit,
      quality,
      // Turns an iPhone's HEIC photos into JPEG.
      preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
    }),
  );
  return toResult(result, options);
}

export async function takePhoto(options: Omit<PhotoOptions, 'limit'> = {}): Promise<PickResult> {
  const { granted, canAskAgain } = await requestCameraPermissionsAsync();
  if (!granted) return { status: 'denied', canAskAgain };
  const { quality } = options;
  const result = await showSystemView(() => launchCameraAsync({ mediaTypes: ['images'], quality }));
  return toResult(result, options);
}

export async function pickDocuments(options: PickOptions = {}): Promise<PickResult> {
  const { limit = 1, types } = options;
  const result = await showSystemView(() =>
    getDocumentAsync({ type: types, multiple: limit > 1, copyToCacheDirectory: true }),
  );
  if (!result?.assets) return { status: 'cancelled' };
  const files = await Promise.all(result.assets.map(({ uri, name, mimeType }) => receive(uri, name, mimeType)));
  return applyPickRules(files, options);
}

export const readBytes = ({ uri }: Pick<LocalFile, 'uri'>): Promise<Uint8Array<ArrayBuffer>> => new File(uri).bytes();

export const toFormPart = async ({ uri, name, type }: LocalFile): Promise<FormPart> => ({ uri, name, type });

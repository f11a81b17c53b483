import { showAlert } from '@platform/alert';
import { cameraPermission } from '@platform/camera-permission';
import { readBytes } from '@platform/file-picker';
import type { LocalFile } from '@platform/file-picker/types';
import type { PickedAsset, PickerResult } from '../provider/host-contexts';
import { resolveConciergeMimeFromFilename } from '../utilities/files';

const SOURCES = {
  camera: {
    failure: 'Failed to open camera',
    refused: 'Permission to use the camera is required to take a photo.',
    blockedTitle: 'Camera Access Required',
    blocked: 'Please enable camera access in your device settings to take a photo.',
    namePrefix: 'photo',
    limit: 1,
  },
  library: {
    failure: 'Failed to open image picker',
    refused: 'Permission to access the media library is required.',
    blockedTitle: 'Photo Library Access Required',
    blocked: 'Please enable photo library access in your device settings to select photos.',
    namePrefix: 'image',
    limit: undefined,
  },
};

export type PhotoSource = keyof typeof SOURCES;

const OK = [{ text: 'OK' }];

/** The file kit reads Android's `content://` entries in place, so they need no copy. */
export const readFile = (uri: string) => readBytes({ uri: uri.startsWith('/') ? `file://${uri}` : uri });

export const getFileSizeFromUri = async (uri: string) => (await readFile(uri)).byteLength;

async function toFile({ uri, fileName, mimeType, fileSize }: PickedAsset, namePrefix: string): Promise<LocalFile> {
  const name = fileName || uri.split(/[?#]/)[0]?.split('/').at(-1) || `${namePrefix}-${Date.now()}.jpg`;
  const type = mimeType || resolveConciergeMimeFromFilename(name) || '';
  return { uri, name, type, size: fileSize ?? (await getFileSizeFromUri(uri)) };
}

/** Tells the member about a refusal or a failure, and then resolves to no files. */
export async function pickPhotosFrom(
  source: PhotoSource,
  openPicker: () => Promise<PickerResult>,
): Promise<LocalFile[]> {
  const { failure, refused, blockedTitle, blocked, namePrefix, limit } = SOURCES[source];
  try {
    const result = await openPicker();
    if (result.kind === 'assets')
      return await Promise.all(result.assets.slice(0, limit).map((asset) => toFile(asset, namePrefix)));
    if (result.kind === 'cancelled') return [];
    if (result.canAskAgain) showAlert('Permission required', refused, OK);
    else {
      showAlert(blockedTitle, blocked, [
        { text: 'Cancel', isCancel: true },
        { text: 'Open Settings', onPress: () => void cameraPermission.openSettings() },
      ]);
    }
  } catch (error) {
    showAlert('Error', (error as Error | undefined)?.message || failure, OK);
  }
  return [];
}

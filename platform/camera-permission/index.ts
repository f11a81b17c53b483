import { Linking, Platform } from 'react-native';
import type { CameraPermission, CameraPermissionService } from './types';

const kit = () => import('expo-camera');

interface SystemAnswer {
  granted: boolean;
  canAskAgain: boolean;
}

function read({ granted, canAskAgain }: SystemAnswer): CameraPermission {
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
}

/**
 * Android tells only at a request whether it would still ask. Until the next one, the library repeats what the last one
 * found, also after the member has chosen "Ask every time" in the settings.
 */
const hidesWhetherItAsks = Platform.OS === 'android';

export const cameraPermission: CameraPermissionService = {
  async check() {
    const known = read(await (await kit()).Camera.getCameraPermissionsAsync());
    return known === 'blocked' && hidesWhetherItAsks ? 'denied' : known;
  },
  request: async () => read(await (await kit()).Camera.requestCameraPermissionsAsync()),
  openSettings: () => Linking.openSettings(),
};

import { Linking } from 'react-native';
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

export const cameraPermission: CameraPermissionService = {
  check: async () => read(await (await kit()).Camera.getCameraPermissionsAsync()),
  request: async () => read(await (await kit()).Camera.requestCameraPermissionsAsync()),
  openSettings: () => Linking.openSettings(),
};

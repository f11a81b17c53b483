import { askPartner } from '@platform/partner-sheet';
import type { CameraPermission, CameraPermissionService } from './types';

/** As a phone does, it asks once and keeps the answer. */
let known: CameraPermission = 'denied';

/** The card scanner is simulated in browsers, and so is the permission prompt. */
export const cameraPermission: CameraPermissionService = {
  check: async () => known,
  async request() {
    const choice = await askPartner({
      partner: 'Your phone',
      icon: 'camera-regular',
      title: 'Allow Zelk to use your camera?',
      message: 'Zelk uses the camera to scan cards and to take photos you choose to send.',
      choices: { granted: 'Allow', blocked: 'Don’t allow' },
      simulate: { limited: 'Allowed only once', denied: 'Prompt is dismissed', unavailable: 'Phone has no camera' },
      cancelLabel: null,
    });
    known = choice ?? 'denied';
    return known;
  },
  openSettings: async () => {
    known = 'denied';
  },
};

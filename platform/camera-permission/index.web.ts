import { askPartner } from '@platform/partner-sheet';
import type { CameraPermission, CameraPermissionService } from './types';

/** As a phone does, it asks once and keeps the answer. */
let known: CameraPermission = 'denied';

/** The scanner that wants the camera is played in browsers, and so is the phone's question. */
export const cameraPermission: CameraPermissionService = {
  check: async () => known,
  async request() {
    const choice = await askPartner<CameraPermission>({
      partner: 'Phone',
      question: 'Zelk would like to use the camera.',
      choices: {
        granted: 'Allow',
        limited: 'Allow once',
        denied: 'Not now',
        blocked: 'Don’t allow',
        unavailable: 'The phone has no camera',
      },
    });
    known = choice ?? 'denied';
    return known;
  },
  openSettings: async () => {
    known = 'denied';
  },
};

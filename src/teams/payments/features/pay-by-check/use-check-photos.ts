import { useTask } from '@app/shared/tasks/use-task';
import { fetchCheckIqaData } from '@core/features/payment/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { cameraPermission } from '@platform/camera-permission';
import { type CheckSide, captureCheck } from '@platform/check-capture';
import type { LocalFile } from '@platform/file-picker/types';
import { uploadToSignedUrl } from '@platform/upload';
import { useEffect, useEffectEvent, useState } from 'react';
import { getCheckUploadUrl } from './requests';

/** The photos of a check whose amount the member goes back to correct. */
export const CHECK_PHOTOS = 'check-photos';

export type TakenPhotos = Partial<Record<CheckSide, LocalFile>>;

export interface CheckPhoto {
  file?: LocalFile;
  isChecking?: boolean;
  /** Why the photo has to be taken again. */
  warning?: string;
}

const describeIssue = (side: CheckSide, code: string) =>
  code === 'BLURRY'
    ? `The ${side} of your check is blurry. Hold your phone steady and take the photo again.`
    : `We couldn’t read the ${side} of your check. Lay it flat in good light and take the photo again.`;

const SCAN_IS_OVER = 'Your scan has timed out. Go back and start it again.';

/** No other photo helps once the service has closed the scan, as when it was left open for too long. */
export const describeScanError = (error: unknown, fallback: string) =>
  getErrorMessage(error, isNotFound(error) ? SCAN_IS_OVER : fallback);

async function hasCameraPermission(): Promise<boolean> {
  const known = await cameraPermission.check();
  const permission = known === 'denied' ? await cameraPermission.request() : known;
  return permission === 'granted' || permission === 'limited';
}

interface Options {
  sessionToken: string;
  amount: string;
  /** In an earlier scan of this check, which this one has to be sent again. */
  taken?: TakenPhotos;
  onPermissionMissing: () => void;
}

/** Takes, uploads and checks the two photos. A bad photo leaves the other side as it is. */
export function useCheckPhotos({ sessionToken, amount, taken = {}, onPermissionMissing }: Options) {
  const dispatch = useAppDispatch();
  const camera = useTask('We couldn’t open the camera. Please try again.');
  const [photos, setPhotos] = useState<Record<CheckSide, CheckPhoto>>({ front: {}, back: {} });
  const update = (side: CheckSide, photo: CheckPhoto) => setPhotos((known) => ({ ...known, [side]: photo }));

  async function findWarning(side: CheckSide, file: LocalFile) {
    const { signedUrl } = await dispatch(getCheckUploadUrl({ sessionToken, side })).unwrap();
    await uploadToSignedUrl(signedUrl, file);
    const { status, issues } = await fetchCheckIqaData(sessionToken);
    if (status === 200) return undefined;
    const issue = issues ? issues.find((found) => found.side === side) : { code: 'UNREADABLE' };
    return issue && describeIssue(side, issue.code);
  }

  async function check(side: CheckSide, file: LocalFile) {
    update(side, { file, isChecking: true });
    const warning = await findWarning(side, file).catch((error: unknown) =>
      describeScanError(
        error,
        `We couldn’t upload the ${side} of your check. Check your connection and take the photo again.`,
      ),
    );
    update(side, { file, warning });
  }

  const sendTaken = useEffectEvent(() => {
    if (taken.front) void check('front', taken.front);
    if (taken.back) void check('back', taken.back);
  });
  useEffect(() => sendTaken(), []);

  async function takePhoto(side: CheckSide) {
    if (!(await hasCameraPermission())) return onPermissionMissing();
    const result = await captureCheck({ side, amount });
    if (result.status === 'denied') return onPermissionMissing();
    if (result.status === 'cancelled') return;
    const [file] = result.files;
    if (!file) return update(side, { warning: 'That file isn’t a photo. Please choose another.' });
    // The other side can be photographed meanwhile.
    void check(side, file);
  }

  const isReady = Object.values(photos).every(({ file, isChecking, warning }) => file && !isChecking && !warning);
  return { photos, capture: (side: CheckSide) => camera.run(() => takePhoto(side)), isReady };
}

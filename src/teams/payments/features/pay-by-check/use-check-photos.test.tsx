/*
 * Runs `useCheckPhotos` without a screen, with the camera, the permission and the store's dispatch
 * replaced. The camera's answer is set for each capture, and the request for the upload URL either
 * stays open or fails, which fixes the point at which a photo is looked at.
 */
import { showErrorBanner } from '@kit/toasts/banners';
import { captureCheck } from '@platform/check-capture';
import { act, renderHook } from '@testing-library/react';
import { useCheckPhotos } from './use-check-photos';

/**
 * Never settles by default, so a photo that was taken stays at `isChecking`.
 */
const mockUploadUrl = jest.fn(() => new Promise(() => {}));
// Whatever is dispatched ends in the same mock. Jest lifts this call above the imports and lets
// its factory use outer variables only if their names start with `mock`.
jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: () => () => ({ unwrap: mockUploadUrl }) }));
jest.mock('@core/services/errors/handle-error', () => ({ handleError: jest.fn() }));
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));
jest.mock('@platform/camera-permission', () => ({ cameraPermission: { check: async () => 'granted' } }));
jest.mock('@platform/check-capture', () => ({ captureCheck: jest.fn() }));

const fileOf = (name: string) => ({ uri: `file:///${name}.jpg`, name, type: 'image/jpeg', size: 1 });
const photo = (name: string) => ({ status: 'picked', files: [fileOf(name)], rejected: [] }) as never;

test('a camera that doesn’t open is told, and one side is photographed while the other is checked', async () => {
  const options = { sessionToken: 'token', amount: '$25.00', onPermissionMissing() {} };
  const { result } = renderHook(() => useCheckPhotos(options));
  // Counts for one call only, so the captures below get their own answers.
  jest.mocked(captureCheck).mockRejectedValueOnce(new Error('No activity found'));
  await act(() => result.current.capture('front'));
  expect(showErrorBanner).toHaveBeenCalledWith('We couldn’t open the camera. Please try again.');

  // The front's check is still open when the back is taken, so the second capture must neither
  // wait for it nor overwrite it.
  for (const side of ['front', 'back'] as const) {
    jest.mocked(captureCheck).mockResolvedValueOnce(photo(side));
    await act(() => result.current.capture(side));
  }
  expect(result.current.photos).toEqual({
    front: { file: fileOf('front'), isChecking: true },
    back: { file: fileOf('back'), isChecking: true },
  });
});

test('photos that were taken before the member corrected the amount are sent with the new scan', async () => {
  const taken = { front: fileOf('front') };
  const options = { sessionToken: 'next', amount: '$26.00', taken, onPermissionMissing() {} };
  const { result } = renderHook(() => useCheckPhotos(options));
  // The camera isn't called here: the file from the draft is enough to start a check under the new
  // token. The side without a file stays empty.
  expect(result.current.photos).toEqual({ front: { file: taken.front, isChecking: true }, back: {} });
});

test.each([
  [{ status: 404, code: 'SESSION_NOT_FOUND', message: '' }, 'Your scan has timed out. Go back and start it again.'],
  [
    { status: 409, code: 'X', message: 'Scan it at your office.', humanReadableMessage: true },
    'Scan it at your office.',
  ],
  [new Error('No connection'), expect.stringContaining('Check your connection')],
])('a photo that isn’t taken for %j says what to do', async (failure, warning) => {
  const options = { sessionToken: 'token', amount: '$25.00', onPermissionMissing() {} };
  const { result } = renderHook(() => useCheckPhotos(options));
  // Replaces the open promise for a single request, so the check ends with this failure.
  mockUploadUrl.mockRejectedValueOnce(failure);
  jest.mocked(captureCheck).mockResolvedValueOnce(photo('front'));
  await act(() => result.current.capture('front'));
  // `toEqual` also accepts a matcher such as `stringContaining`, so one line serves both the exact
  // sentences and the partial one.
  expect(result.current.photos.front.warning).toEqual(warning);
});

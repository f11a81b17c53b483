import { showErrorBanner } from '@kit/toasts/banners';
import { captureCheck } from '@platform/check-capture';
import { act, renderHook } from '@testing-library/react';
import { useCheckPhotos } from './use-check-photos';

jest.mock('@core/features/store/hooks', () => ({
  useAppDispatch: () => () => ({ unwrap: () => new Promise(() => {}) }),
}));
jest.mock('@core/services/errors/handle-error', () => ({ handleError: jest.fn() }));
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));
jest.mock('@platform/camera-permission', () => ({ cameraPermission: { check: async () => 'granted' } }));
jest.mock('@platform/check-capture', () => ({ captureCheck: jest.fn() }));

const photo = (name: string) =>
  ({
    status: 'picked',
    files: [{ uri: `file:///${name}.jpg`, name, type: 'image/jpeg', size: 1 }],
    rejected: [],
  }) as never;

test('a camera that doesn’t open is told, and one side is photographed while the other is checked', async () => {
  const options = { sessionToken: 'token', amount: '$25.00', onPermissionMissing() {} };
  const { result } = renderHook(() => useCheckPhotos(options));
  jest.mocked(captureCheck).mockRejectedValueOnce(new Error('No activity found'));
  await act(() => result.current.capture('front'));
  expect(showErrorBanner).toHaveBeenCalledWith('We couldn’t open the camera. Please try again.');

  for (const side of ['front', 'back'] as const) {
    jest.mocked(captureCheck).mockResolvedValueOnce(photo(side));
    await act(() => result.current.capture(side));
  }
  expect(result.current.photos).toEqual({
    front: { uri: 'file:///front.jpg', isChecking: true },
    back: { uri: 'file:///back.jpg', isChecking: true },
  });
});

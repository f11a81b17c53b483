import { showErrorBanner } from '@kit/toasts/banners';
import { act, renderHook, waitFor } from '@testing-library/react';
import * as requests from './requests';
import type { Reauthenticate } from './start-with-proof';
import { usePasskeyManagement } from './use-passkey-management';

jest.mock('./requests');
jest.mock('./device-signals', () => ({ signalUnknownCredentialBestEffort: async () => {} }));
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));

const { initiatePasskeyDeletionWithCookie, initiatePasskeyDeletionWithOtp, confirmPasskeyDeletion, readPasskeys } =
  jest.mocked(requests);

const listed = (...ids: string[]) => ids.map((id) => ({ id }) as never);

async function remove(reauthenticate: Reauthenticate = async () => ({ vsid: 'v', otp: '000000' })) {
  jest.spyOn(console, 'log').mockImplementation();
  jest.mocked(requests.listPasskeys).mockResolvedValue([]);
  const { result } = renderHook(usePasskeyManagement);
  let isDeleted: boolean | undefined;
  await act(async () => {
    isDeleted = await result.current.removePasskey('old', '', reauthenticate);
  });
  return isDeleted;
}

test.each([
  ['is deleted when the answer alone was lost', listed('other'), true],
  ['is still there after a failure', listed('old', 'other'), false],
  ['counts as there while nobody can tell', undefined, false],
])('a passkey %s', async (_, left, isDeleted) => {
  initiatePasskeyDeletionWithCookie.mockResolvedValue({ needsReauth: false, actionUri: '/delete' });
  confirmPasskeyDeletion.mockRejectedValue(new Error('Network Error'));
  readPasskeys.mockResolvedValue(left);
  expect(await remove()).toBe(isDeleted);
});

test('a member hears why their code, or the change itself, is refused', async () => {
  const refusal = (message: string) => ({ code: 'REFUSED', message, humanReadableMessage: true });
  readPasskeys.mockResolvedValue(listed('old'));
  initiatePasskeyDeletionWithCookie.mockResolvedValueOnce({ needsReauth: true, reauthInfo: {} });
  initiatePasskeyDeletionWithOtp.mockRejectedValue(refusal('That code isn’t right.'));
  expect(await remove()).toBe(false);
  expect(showErrorBanner).toHaveBeenLastCalledWith('That code isn’t right.');

  initiatePasskeyDeletionWithCookie.mockRejectedValueOnce(refusal('Your account needs one passkey.'));
  expect(await remove()).toBe(false);
  expect(showErrorBanner).toHaveBeenLastCalledWith('Your account needs one passkey.');
});

test('a wrong code can be corrected, and only a passkey that is still there needs one', async () => {
  const typeCode: Reauthenticate = async (_, tryCode) => {
    const code = { vsid: 'v', otp: '123456' };
    await expect(tryCode({ ...code, otp: '000000' })).rejects.toEqual({ status: 401 });
    await tryCode(code);
    return code;
  };
  initiatePasskeyDeletionWithCookie.mockResolvedValue({ needsReauth: true, reauthInfo: {} });
  initiatePasskeyDeletionWithOtp.mockReset().mockRejectedValueOnce({ status: 401 }).mockRejectedValue({ status: 404 });
  readPasskeys.mockResolvedValue(listed('other'));
  expect(await remove(typeCode)).toBe(true);
  expect(initiatePasskeyDeletionWithOtp).toHaveBeenCalledTimes(2);
});

test('a passkey that was deleted on another device leaves the list when it can’t be renamed', async () => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.mocked(requests.listPasskeys).mockResolvedValueOnce(listed('old')).mockResolvedValue([]);
  jest.mocked(requests.updatePasskeyLabel).mockRejectedValue({ isAxiosError: true, response: { status: 404 } });
  const { result } = renderHook(usePasskeyManagement);
  await waitFor(() => expect(result.current.passkeys).toHaveLength(1));
  await act(async () => void (await result.current.renamePasskey('old', 'Phone')));
  expect(result.current.passkeys).toEqual([]);
});

test('a passkey has its new name, and is gone once deleted, while the list is read again', async () => {
  jest
    .mocked(requests.listPasskeys)
    .mockResolvedValueOnce(listed('old', 'other'))
    .mockReturnValue(new Promise(() => {}));
  jest.mocked(requests.updatePasskeyLabel).mockResolvedValue(undefined as never);
  initiatePasskeyDeletionWithCookie.mockResolvedValue({ needsReauth: false, actionUri: '/delete' });
  confirmPasskeyDeletion.mockResolvedValue(undefined as never);
  const { result } = renderHook(usePasskeyManagement);
  await waitFor(() => expect(result.current.passkeys).toHaveLength(2));
  await act(async () => void (await result.current.renamePasskey('other', 'Phone')));
  await act(async () => void (await result.current.removePasskey('old', '', async () => undefined as never)));
  expect(result.current.passkeys).toEqual([{ id: 'other', userLabel: 'Phone' }]);
});

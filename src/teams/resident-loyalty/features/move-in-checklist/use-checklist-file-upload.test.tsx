import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { pickDocuments } from '@platform/file-picker';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useChecklistFileUpload } from './use-checklist-file-upload';

jest.mock('@platform/file-picker');
jest.mock('@platform/upload', () => ({ uploadToSignedUrl: async () => undefined }));

const place = 'https://files.test/insurance/proof';
const held = { fileName: 'rejected.pdf', gcsUri: 'gs://insurance/proof', approvalStatus: 'REJECTED' };

test.each([
  ['goes to the place for it', [], [place], undefined],
  ['has no place beside a rejected one', [held], [place], expect.stringMatching(/Remove one/)],
  ['can be tried again where the service names no place', [held], [], expect.stringMatching(/try again/)],
])('a proof of insurance %s', async (_, submitted, uploadUrls, error) => {
  const file = { uri: 'file:///new.pdf', name: 'new.pdf', type: 'application/pdf', size: 1 };
  jest.mocked(pickDocuments).mockResolvedValue({ status: 'picked', files: [file], rejected: [] });
  const post = async () => ({ data: { sections: [{ fields: [{ id: 'proof', uploadUrls }] }] } });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const task = { leaseId: 'lease', checklistId: 'move-in', itemId: 'insurance' };
  const onChangeFiles = jest.fn();
  const options = { task, submitted, files: [], onChangeFiles };
  const { result, rerender } = renderHook(useChecklistFileUpload, { wrapper, initialProps: options });
  await act(() => result.current.addFiles({ id: 'proof', type: 'FILE_UPLOAD', label: 'Proof' }, 'documents'));
  expect(result.current.error?.text).toEqual(error);
  expect(onChangeFiles.mock.calls[0]?.[0]([])).toHaveLength(error ? 0 : 1);
  rerender({ ...options, submitted: [] });
  expect(result.current.error).toBeUndefined();
});

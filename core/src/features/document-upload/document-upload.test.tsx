import { zelkApiSlice } from '@core/services-query/zelk-api';
import { putFile } from '@platform/upload/put-file';
import { configureStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { checkUploadImage, MAX_IMAGE_BYTES } from './image-rules';
import { useDocumentUpload } from './use-document-upload';

jest.mock('@platform/upload/put-file', () => ({ putFile: jest.fn() }));

const ISSUED = { signedUrl: 'https://storage.test/1?signature=a', uploadId: 'upload-1', fileName: 'lease-7' };
const LEASE = { file: { uri: 'file:///lease' }, externalId: '7', documentType: 'LEASE' };
const post = jest.fn();
const put = jest.mocked(putFile);

function renderUpload() {
  post.mockReset().mockResolvedValue({ data: ISSUED });
  put.mockReset().mockResolvedValue(200);
  const extraArgument = { fetcher: { post }, handleError() {} };
  const store = configureStore({
    reducer: { [zelkApiSlice.reducerPath]: zelkApiSlice.reducer },
    middleware: (defaults) => defaults({ thunk: { extraArgument } }).concat(zelkApiSlice.middleware),
  });
  return renderHook(useDocumentUpload, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> })
    .result;
}

test('a file without a type goes to the signed address as a PDF, with no other header', async () => {
  const upload = renderUpload();
  let pending: Promise<unknown> | undefined;
  act(() => {
    pending = upload.current.uploadDocument(LEASE);
  });
  expect(upload.current.isUploading).toBe(true);
  expect(await act(() => pending)).toEqual({ uploadId: 'upload-1', fileName: 'lease-7' });
  expect(upload.current.isUploading).toBe(false);
  expect(post.mock.lastCall[0].body).toEqual({ externalId: '7', documentType: 'LEASE', replace: false });
  expect(put).toHaveBeenCalledWith(ISSUED.signedUrl, 'file:///lease', {
    headers: { 'Content-Type': 'application/pdf' },
  });
});

test.each<[string, () => unknown]>([
  ['Failed to generate upload URL', () => post.mockRejectedValueOnce(new Error('offline'))],
  ['Upload failed with status: 403', () => put.mockResolvedValueOnce(403)],
  ['Upload failed', () => put.mockRejectedValueOnce('no error object')],
])('"%s" is thrown, and kept until the next upload', async (message, breakIt) => {
  const upload = renderUpload();
  breakIt();
  await act(() => expect(upload.current.uploadDocument(LEASE)).rejects.toMatchObject({ message }));
  expect(upload.current).toMatchObject({ isUploading: false, error: { message } });
  await act(() => upload.current.uploadDocument(LEASE));
  expect(upload.current.error).toBeNull();
});

test.each([
  ['IMG_1.JPG', MAX_IMAGE_BYTES, 'image/jpeg'],
  ['room.webp', 10, 'image/webp'],
  ['room.png', MAX_IMAGE_BYTES + 1, undefined],
  ['room.heif', 10, undefined],
  ['png', 10, undefined],
])('%s of %i bytes is sent as %s', (name, size, type) => {
  expect(checkUploadImage({ uri: 'file:///photo', name, size, type: '' }).file?.type).toBe(type);
});

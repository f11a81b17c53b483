import { emit } from '@core/services/events/event-bus';
import { downloadPdf, savePdf } from '@platform/pdf';
import { PdfView } from '@platform/pdf/PdfView';
import { pdfStore } from '@platform/pdf/store';
import { render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import './routes';
import PDFViewer from './screens/PDFViewer';

jest.mock('@platform/pdf/PdfView', () => ({ PdfView: jest.fn(() => null) }));

const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };
const bytesOf = (text: string) => Uint8Array.from(text, (character) => character.charCodeAt(0));
const open = (pdfPath: string) =>
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <PDFViewer route={{ params: { pdfPath, title: 'Lease' } }} />
    </SafeAreaProvider>,
  );

beforeEach(() => {
  jest.mocked(PdfView).mockClear();
  Object.assign(URL, { createObjectURL: () => 'blob:saved', revokeObjectURL() {} });
});

test.each(['https://elsewhere.test/lease.pdf', 'file:///data/session.json', 'blob:other'])(
  '%s is never opened',
  (address) => {
    open(address);
    expect(screen.getByText('This document is no longer available')).toBeTruthy();
    expect(PdfView).not.toHaveBeenCalled();
  },
);

test('a saved document opens under a safe file name, and is gone after logout', async () => {
  const file = await savePdf(bytesOf('%PDF-1.7'), '../Lease 5B.pdf');
  expect(file.name).toBe('_Lease 5B.pdf');
  open(file.uri);
  expect(jest.mocked(PdfView).mock.lastCall?.[0].file).toEqual(file);

  emit('onSessionEnded', undefined);
  await waitFor(() => expect(pdfStore.find(file.uri)).toBeUndefined());
});

test('an error page that came with a success status is not saved as a PDF', async () => {
  await expect(savePdf(bytesOf('<html>Sign in</html>'), 'Lease')).rejects.toThrow('not a PDF');
});

test('a download that the connection has lost ends, so that the member can try again', async () => {
  jest.useFakeTimers();
  globalThis.fetch = () => new Promise(() => {});
  const ended = expect(downloadPdf('https://storage.test/lease.pdf', 'Lease')).rejects.toThrow('timed out');
  await jest.advanceTimersByTimeAsync(5 * 60_000);
  await ended;
  jest.useRealTimers();
});

import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ConciergeCallbacksContext } from '../provider/callbacks';
import { ConciergeAttachmentsContext, type PickerResult } from '../provider/host-contexts';
import { createTestStore, TEST_CONFIG } from '../test-support';
import { Composer } from './Composer';
import { usePendingAttachments } from './use-pending-attachments';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useIsFocused: () => true,
}));
jest.mock('../dictation/DictationManager', () => ({ DictationManager: () => null }));

const onSend = jest.fn(async () => ({ ok: true }) as const);

function Chat() {
  return <Composer attachments={usePendingAttachments()} onSend={onSend} />;
}

test('a message waits for its photos, which a phone takes a moment to hand over', async () => {
  const { store } = createTestStore({
    ...TEST_CONFIG,
    features: { ...TEST_CONFIG.features, attachments: { enabled: true } },
  });
  let handOver = (_: PickerResult) => {};
  const picked = new Promise<PickerResult>((resolve) => {
    handOver = resolve;
  });
  render(
    <Provider store={store}>
      <ThemeProvider>
        <ConciergeCallbacksContext value={{}}>
          <ConciergeAttachmentsContext value={{ openPhotoLibraryPicker: () => picked }}>
            <Chat />
          </ConciergeAttachmentsContext>
        </ConciergeCallbacksContext>
      </ThemeProvider>
    </Provider>,
  );
  const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'What is this?' } });
  await press('Add photos');
  await press('Choose photos');
  await press('Send');
  expect(onSend).not.toHaveBeenCalled();
  const sink = { uri: 'file:///sink.png', fileName: 'sink.png', mimeType: 'image/png', fileSize: 9 };
  await act(async () => handOver({ kind: 'assets', assets: [sink] }));
  expect(screen.getByRole('button', { name: 'Remove sink.png' })).toBeTruthy();
  await press('Send');
  expect(onSend).toHaveBeenCalledWith('What is this?');
});

/*
 * Drives the panel through its buttons, with alert, share and update service mocked but the
 * manager and the storage left as they are. A press therefore runs through panel, manager and
 * journal, and the outcome is read from the last alert, the calls to the service or the screen.
 * Mock calls and storage are emptied before each test.
 */
import { showAlert } from '@platform/alert';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { shareText } from '@platform/share';
import { updateService } from '@platform/updates';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { UpdatesDebugPanel } from './UpdatesDebugPanel';

// Jest lifts these mocks above the imports, so the panel and the manager receive the fakes as
// well.
jest.mock('@platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('@platform/share', () => ({ shareText: jest.fn(async () => {}) }));
// check has no default answer, so a test that checks must queue one. onAnnouncement has to return
// a function, because usePanelData hands it to React as the effect's cleanup.
jest.mock('@platform/updates', () => ({
  updateService: {
    check: jest.fn(),
    fetch: jest.fn(async () => {}),
    reload: jest.fn(),
    onAnnouncement: jest.fn(() => () => {}),
  },
}));
const alerted = jest.mocked(showAlert);
const service = jest.mocked(updateService);

/**
 * The async act lets the promises that the click started settle, so the alert is there when press
 * resolves.
 */
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
/**
 * Title and text only; the third argument holds the buttons.
 */
const lastAlert = () => alerted.mock.lastCall?.slice(0, 2);

beforeEach(() => {
  // Forgets the calls but keeps the implementations given in the mocks above.
  jest.clearAllMocks();
  zelkStorage.clearAll();
});

test('a check says what it found, also when it finds an update without a name or fails', async () => {
  render(<UpdatesDebugPanel />);
  service.check.mockResolvedValueOnce({ isAvailable: true });
  await press('Check for update');
  expect(lastAlert()).toEqual(['Update Check Complete', 'Update available: unknown...']);
  // The note is on screen without a new mount, which shows that refresh ran after the check.
  expect(screen.getByText('UPDATE_CHECK')).toBeTruthy();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  service.check.mockRejectedValueOnce(new Error('no line'));
  await press('Check for update');
  expect(lastAlert()).toEqual(['Error', 'Failed to check for updates: no line']);
  // The task must end after a failure too, or the button would stay disabled.
  expect(screen.getByRole('button', { name: 'Check for update' }).getAttribute('aria-disabled')).not.toBe('true');
});

test('only an update that is there is downloaded, and the app starts on it when asked to', async () => {
  const { unmount } = render(<UpdatesDebugPanel />);
  await press('Force download');
  expect(lastAlert()).toEqual(['No Update', 'No update available to download']);
  expect(service.fetch).not.toHaveBeenCalled();
  // The panel subscribes once per mount, so it takes a new one to hear the announcement prepared
  // below.
  unmount();

  service.onAnnouncement.mockImplementationOnce((tell) => {
    // Announced while the panel subscribes. "new-1" differs from "old", so it counts as available
    // and the download may start.
    tell({ currentlyRunning: { updateId: 'old' }, availableUpdate: { type: 'new', updateId: 'new-1' } });
    return () => {};
  });
  render(<UpdatesDebugPanel />);
  await press('Force download');
  expect(lastAlert()).toEqual(['Download Complete', 'Update downloaded successfully. Restart to apply.']);
  alerted.mock.lastCall?.[2]?.find(({ text }) => text === 'Restart Now')?.onPress?.();
  expect(service.reload).toHaveBeenCalled();
});

test('clearing empties the journal, and an export leaves out what is not known', async () => {
  const entry = { timestamp: 0, updateId: 'abcdefghij', event: 'UPDATE_DOWNLOAD', success: true };
  zelkStorage.setObject(appKeys.UPDATE_HISTORY, [entry]);
  render(<UpdatesDebugPanel />);
  expect(screen.getByText('Update: abcdefgh...')).toBeTruthy();
  await press('Export logs');
  const exported = JSON.parse(jest.mocked(shareText).mock.lastCall?.[0].text ?? '');
  // No announcement came, so both ids are undefined and JSON.stringify drops their keys.
  expect(Object.keys(exported)).toEqual(['timestamp', 'debugInfo', 'logs', 'history']);
  expect(exported.debugInfo).not.toHaveProperty('currentUpdateId');

  await press('Clear update cache');
  // The button that isn't the cancel one confirms the clearing.
  await act(async () => alerted.mock.lastCall?.[2]?.find(({ isCancel }) => !isCancel)?.onPress?.());
  expect(lastAlert()).toEqual(['Success', 'Update cache cleared']);
  expect(screen.queryByText('Update: abcdefgh...')).toBeNull();
  expect(zelkStorage.getString(appKeys.UPDATE_HISTORY)).toBeUndefined();
});

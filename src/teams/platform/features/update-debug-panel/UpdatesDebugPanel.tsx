/*
 * Shows which update runs and which one waits, and lets a tester check, download, export and clear
 * by hand. The ids and journal on screen come from usePanelData, while checks and downloads go
 * through the shared OtaUpdateManager, which writes its notes to storage. The panel doesn't watch
 * that storage, so the handlers call refresh once their work is done. Failures are handed to
 * orTell with a title and the start of a message.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { showAlert } from '@platform/alert';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { shareText } from '@platform/share';
import { updateService } from '@platform/updates';
import { useState } from 'react';
import { Fact } from '../../parts/developer/Fact';
import { orTell } from '../../parts/developer/tell-failure';
import { OtaUpdateManager } from '../updates/ota-update-manager';
import { describeUpdates, shortId } from './debug-export';
import { History, Log } from './Journal';
import { usePanelData } from './use-panel-data';

/** Tests over-the-air updates by hand: looks for one, downloads it, starts on it, and tells what happened. */
export function UpdatesDebugPanel() {
  const { data, refresh } = usePanelData();
  // Two separate tasks, so a running check leaves the download button as it is, and the other way
  // round.
  const checking = useTask();
  const downloading = useTask();
  // Position in the segmented switch: 0 shows the history, 1 the log.
  const [page, setPage] = useState(0);
  const manager = OtaUpdateManager.getInstance();

  async function check() {
    await orTell(
      'Error',
      async () => {
        const { isAvailable, updateId } = await manager.forceCheckUpdate();
        // An update can be available without an id; shortId then yields "unknown...". An id such
        // as "abcdefghij" becomes "abcdefgh...".
        const text = isAvailable ? `Update available: ${shortId(updateId)}` : 'No updates available';
        showAlert('Update Check Complete', text, [{ text: 'OK' }]);
        // Without this the journal on screen would lack the notes of the check that has just
        // ended.
        refresh();
      },
      'Failed to check for updates: ',
    );
  }

  async function download() {
    // This id comes from an announcement of the update service, not from the result of check. It
    // is also undefined when the announced update is the one that runs.
    if (!data.availableUpdateId) {
      showAlert('No Update', 'No update available to download');
      return;
    }
    await orTell(
      'Error',
      async () => {
        await manager.forceDownloadUpdate();
        // Shown once the download has ended. "Restart Now" goes straight to the update service, so
        // the time away that the manager asks for before a restart plays no part here.
        showAlert('Download Complete', 'Update downloaded successfully. Restart to apply.', [
          { text: 'Later', isCancel: true },
          { text: 'Restart Now', onPress: () => void updateService.reload() },
        ]);
        refresh();
      },
      'Failed to download update: ',
    );
  }

  function clear() {
    zelkStorage.remove(appKeys.UPDATE_LOG);
    zelkStorage.remove(appKeys.UPDATE_HISTORY);
    // Has to follow both removals: a missing key is read as an empty list, which empties the two
    // pages.
    refresh();
    showAlert('Success', 'Update cache cleared');
  }

  const askToClear = () =>
    showAlert('Clear Update Cache', 'This will remove all downloaded updates. Continue?', [
      { text: 'Cancel', isCancel: true },
      {
        text: 'Clear',
        isDestructive: true,
        // clear is synchronous; the async wrapper turns a throw from storage into a rejected
        // promise, the form in which the other actions fail too.
        onPress: () => void orTell('Error', async () => clear(), 'Failed to clear cache: '),
      },
    ]);

  // Ids and journal are those of the latest render, whereas the manager's debug info is asked for
  // at the press.
  const share = () =>
    orTell(
      'Error',
      () =>
        shareText({
          title: 'Update debug export',
          text: describeUpdates(data, manager),
          fileName: 'update-debug.json',
        }),
      'Failed to export logs: ',
    );

  return (
    <Box gap="between-2xl">
      <RowGroup title="Over-the-air updates">
        <Fact name="Running" value={data.currentUpdateId ?? 'The code that came with the app'} />
        <Fact name="Available" value={data.availableUpdateId ?? 'None'} />
      </RowGroup>
      <Box gap="between-sm">
        <Button
          content="Check for update"
          behavior="fill"
          isDisabled={checking.isRunning}
          isLoading={checking.isRunning}
          onPress={() => void checking.run(check)}
        />
        <Button
          content="Force download"
          color="secondary"
          behavior="fill"
          isLoading={downloading.isRunning}
          onPress={() => void downloading.run(download)}
        />
        <Box flexDirection="row" gap="between-sm">
          <Button content="Export logs" color="secondary" size="small" onPress={() => void share()} />
          <Button content="Clear update cache" color="secondary" size="small" onPress={askToClear} />
        </Box>
      </Box>
      <Box gap="between-lg">
        <ButtonSegmented
          choices={2}
          position={page}
          onPositionChange={setPage}
          segmentContent={['History', 'Log']}
          accessibilityLabel="What happened"
        />
        {page === 0 ? <History entries={data.history} /> : <Log entries={data.logs} />}
      </Box>
    </Box>
  );
}

/*
 * Tests the manager by itself, with a fake update service, a fake clock and downloads that the
 * test ends by hand. A typical test sets a screen, hands over an update, lets the pending work
 * settle and then reads the UI state or counts the calls to fetch and reload. The order matters: a
 * download stays open until finishDownload, and a restart is decided only at a return from the
 * background.
 */
import type { UpdateMetadata, UpdateRule } from '@core/services/config/app-configuration';
import { MINUTE_MS } from '@core/services/time/durations';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import type { AvailableUpdate } from '@platform/updates/types';
import { OtaUpdateManager } from './ota-update-manager';

/** An update service driven by hand: each download waits until the test ends it. */
function setUp(loggingEnabled = false) {
  // Open downloads in the order in which they were asked for; finishDownload ends the oldest and
  // does nothing to the queue when it is empty.
  const downloads: { succeed(): void; fail(): void }[] = [];
  const service = {
    check: jest.fn(async () => ({ isAvailable: false })),
    fetch: jest.fn(
      () =>
        new Promise<void>((done, fail) => {
          downloads.push({ succeed: done, fail: () => fail(new Error('offline')) });
        }),
    ),
    reload: jest.fn(async () => {}),
    onAnnouncement: () => () => {},
    overrideRequestHeaders() {},
  };
  // A new manager for each setUp, so screens, downloads and cached results don't leak from one
  // test into the next.
  const manager = new OtaUpdateManager(service, loggingEnabled);
  // Runs the timers that are due and the promises behind them without moving the clock.
  const settle = () => jest.advanceTimersByTimeAsync(0);
  return {
    manager,
    service,
    settle,
    async finishDownload(outcome: 'succeed' | 'fail' = 'succeed') {
      downloads.shift()?.[outcome]();
      await settle();
    },
    // Goes to the background, lets the minutes pass on the fake clock and comes back. The result
    // tells whether the app restarts.
    async returnAfter(minutes: number) {
      manager.onAppBackgrounded();
      await jest.advanceTimersByTimeAsync(minutes * MINUTE_MS);
      return manager.onAppForegrounded();
    },
  };
}

/**
 * The metadata sits deep in the manifest, at extra.expoClient.extra.metadata. The default id "u2"
 * differs from the running "u1", so the update counts as new.
 */
const release = (metadata?: UpdateMetadata, updateId = 'u2'): AvailableUpdate => ({
  type: 'new',
  updateId,
  manifest: { extra: { expoClient: { extra: { metadata } } } },
});
/**
 * One rule without target attributes, so the screen alone decides who gets the update.
 */
const onScreen = (screenName: string, isMandatory: boolean): UpdateMetadata => ({
  forceMandatory: false,
  rules: [{ id: 'r', updateLocations: [{ screenName, isMandatory }], targetAttributes: {} } as unknown as UpdateRule],
});
const running = { updateId: 'u1' };

beforeEach(() => {
  jest.useFakeTimers();
  jest.setSystemTime(new Date('2026-01-05T12:00:00Z'));
  // Also removes the testers' reload switch, which one of the tests turns on.
  zelkStorage.clearAll();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

test('a mandatory update covers the app while it loads, and starts at the next return after five minutes', async () => {
  const { manager, service, settle, finishDownload, returnAfter } = setUp();
  manager.setCurrentScreen('TravelHome');
  await manager.handleNewUpdate(running, release(onScreen('TravelHome', true)));
  await settle();
  expect(manager.getUIState()).toEqual({
    showUI: true,
    isMandatory: true,
    isDownloading: true,
    showDownloadingUI: true,
  });
  await finishDownload();
  expect(manager.getUIState()).toMatchObject({ isDownloading: false, showDownloadingUI: false });
  // Too short an absence, but the update stays ready for the next one.
  expect(await returnAfter(4.9)).toBe(false);
  expect(service.reload).not.toHaveBeenCalled();
  // Exactly five minutes are enough, so the limit itself counts as reached.
  expect(await returnAfter(5)).toBe(true);
  expect(service.reload).toHaveBeenCalledTimes(1);
});

test('a mandatory update that waits for the next start covers no other screen, until a newer one comes', async () => {
  const { manager, service, settle, finishDownload } = setUp();
  manager.setCurrentScreen('RentHome');
  await manager.handleNewUpdate(running, release({ forceMandatory: true }));
  await settle();
  await finishDownload();
  // Sets the next change of screen well apart from the last one, as changes in quick succession
  // are taken together.
  await jest.advanceTimersByTimeAsync(MINUTE_MS);
  manager.setCurrentScreen('CheckoutV2ReviewAndPay');
  await settle();
  // The update is still mandatory, but it is already downloaded, so there is nothing to wait for
  // behind a cover.
  expect(manager.getUIState()).toMatchObject({ isMandatory: true, showDownloadingUI: false });
  // Another id makes the finished download of "u2" count no longer, so "u3" is fetched: two calls
  // in all.
  await manager.handleNewUpdate(running, release({ forceMandatory: true }, 'u3'));
  await jest.advanceTimersByTimeAsync(MINUTE_MS);
  manager.setCurrentScreen('WalletHome');
  await settle();
  expect(manager.getUIState().showDownloadingUI).toBe(true);
  expect(service.fetch).toHaveBeenCalledTimes(2);
});

test('an optional update loads unseen, once; a mandatory wish during it covers the rest', async () => {
  const { manager, service, settle, finishDownload } = setUp();
  manager.setCurrentScreen('RentHome');
  await manager.handleNewUpdate(running, release(onScreen('RentHome', false)));
  await settle();
  expect(manager.getUIState()).toMatchObject({ isDownloading: true, showDownloadingUI: false });
  // Joins the download that is under way: the cover appears, but fetch isn't called a second time.
  await manager.downloadUpdate('mandatory');
  expect(manager.getUIState().showDownloadingUI).toBe(true);
  await finishDownload();
  // Nothing left to do, as the update is already downloaded.
  await manager.downloadUpdate('optional');
  expect(service.fetch).toHaveBeenCalledTimes(1);
  // A rollback is fetched even after a finished download. It isn't awaited, because its download
  // stays open here.
  void manager.downloadUpdate('rollback');
  expect(service.fetch).toHaveBeenCalledTimes(2);
});

test('a rollback of a mandatory update covers the app once, not each further screen', async () => {
  const { manager, service, settle, finishDownload } = setUp();
  manager.setCurrentScreen('RentHome');
  await manager.handleNewUpdate(running, release({ forceMandatory: true }));
  await settle();
  await finishDownload();
  // Awaiting this would hang, since the download ends only with the next line.
  void manager.handleNewUpdate(running, { type: 'rollback' });
  await finishDownload();
  await jest.advanceTimersByTimeAsync(MINUTE_MS);
  manager.setCurrentScreen('WalletHome');
  await settle();
  expect(manager.getUIState().showDownloadingUI).toBe(false);
  expect(service.fetch).toHaveBeenCalledTimes(2);
});

test('a rollback loads at once, whatever the screen and the rules', async () => {
  const { manager, service } = setUp();
  void manager.handleNewUpdate(running, { type: 'rollback' });
  // Checked without settling, so the fetch has to start within the call itself, with no screen
  // set.
  expect(service.fetch).toHaveBeenCalledTimes(1);
  expect(manager.getUIState().showDownloadingUI).toBe(true);
});

// In order: no metadata at all, the id that already runs, a rule for TravelHome while RentHome is
// open, and a rule that lacks its locations and attributes. The last must not throw either.
test.each([
  ['has no targeting', release(undefined)],
  ['runs already', release({ forceMandatory: true }, 'u1')],
  ['is for another screen', release(onScreen('TravelHome', true))],
  ['has a broken rule', release({ forceMandatory: false, rules: [{ id: 'x' } as UpdateRule] })],
])('an update that %s reaches nobody', async (_, update) => {
  const { manager, service, settle } = setUp();
  manager.setCurrentScreen('RentHome');
  await manager.handleNewUpdate(running, update);
  await settle();
  expect(manager.getUIState().showUI).toBe(false);
  expect(service.fetch).not.toHaveBeenCalled();
});

test('of screens passed quickly only the last one counts', async () => {
  const { manager, service, settle } = setUp();
  manager.setCurrentScreen('Start');
  await manager.handleNewUpdate(running, release(onScreen('B', false)));
  await jest.advanceTimersByTimeAsync(1000);
  manager.setCurrentScreen('A');
  await jest.advanceTimersByTimeAsync(100);
  // B is the one screen with a rule, but it gives way to C after 100 ms and so loads nothing.
  manager.setCurrentScreen('B');
  await jest.advanceTimersByTimeAsync(100);
  manager.setCurrentScreen('C');
  await jest.advanceTimersByTimeAsync(1000);
  expect(service.fetch).not.toHaveBeenCalled();
  // A second after C, this change stands alone, and B is evaluated without further delay.
  manager.setCurrentScreen('B');
  await settle();
  expect(service.fetch).toHaveBeenCalledTimes(1);
});

test('a result known for less than five minutes shows, but loads nothing again', async () => {
  const { manager, service, settle, finishDownload } = setUp();
  manager.setCurrentScreen('RentHome');
  await manager.handleNewUpdate(running, release(onScreen('RentHome', false)));
  await settle();
  // After a failure nothing is downloaded, so a missing second fetch can only be due to the cached
  // result.
  await finishDownload('fail');
  manager.checkCurrentEligibility();
  await settle();
  expect(manager.getUIState().showUI).toBe(true);
  expect(service.fetch).toHaveBeenCalledTimes(1);
  // The cache holds a result while its age is below the limit; at exactly five minutes it has
  // expired, and the new evaluation starts a download.
  await jest.advanceTimersByTimeAsync(5 * MINUTE_MS);
  manager.checkCurrentEligibility();
  await settle();
  expect(service.fetch).toHaveBeenCalledTimes(2);
});

test('a dismissed download is not applied; a failed restart is tried again', async () => {
  const { manager, service, finishDownload, returnAfter } = setUp();
  void manager.downloadUpdate('rollback');
  // Dismissed while the download is open. It still finishes, but six minutes away, otherwise
  // enough, bring no restart.
  manager.resetState();
  await finishDownload();
  expect(await returnAfter(6)).toBe(false);

  void manager.downloadUpdate('rollback');
  await finishDownload();
  // The failed reload gives false instead of an error and leaves the update ready, so the
  // following return restarts.
  service.reload.mockRejectedValueOnce(new Error('busy'));
  expect(await returnAfter(6)).toBe(false);
  expect(await returnAfter(6)).toBe(true);
});

test('testers can have a downloaded update at every return', async () => {
  zelkStorage.setBoolean(appKeys.OTA_FORCE_FOREGROUND_RELOAD, true);
  const { manager, finishDownload, returnAfter } = setUp();
  // With nothing downloaded, the switch alone causes no restart.
  expect(await manager.onAppForegrounded()).toBe(false);
  void manager.downloadUpdate('optional');
  await finishDownload();
  expect(await returnAfter(0)).toBe(true);
});

test('the journal is kept for testers only, and stays short', async () => {
  const members = setUp(false);
  await members.manager.forceCheckUpdate();
  expect(zelkStorage.getObject(appKeys.UPDATE_LOG)).toBeUndefined();
  // The check is still counted in memory, although nothing is written to storage.
  expect(members.manager.getDebugInfo().stats.totalChecks).toBe(1);

  const { manager, service } = setUp(true);
  service.check.mockRejectedValue(new Error('offline'));
  // A forced check passes its error on to the caller. Sixty of them write enough to reach both
  // limits, 100 entries in the log and 10 in the history.
  for (let count = 0; count < 60; count += 1) await expect(manager.forceCheckUpdate()).rejects.toThrow('offline');
  expect(zelkStorage.getObject<unknown[]>(appKeys.UPDATE_LOG)).toHaveLength(100);
  const history = zelkStorage.getObject<unknown[]>(appKeys.UPDATE_HISTORY);
  expect(history).toHaveLength(10);
  // The newest entry stands last, so shortening drops the oldest ones.
  expect(history?.at(-1)).toMatchObject({ event: 'UPDATE_CHECK', success: false, metadata: { error: 'offline' } });
});

test('one failing listener leaves the others informed', () => {
  const { manager } = setUp();
  const heard = jest.fn();
  // Subscribed first, so the manager must get past its error to reach the next listener.
  manager.subscribe(() => {
    throw new Error('no');
  });
  const stop = manager.subscribe(heard);
  manager.resetState();
  // One call, from resetState; subscribing alone doesn't call the listener.
  expect(heard).toHaveBeenCalledTimes(1);
  stop();
  manager.resetState();
  expect(heard).toHaveBeenCalledTimes(1);
});

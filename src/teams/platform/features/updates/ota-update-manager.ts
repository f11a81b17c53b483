import type { UpdateMetadata } from '@core/services/config/app-configuration';
import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { handleError } from '@core/services/errors/handle-error';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { updateService } from '@platform/updates';
import type { AvailableUpdate, RunningUpdate, UpdateCheck, UpdateService } from '@platform/updates/types';
import { EligibilityCache } from './eligibility-cache';
import { type HistoryEntry, type LogLevel, updateJournal } from './update-journal';
import { checkIfUpdateEligible, type MemberContext, NOT_ELIGIBLE, type UpdateEligibility } from './update-targeting';

export interface UpdateUIState {
  /** The member gets the current update on this screen. */
  showUI: boolean;
  isMandatory: boolean;
  isDownloading: boolean;
  /** The app is covered until the download is done. */
  showDownloadingUI: boolean;
}

type DownloadKind = 'rollback' | 'mandatory' | 'optional';
type Subscriber = (state: UpdateUIState) => void;

const FIVE_MINUTES_MS = 300_000;
const SCREEN_DEBOUNCE_MS = 500;

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** An update carries the app configuration that it was published with, and that its targeting. */
function metadataOf({ manifest }: AvailableUpdate): UpdateMetadata | undefined {
  const { extra } = (manifest ?? {}) as { extra?: { expoClient?: { extra?: { metadata?: UpdateMetadata } } } };
  return extra?.expoClient?.extra?.metadata;
}

/**
 * Decides which update this member gets on this screen, downloads it, and applies it when they return to the app
 * after a while. Rollbacks and mandatory updates cover the app while they are downloaded; others stay unseen.
 */
export class OtaUpdateManager {
  private static instance?: OtaUpdateManager;
  static getInstance(): OtaUpdateManager {
    OtaUpdateManager.instance ??= new OtaUpdateManager();
    return OtaUpdateManager.instance;
  }

  private isDownloading = false;
  private showDownloadingUI = false;
  private updateStaged = false;
  private stagedId?: string;
  /** A download that ends in another epoch was dismissed meanwhile. */
  private downloadEpoch = 0;
  private currentUpdate?: AvailableUpdate;
  private currentlyRunning?: RunningUpdate;
  private currentMetadata?: UpdateMetadata;
  private currentEligibility: UpdateEligibility = NOT_ELIGIBLE;
  private currentScreenName?: string;
  private lastScreenChangeTime = 0;
  private member: MemberContext = { isZelkEmployee: false, audienceIds: [], inNetwork: false, connected: false };
  private backgroundedAt?: number;
  private readonly backgroundThresholdMs: number;
  private readonly cachedEligibilityResults = new EligibilityCache(FIVE_MINUTES_MS);
  private readonly subscribers = new Set<Subscriber>();
  private lastUIState: UpdateUIState = {
    showUI: false,
    isMandatory: false,
    isDownloading: false,
    showDownloadingUI: false,
  };
  private readonly stats = { totalChecks: 0, successfulDownloads: 0, failedDownloads: 0 };
  private lastCheckTime?: number;

  constructor(
    private readonly service: UpdateService = updateService,
    /** Whoever tests updates reads the journal; members' phones don't keep one. */
    private readonly loggingEnabled = IS_LOWER_ENVIRONMENT,
  ) {
    const isForced = zelkStorage.getBoolean(appKeys.OTA_FORCE_FOREGROUND_RELOAD) === true;
    this.backgroundThresholdMs = isForced ? 0 : FIVE_MINUTES_MS;
  }

  subscribe = (callback?: Subscriber) => {
    if (!callback) return () => {};
    this.subscribers.add(callback);
    return () => {
      this.subscribers.delete(callback);
    };
  };

  getUIState = () => this.lastUIState;

  setMemberContext(member: MemberContext) {
    const hasChanged = JSON.stringify(member) !== JSON.stringify(this.member);
    this.member = member;
    if (hasChanged && this.currentMetadata) this.debouncedEligibilityCheck();
  }

  setCurrentScreen(name: string | undefined) {
    const now = Date.now();
    const previous = this.currentScreenName;
    this.currentScreenName = name || undefined;
    if (this.currentScreenName === previous) return;
    if (now - this.lastScreenChangeTime < SCREEN_DEBOUNCE_MS) {
      setTimeout(() => {
        if (name && this.currentScreenName === name) this.checkCurrentEligibility();
      }, SCREEN_DEBOUNCE_MS);
      return;
    }
    this.lastScreenChangeTime = now;
    this.checkCurrentEligibility();
  }

  debouncedEligibilityCheck() {
    const now = Date.now();
    if (now - this.lastScreenChangeTime < SCREEN_DEBOUNCE_MS) {
      setTimeout(() => this.checkCurrentEligibility(), SCREEN_DEBOUNCE_MS);
      return;
    }
    this.lastScreenChangeTime = now;
    this.checkCurrentEligibility();
  }

  async handleNewUpdate(currentlyRunning?: RunningUpdate, update?: AvailableUpdate) {
    if (!update) return;
    const { type, updateId } = update;
    try {
      this.log('info', `New update received (type=${type}) — checking eligibility`, { updateId });
      this.currentlyRunning = currentlyRunning;
      this.currentUpdate = update;
      if (type === 'rollback') {
        this.log('info', 'Rollback update — downloading immediately without eligibility check');
        // It belongs to the update that is taken back, which nobody gets anymore.
        this.currentMetadata = undefined;
        await this.downloadUpdate('rollback');
        return;
      }
      if (updateId && updateId === currentlyRunning?.updateId) {
        this.log('info', 'Update already running — ignoring', { updateId });
        return;
      }
      this.currentMetadata = metadataOf(update);
      if (this.currentMetadata) {
        this.log('info', 'Metadata found — running eligibility check', { updateId });
        this.checkCurrentEligibility();
        return;
      }
      this.log('warn', 'No targeting metadata in update manifest — skipping (user not eligible without metadata)', {
        updateId,
      });
      this.becomeEligible(NOT_ELIGIBLE);
    } catch (error) {
      this.report(error, 'handleNewUpdate');
    }
  }

  checkCurrentEligibility() {
    const { currentMetadata: metadata, currentScreenName: screen, member } = this;
    if (!metadata || !screen) {
      this.becomeEligible(NOT_ELIGIBLE);
      return;
    }
    const { isZelkEmployee, audienceIds, inNetwork, connected } = member;
    const texts = [screen, JSON.stringify(metadata), isZelkEmployee, JSON.stringify(audienceIds), inNetwork, connected];
    const key = texts.join(':');
    const cached = this.cachedEligibilityResults.get(key);
    if (cached) {
      this.becomeEligible(cached);
      return;
    }
    setTimeout(() => {
      try {
        const result = checkIfUpdateEligible(metadata, screen, isZelkEmployee, audienceIds, inNetwork, connected);
        this.cachedEligibilityResults.set(key, result);
        this.currentEligibility = result;
        // One that waits for the next start would only cover each further screen for nothing.
        const isWaiting = this.updateStaged && this.stagedId === this.currentUpdate?.updateId;
        if (result.isEligible && !isWaiting) void this.downloadUpdate(result.isMandatory ? 'mandatory' : 'optional');
      } catch (error) {
        this.currentEligibility = NOT_ELIGIBLE;
        this.report(error, 'checkCurrentEligibility');
      }
      this.notifySubscribers();
    }, 0);
  }

  async downloadUpdate(kind: DownloadKind) {
    const isBlocking = kind !== 'optional';
    this.log('info', `Starting ${kind} download${isBlocking ? ' (blocking UI shown)' : ' (silent)'}`);
    if (this.isDownloading) {
      if (!isBlocking || this.showDownloadingUI) return;
      this.showDownloadingUI = true;
      this.notifySubscribers();
      return;
    }
    if (this.updateStaged && !isBlocking) {
      this.log('info', 'Update already staged — skipping redundant optional download');
      return;
    }
    const epoch = this.downloadEpoch;
    this.isDownloading = true;
    this.updateStaged = false;
    this.showDownloadingUI = isBlocking;
    this.notifySubscribers();
    const updateId = this.currentUpdate?.updateId ?? 'unknown';
    try {
      await this.service.fetch();
      if (epoch !== this.downloadEpoch) {
        this.log('info', 'Download complete but update was dismissed — discarding staged flag');
        return;
      }
      this.updateStaged = true;
      this.stagedId = updateId;
      this.log('info', 'Download complete — update staged, will apply on next 5min+ background return');
      this.addToHistory('UPDATE_DOWNLOAD', updateId, true);
      this.endDownload();
    } catch (error) {
      this.log('error', 'Download failed — update not staged, will retry on next foreground check', error);
      this.addToHistory('UPDATE_DOWNLOAD', updateId, false, { error: messageOf(error) });
      this.report(error, 'downloadUpdate');
      // Another download may have begun since this one was dismissed.
      if (epoch === this.downloadEpoch) this.endDownload();
    }
  }

  private endDownload() {
    this.isDownloading = false;
    this.showDownloadingUI = false;
    this.notifySubscribers();
  }

  onAppBackgrounded() {
    this.backgroundedAt = Date.now();
  }

  /** True when it started the app anew on a downloaded update. */
  async onAppForegrounded(): Promise<boolean> {
    const { backgroundedAt, backgroundThresholdMs: thresholdMs, updateStaged, isDownloading } = this;
    if (backgroundedAt === undefined) {
      this.log('info', '[OAF] Foregrounded — no background timestamp recorded, skipping');
      return false;
    }
    const elapsedMs = Date.now() - backgroundedAt;
    this.backgroundedAt = undefined;
    if (elapsedMs < thresholdMs) {
      this.log('info', '[OAF] Foregrounded — below threshold, resuming normally', { elapsedMs, thresholdMs });
      return false;
    }
    if (updateStaged) {
      this.log('info', '[OAF] Threshold met + update staged — reloading now', { elapsedMs, thresholdMs });
      this.updateStaged = false;
      return this.performReload('onAppForegrounded');
    }
    if (isDownloading) {
      this.log(
        'info',
        '[OAF] Threshold met + download in progress — update will be staged on completion and applied on next 5min+ background return',
        { elapsedMs },
      );
      return false;
    }
    this.log('info', '[OAF] Threshold met but no staged update and no active download — resuming normally', {
      elapsedMs,
      updateStaged,
      isDownloading,
      hasCurrentUpdate: this.currentUpdate !== undefined,
    });
    return false;
  }

  async performReload(operationId: string): Promise<boolean> {
    try {
      await this.service.reload({ backgroundColor: '#FAF9F6' });
      this.log('info', `[${operationId}] Reload call returned — bundle swap underway`);
      return true;
    } catch (error) {
      this.updateStaged = true;
      this.log('error', `[${operationId}] Reload call failed — staged flag restored, will retry at next foreground`, {
        error: messageOf(error),
      });
      this.report(error, operationId);
      this.notifySubscribers();
      return false;
    }
  }

  resetState() {
    this.downloadEpoch += 1;
    this.isDownloading = false;
    this.showDownloadingUI = false;
    this.currentMetadata = undefined;
    this.updateStaged = false;
    this.backgroundedAt = undefined;
    this.becomeEligible(NOT_ELIGIBLE);
  }

  async forceCheckUpdate(): Promise<UpdateCheck> {
    this.log('info', 'Force checking for update');
    this.stats.totalChecks += 1;
    this.lastCheckTime = Date.now();
    try {
      const answer = await this.service.check();
      this.log('info', 'Update check complete', { isAvailable: answer.isAvailable });
      if (answer.isAvailable) {
        this.addToHistory('UPDATE_CHECK', answer.updateId ?? 'unknown', true, { isAvailable: true });
      }
      return answer;
    } catch (error) {
      this.log('error', 'Failed to check for update', error);
      this.addToHistory('UPDATE_CHECK', 'unknown', false, { error: messageOf(error) });
      throw error;
    }
  }

  /** The update is not staged: whoever forces it also restarts the app. */
  async forceDownloadUpdate() {
    this.log('info', 'Force downloading update');
    const updateId = this.currentUpdate?.updateId ?? 'unknown';
    try {
      await this.service.fetch();
      this.stats.successfulDownloads += 1;
      this.log('info', 'Force download complete — restart manually to apply');
      this.addToHistory('UPDATE_DOWNLOAD', updateId, true);
    } catch (error) {
      this.stats.failedDownloads += 1;
      this.log('error', 'Force download failed', error);
      this.addToHistory('UPDATE_DOWNLOAD', updateId, false, { error: messageOf(error) });
      throw error;
    }
  }

  getDebugInfo() {
    const { isEligible, isMandatory, matchedRuleIds } = this.currentEligibility;
    return {
      currentUpdateId: this.currentUpdate?.updateId,
      currentlyRunning: this.currentlyRunning,
      isEligible,
      isMandatory,
      matchedRuleIds,
      ...this.member,
      currentScreen: this.currentScreenName,
      isDownloading: this.isDownloading,
      showDownloadingUI: this.showDownloadingUI,
      stats: this.stats,
      lastCheckTime: this.lastCheckTime,
      loggingEnabled: this.loggingEnabled,
    };
  }

  private becomeEligible(eligibility: UpdateEligibility) {
    this.currentEligibility = eligibility;
    this.notifySubscribers();
  }

  private notifySubscribers() {
    const { isEligible, isMandatory } = this.currentEligibility;
    const { isDownloading, showDownloadingUI } = this;
    this.lastUIState = { showUI: isEligible, isMandatory, isDownloading, showDownloadingUI };
    for (const subscriber of [...this.subscribers]) {
      try {
        subscriber(this.lastUIState);
      } catch (error) {
        this.report(error, 'notifySubscribers');
      }
    }
  }

  private log(level: LogLevel, message: string, data?: unknown) {
    if (this.loggingEnabled) updateJournal.log(level, message, data);
  }

  private addToHistory(
    event: HistoryEntry['event'],
    updateId: string,
    success: boolean,
    metadata?: HistoryEntry['metadata'],
  ) {
    if (this.loggingEnabled) updateJournal.addToHistory({ event, updateId, success, metadata });
  }

  private report(err: unknown, operationId: string) {
    handleError({ err, tags: { operationId } });
  }
}

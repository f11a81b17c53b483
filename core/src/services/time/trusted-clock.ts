import { parseInTimezone } from './date-time';
import { SECOND_MS } from './durations';
import { SYNC_CONFIG, TIMEZONE_CONFIG } from './time-config';

/** More than this between two ticks, beside the time that passed, means that somebody set the device's clock. */
const CLOCK_JUMP = 2 * SECOND_MS;

export interface ClockSurroundings {
  /** Resolves to the milliseconds by which the device's clock is behind. */
  measureClockError(): Promise<number>;
  onForeground(listener: () => void): unknown;
  onNetworkConnect(listener: () => void): unknown;
  isInForeground(): boolean;
}

/** The current time as the network knows it. Until the network has answered, the device's clock counts. */
export class TrustedClock {
  private clockError = 0;
  private lastSyncAt = Number.NEGATIVE_INFINITY;
  private isStarted = false;
  /** The device's clock was set, and the network has not told the time since. */
  private isInDoubt = false;
  private ticking: ReturnType<typeof setTimeout> | undefined;
  private readonly callbacks = new Set<() => void>();

  constructor(private readonly surroundings: ClockSurroundings) {}

  get unixTimestamp(): number {
    return Date.now() + this.clockError;
  }

  get isoTime(): string {
    return new Date(this.unixTimestamp).toISOString();
  }

  getEasternDateTimeString(): string {
    const now = parseInTimezone(new Date(this.unixTimestamp), TIMEZONE_CONFIG.EASTERN_TIMEZONE);
    return now.format('YYYY-MM-DDTHH:mm:ssZ');
  }

  getCurrentDateTime(): { datetimeStr: string } {
    return { datetimeStr: this.isoTime };
  }

  /** Calls back once a second and after each correction. Gives the way to stop. */
  registerTimeUpdateCallback(callback: () => void): () => void {
    // A wrapper of its own, so that the same function can be registered twice.
    const entry = () => callback();
    this.callbacks.add(entry);
    this.start();
    if (this.ticking === undefined) this.scheduleTick();
    return () => {
      this.callbacks.delete(entry);
      if (this.callbacks.size > 0) return;
      clearTimeout(this.ticking);
      this.ticking = undefined;
    };
  }

  /** Begins to synchronise for as long as the app lives. More calls do nothing. */
  start(): void {
    if (this.isStarted) return;
    this.isStarted = true;
    const sync = () => void this.synchronise();
    setInterval(() => this.surroundings.isInForeground() && sync(), SYNC_CONFIG.SYNC_INTERVAL_MS);
    if (SYNC_CONFIG.SYNC_ON_FOREGROUND) this.surroundings.onForeground(sync);
    if (SYNC_CONFIG.SYNC_ON_NETWORK_CONNECT) this.surroundings.onNetworkConnect(sync);
    sync();
  }

  private async synchronise() {
    const now = performance.now();
    if (now - this.lastSyncAt < SYNC_CONFIG.MIN_SYNC_INTERVAL_MS) return;
    this.lastSyncAt = now;
    const wasInDoubt = this.isInDoubt;
    this.isInDoubt = false;
    try {
      this.clockError = Math.round(await this.surroundings.measureClockError());
      this.tell();
    } catch {
      // What was known before still serves, and the next turn comes soon.
      this.isInDoubt ||= wasInDoubt;
    }
  }

  private tell() {
    for (const callback of [...this.callbacks]) {
      if (this.callbacks.has(callback)) callback();
    }
  }

  /** On the full second, so that all countdowns of a screen change together. */
  private scheduleTick() {
    const device = Date.now();
    const steady = performance.now();
    this.ticking = setTimeout(
      () => {
        this.scheduleTick();
        const jump = Date.now() - device - (performance.now() - steady);
        if (Math.abs(jump) > CLOCK_JUMP) this.isInDoubt = true;
        if (this.isInDoubt) void this.synchronise();
        this.tell();
      },
      SECOND_MS - (this.unixTimestamp % SECOND_MS),
    );
  }
}

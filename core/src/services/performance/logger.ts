/**
 * Keeps the latest 100 messages of the performance tools in a list and counts them on request. The
 * four level methods and the four topic methods end in log(), which stamps the time and hands the
 * entry to addToHistory(). The topic methods fix both level and source: navigation and network are
 * 'debug', report is 'info', issue is 'warn'. The two constant lists give the types their members
 * and getStats() its keys.
 */
const LEVELS = ['debug', 'info', 'warn', 'error'] as const;
const SOURCES = ['navigation', 'network', 'report', 'issue', 'system'] as const;
type Level = (typeof LEVELS)[number];
type Source = (typeof SOURCES)[number];

export interface PerformanceLogEntry {
  timestamp: number;
  level: Level;
  message: string;
  data?: unknown;
  source: Source;
}

/** What the performance tools say of themselves, kept in memory alone. */
export class PerformanceLogger {
  readonly maxLogHistory = 100;
  private logHistory: PerformanceLogEntry[] = [];

  addToHistory(entry: PerformanceLogEntry) {
    this.logHistory.push(entry);
    // The newest 100 stay; the 101st entry pushes out the first.
    if (this.logHistory.length > this.maxLogHistory) this.logHistory = this.logHistory.slice(-this.maxLogHistory);
  }

  getLogHistory = (): PerformanceLogEntry[] => [...this.logHistory];

  clearHistory() {
    this.logHistory = [];
  }

  /**
   * The default also applies when undefined is passed, so the level methods yield 'system' when
   * they are given no source.
   */
  private log(level: Level, message: string, data?: unknown, source: Source = 'system') {
    this.addToHistory({ timestamp: Date.now(), level, message, data, source });
  }

  debug = (message: string, data?: unknown, source?: Source) => this.log('debug', message, data, source);
  info = (message: string, data?: unknown, source?: Source) => this.log('info', message, data, source);
  warn = (message: string, data?: unknown, source?: Source) => this.log('warn', message, data, source);
  error = (message: string, data?: unknown, source?: Source) => this.log('error', message, data, source);

  logNavigation = (message: string, data?: unknown) => this.debug(`Navigation: ${message}`, data, 'navigation');
  logNetwork = (message: string, data?: unknown) => this.debug(`Network: ${message}`, data, 'network');
  logReport = (message: string, data?: unknown) => this.info(`Report: ${message}`, data, 'report');
  logIssue = (message: string, data?: unknown) => this.warn(`Issue: ${message}`, data, 'issue');

  getStats() {
    // Starts from the known keys, so a level or source with no entries shows up as 0.
    // Object.fromEntries types its keys as plain string, hence the cast.
    const count = <Key extends string>(keys: readonly Key[], read: (entry: PerformanceLogEntry) => Key) =>
      Object.fromEntries(
        keys.map((key) => [key, this.logHistory.filter((entry) => read(entry) === key).length]),
      ) as Record<Key, number>;
    return {
      totalLogEntries: this.logHistory.length,
      entriesByLevel: count(LEVELS, ({ level }) => level),
      entriesBySource: count(SOURCES, ({ source }) => source),
    };
  }

  exportLogs = () => null;
}

export const performanceLogger = new PerformanceLogger();

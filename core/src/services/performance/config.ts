/*
 * Holds the limits, intervals and exclusions that the performance tools share. The on/off switch
 * alone is live: it is read from storage at each access, while the rest are plain values fixed in
 * code.
 */
import { HOUR_MS } from '@core/services/time/durations';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

/**
 * A null or undefined reading counts as off.
 */
export const getPerformanceMonitoringEnabled = (): boolean =>
  zelkStorage.getBoolean(appKeys.PERFORMANCE_MONITORING_ENABLED) ?? false;

/** Times are milliseconds. */
export const PERFORMANCE_CONFIG = {
  // A getter, so a changed switch shows at the next read. PerformanceMonitor copies the value once
  // when it is built and then follows setEnabled().
  get ENABLED() {
    return getPerformanceMonitoringEnabled();
  },
  MAX_EVENTS: 1000,
  NAVIGATION_TIMEOUT_THRESHOLD: 300,
  CONCURRENT_REQUEST_THRESHOLD: 5,
  SLOW_REQUEST_THRESHOLD: 1000,
  REPORT_INTERVAL: 30_000,
  DATA_COLLECTION_WINDOW: HOUR_MS,
  NETWORK: {
    TRACK_TIMING: true,
    TRACK_FAILURES: true,
    TRACK_CANCELLATIONS: true,
    EXCLUDE_URLS: [/analytics/, /tracking/, /metrics/, /logging/],
    EXCLUDE_METHODS: ['HEAD', 'OPTIONS'],
  },
  NAVIGATION: {
    TRACK_TAB_PRESS: true,
    TRACK_TAB_FOCUS: true,
    TRACK_TAB_BLUR: true,
    TRACK_MOUNT: true,
    TRACK_UNMOUNT: true,
    EXCLUDE_TABS: [] as string[],
  },
  ANALYSIS: { MIN_SAMPLES: 3, CONFIDENCE_LEVEL: 0.95, PERCENTILES: { FAST: 0.75, SLOW: 0.95 } },
  MEMORY: { AUTO_CLEANUP: true, CLEANUP_INTERVAL: 300_000, MAX_EVENT_AGE: 7_200_000 },
};

export const PERFORMANCE_FEATURES = {
  AUTO_BOTTLENECK_DETECTION: true,
  TREND_ANALYSIS: true,
  COMPARATIVE_ANALYSIS: true,
  REAL_TIME_ALERTS: false,
  DATA_EXPORT: false,
  DASHBOARD: false,
} as const;

export const PERFORMANCE_ALERTS = {
  CRITICAL_NAVIGATION_TIME: 1000,
  WARNING_NAVIGATION_TIME: 500,
  CRITICAL_CONCURRENT_REQUESTS: 10,
  WARNING_CONCURRENT_REQUESTS: 7,
  FAILED_REQUEST_RATE_THRESHOLD: 0.1,
  MEMORY_USAGE_THRESHOLD: 50 * 1024 * 1024,
} as const;

/**
 * The span that detectPerformanceIssues() in the monitor treats as recent.
 */
export const ONE_HOUR = HOUR_MS;

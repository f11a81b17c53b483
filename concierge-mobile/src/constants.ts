export const THINKING_INDICATOR = { MIN_DISPLAY_MS: 800, STATE_ROTATION_MIN_MS: 1200, STATE_ROTATION_MAX_MS: 2200 };

export const PROMPT_CHIP_WIDTH_RATIO = 0.6;

export const vibrationOptions = { enableVibrateFallback: true, ignoreAndroidSystemSettings: false };

export const themeTypes = { Light: 'light', Dark: 'dark', System: 'system' } as const;

export const OmnisearchTrackingEvents = { OMNISEARCH_RESULTS_CLICK: 'omnisearch-results-click' } as const;

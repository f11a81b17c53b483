/** What the app itself keeps in the key-value store. A feature's own keys stand in that feature. */
export const appKeys = {
  API_HOST_KEY: 'app.apiHost',
  APP_VERSION: 'app.version',
  DATO_CONFIGS: 'app.contentConfigs',
  DISABLE_FULL_WINDOW_OVERLAY: 'app.disableFullWindowOverlay',
  LOCAL_PASSKEY: 'passkeys.usedHere',
  MAP_READY: 'app.mapReady',
  MARKETPLACE_REDESIGN_OVERRIDE: 'app.marketplaceRedesignOverride',
  OTA_FORCE_FOREGROUND_RELOAD: 'app.otaForceForegroundReload',
  PASSKEY_LOGIN_ELIGIBLE: 'app.passkeyLoginEligible',
  PERFORMANCE_MONITORING_ENABLED: 'app.performanceMonitoringEnabled',
  RESTART_LINK: 'app.restartLink',
  STARTUP_PROFILER_ENABLED: 'app.startupProfilerEnabled',
  TAB_REDESIGN_ACTIVE: 'app.tabRedesignActive',
  UNLEASH_CACHED_TOGGLES: 'app.flags.cachedToggles',
  UNLEASH_ENV_OVERRIDE: 'app.flags.environmentOverride',
  UPDATE_HISTORY: 'app.update.history',
  UPDATE_LOG: 'app.update.log',
} as const;

/** Where older versions kept the session. The secure token store takes these over and removes them. */
export const authKeys = {
  ID_TOKEN: 'auth.idToken',
  ACCESS_TOKEN: 'auth.accessToken',
  REFRESH_TOKEN_COOKIE: 'auth.refreshTokenCookie',
  /** Also the name of the cookie that it holds. */
  FA_RT_COOKIE: 'fa-rt',
} as const;

/** Names in the secure storage; older versions kept both values here in plain text. */
export const securityKeys = {
  DEVICE_TOKEN: 'security.deviceToken',
  SNA_TOKEN: 'security.snaToken',
} as const;

export const userKeys = {
  FIRST_NAME: 'user.firstName',
  LAST_NAME: 'user.lastName',
  ACCOUNT_CREATED_ON: 'user.accountCreatedOn',
  IS_LOYALTY_MEMBER: 'user.isLoyaltyMember',
  ZELK_MEMBER_ID: 'user.zelkMemberId',
  CURRENT_TIER_NAME: 'user.currentTierName',
} as const;

export const locationKeys = { DEFAULT_HOME_LOCATION: 'location.defaultHome' } as const;

export const paymentKeys = { PAYMENT_METHOD: 'payment.method' } as const;

/** A push link that waits until the app can open it. */
export const BRAZE_DEEP_LINK = 'push.deepLink';

export const BASE_API_HOST = 'baseApiHost';
export const APP_THEME = 'appTheme';

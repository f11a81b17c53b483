export interface RecommendedAppVersion {
  isAppBelowRecommendedVersion: boolean;
  updateMessage: string;
  updateButtonText: string;
}

export interface AppConfigState {
  isProd: boolean;
  isStaging: boolean;
  isDev: boolean;
  isAppBelowMinimumVersion: boolean;
  recommendedAppVersion: RecommendedAppVersion;
  isMandatoryUpdateShown: boolean;
  /** False while the member looks at something else. */
  isInForeground: boolean;
}

/** `/version.json` of the website. */
export interface VersionDocument {
  minimumVersion?: string;
}

/** The content service's answer about the version to recommend. */
export interface AppVersioningAnswer {
  appVersioning?: {
    recommendedVersion?: string | null;
    updateMessage?: string | null;
    updateButtonText?: string | null;
  } | null;
}

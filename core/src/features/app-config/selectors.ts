import { useSelector } from 'react-redux';
import type { AppConfigState } from './types';

interface AppConfigRoot {
  appConfig: AppConfigState;
}

export const selectAppConfig = (state: AppConfigRoot) => state.appConfig;
export const selectIsProd = (state: AppConfigRoot) => state.appConfig.isProd;
export const selectIsStaging = (state: AppConfigRoot) => state.appConfig.isStaging;
export const selectIsDev = (state: AppConfigRoot) => state.appConfig.isDev;
export const selectIsAppBelowMinimumVersion = (state: AppConfigRoot) => state.appConfig.isAppBelowMinimumVersion;
export const selectIsAppBelowRecommendedVersion = (state: AppConfigRoot) =>
  state.appConfig.recommendedAppVersion.isAppBelowRecommendedVersion;
export const selectAppUpdateMessage = (state: AppConfigRoot) => state.appConfig.recommendedAppVersion.updateMessage;
export const selectAppUpdateButtonText = (state: AppConfigRoot) =>
  state.appConfig.recommendedAppVersion.updateButtonText;

/** Why the app can't be used before it is updated. */
export type BlockingUpdate = 'belowMinimumVersion' | 'mandatoryUpdate';

const selectBlockingUpdate = ({ appConfig }: AppConfigRoot): BlockingUpdate | null => {
  if (appConfig.isAppBelowMinimumVersion) return 'belowMinimumVersion';
  return appConfig.isMandatoryUpdateShown ? 'mandatoryUpdate' : null;
};

export const useBlockingUpdate = () => useSelector(selectBlockingUpdate);
export const useIsBlockingUpdateVisible = () => useBlockingUpdate() !== null;

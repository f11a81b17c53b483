import { fetchAppConfig, fetchRecommendedAppVersion } from '@core/features/app-config/requests';
import { selectInitialFlagsFetched } from '@core/features/flags/state';
import type { AppDispatch } from '@core/features/store/create-store';
import { useLoad } from '@core/features/store/use-load';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { hideSplash } from '@platform/splash';
import { startUpMetrics } from '@platform/start-up-metrics';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { sendSplashScreenMetrics, trackSplashScreenLinkingResolvedTime } from './splash-metrics';
import { recordStartupRun } from './startup-profiler';

const LONGEST_SPLASH_MS = 1000;

function once(work: () => void) {
  let isDone = false;
  return () => {
    if (isDone) return;
    isDone = true;
    work();
  };
}

function showApp() {
  hideSplash();
  try {
    startUpMetrics.markInteractive();
  } catch {
    // Measuring must not keep the app from showing.
  }
  sendSplashScreenMetrics();
  if (zelkStorage.getBoolean(appKeys.STARTUP_PROFILER_ENABLED)) recordStartupRun();
}

/** Ends the start: the splash goes when the navigator is ready, or after a second whatever happens. */
export function useHideSplashScreen(dispatch: AppDispatch, ready: boolean) {
  const [hide] = useState(() => {
    trackSplashScreenLinkingResolvedTime();
    return once(showApp);
  });

  useEffect(() => {
    if (ready) {
      hide();
      return;
    }
    const timer = setTimeout(hide, LONGEST_SPLASH_MS);
    return () => clearTimeout(timer);
  }, [ready, hide]);

  useLoad(true, () => dispatch(fetchAppConfig()));

  // The flags may name the content service that answers this.
  const hasFlags = useSelector(selectInitialFlagsFetched);
  useLoad(hasFlags, () => dispatch(fetchRecommendedAppVersion()));
}

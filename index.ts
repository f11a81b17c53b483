import './src/start-up/start-stamp';
import './src/start-up/new-version';
import './src/start-up/early-fonts';
import { appConfiguration } from '@core/services/config/app-configuration';
import { crashReporting } from '@platform/crash-reporting';
import { keepSplash } from '@platform/splash';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { App } from './src/App';
import { startCrashReports } from './src/start-up/crash-reports';
import { applyPolyfills } from './src/start-up/polyfills';

applyPolyfills();
startCrashReports();
keepSplash(150);

const Root = crashReporting.wrapRoot(App);
AppRegistry.registerComponent(appConfiguration.name, () => Root);

const isAt = (path: string) => globalThis.location?.pathname?.startsWith(path);

// The design kit on show; members' builds have none. The condition stands in full: the bundler leaves out what it rules out.
if (process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT !== 'production' && isAt('/gallery')) {
  void import('./src/GalleryRoot').then(({ GalleryRoot }) => {
    registerRootComponent(GalleryRoot);
    globalThis.document?.getElementById('splash')?.remove();
  });
} else registerRootComponent(Root);

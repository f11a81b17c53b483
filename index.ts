import './src/start-up/start-stamp';
import { appConfiguration } from '@core/services/config/app-configuration';
import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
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

const opensGallery = IS_LOWER_ENVIRONMENT && globalThis.location?.pathname?.startsWith('/gallery');

/** The design kit on show; only in builds made for testing. */
async function showGallery() {
  const { GalleryRoot } = await import('./src/GalleryRoot');
  registerRootComponent(GalleryRoot);
  document.getElementById('splash')?.remove();
}

if (opensGallery) void showGallery();
else registerRootComponent(Root);

import { registerRootComponent } from 'expo';
import { IS_LOWER_ENVIRONMENT } from './core/src/services/config/environment';
import { App } from './src/App';

const opensGallery = IS_LOWER_ENVIRONMENT && globalThis.location?.pathname?.startsWith('/gallery');

if (opensGallery) void import('./src/GalleryRoot').then(({ GalleryRoot }) => registerRootComponent(GalleryRoot));
else registerRootComponent(App);

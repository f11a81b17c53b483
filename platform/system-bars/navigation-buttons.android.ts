import { requireNativeModule } from 'expo';

/** Our own native module. */
interface NavigationBarModule {
  setButtons(style: 'light' | 'dark'): Promise<void>;
}

const navigationBar = requireNativeModule<NavigationBarModule>('NavigationBar');

export const setNavigationButtons = (style: 'light' | 'dark') => void navigationBar.setButtons(style).catch(() => {});

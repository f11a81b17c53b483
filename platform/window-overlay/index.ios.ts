import type { WindowOverlay } from './index';

export const windowOverlay = lookUp();

function lookUp(): WindowOverlay | undefined {
  try {
    return require('react-native-screens').FullWindowOverlay;
  } catch {
    // An app built without the overlay draws through the portal instead.
    return undefined;
  }
}

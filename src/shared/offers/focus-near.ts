import type { HostInstance } from 'react-native';

/** Phones move the focus by what is on the screen, and scroll along. */
export const observeFocusNear = (_view: HostInstance, _onNear: () => void) => () => {};

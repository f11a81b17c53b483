// The one entry for surfaces under controls and sheets. The kit's own controls import the modules behind it.
export { PressableWrapper as ChromeInteraction } from '../controls/buttons/PressableWrapper';
export { ChromeMaterial } from './ChromeMaterial';
export { ChromeOnMaterial } from './ChromeOnMaterial';
export { ChromeOverlay } from './ChromeOverlay';
export * from './chrome-rules';

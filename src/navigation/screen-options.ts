import { isIOS } from '@core/services/config/platform-facts';
import type { ScreenOptions } from '@core/services/navigation/route-entry';
import { MODAL_PRESENTATIONS } from '@kit/surfaces/insets/screen-presentation';

export const isModal = (presentation: unknown) => presentation !== undefined && presentation !== 'card';

/** Such a screen keeps no room for the status bar. Only iPhones draw a modal as a card below it. */
export const startsBelowStatusBar = (presentation: unknown) =>
  presentation === 'formSheet' || (isIOS && MODAL_PRESENTATIONS.includes(presentation as string));

/** Whoever opens a screen may ask for it as a modal; one that has a presentation of its own keeps it. */
export function presented(options: ScreenOptions = {}, params: object | undefined): ScreenOptions {
  const asked = (params as { presentation?: ScreenOptions['presentation'] } | undefined)?.presentation;
  return asked && !options.presentation ? { ...options, presentation: asked } : options;
}

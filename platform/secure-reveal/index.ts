import { findVgsModule } from './stand-in';
import type { VgsModule } from './types';

/** `null` once it is known to be missing. */
let found: VgsModule | null | undefined;

function vgsModule(): VgsModule {
  if (found === undefined) {
    try {
      found = findVgsModule();
    } catch {
      found = null;
    }
  }
  if (!found) throw new Error('ZelkVgsModule is not available in this environment');
  return found;
}

/** Every operation throws in a build without the module. */
export const ZelkVgsModule: VgsModule = {
  initShow: () => vgsModule().initShow(),
  revealData: (request) => vgsModule().revealData(request),
  copyToClipboard: () => vgsModule().copyToClipboard(),
  copyToClipboardForCard: (cardRef) => vgsModule().copyToClipboardForCard(cardRef),
  cleanupCardLabels: (cardRef) => vgsModule().cleanupCardLabels(cardRef),
  resetShow: () => vgsModule().resetShow(),
  giftCardInit: () => vgsModule().giftCardInit(),
  giftCardRevealData: (request) => vgsModule().giftCardRevealData(request),
  giftCardCopyToClipboard: () => vgsModule().giftCardCopyToClipboard(),
};

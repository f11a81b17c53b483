import { within } from '@platform/time-limit';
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

/** The module knows no time limit of its own, and a screen would show a lost connection as loading for good. */
const LONGEST_ANSWER_MS = 30_000;
const inTime = (revealed: Promise<void>) => within(LONGEST_ANSWER_MS, revealed, 'The vault timed out');

/** Every operation throws in a build without the module. */
export const ZelkVgsModule: VgsModule = {
  initShow: () => vgsModule().initShow(),
  revealData: (request) => inTime(vgsModule().revealData(request)),
  copyToClipboard: () => vgsModule().copyToClipboard(),
  copyToClipboardForCard: (cardRef) => vgsModule().copyToClipboardForCard(cardRef),
  cleanupCardLabels: (cardRef) => vgsModule().cleanupCardLabels(cardRef),
  resetShow: () => vgsModule().resetShow(),
  giftCardInit: () => vgsModule().giftCardInit(),
  giftCardRevealData: (request) => inTime(vgsModule().giftCardRevealData(request)),
  giftCardCopyToClipboard: () => vgsModule().giftCardCopyToClipboard(),
};

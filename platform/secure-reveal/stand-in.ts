import { copyText } from '@platform/clipboard';
import { partnerAddress } from '@platform/partner-sheet/partner-address';
import { assertStandInsEnabled } from '@platform/stand-in';
import type { RevealRequest, SecureLabelProps, VgsModule } from './types';

const GIFT_CARD = 'gift-card';

/** By card reference. Only this folder reads it. */
const revealed = new Map<string, Record<string, string>>();
const labels = new Set<() => void>();
/** Bumped by every clean-up, so that an answer that comes after it isn't kept. */
let generation = 0;

function redraw() {
  for (const draw of labels) draw();
}

export function subscribeLabel(draw: () => void) {
  labels.add(draw);
  return () => void labels.delete(draw);
}

export const readLabel = ({ cardRef, field }: Pick<SecureLabelProps, 'cardRef' | 'field'>) =>
  revealed.get(cardRef)?.[field];

async function reveal({ path, headers, cardRef }: RevealRequest) {
  const started = generation;
  const response = await fetch(`${partnerAddress}/secure-reveal${path}`, { headers });
  if (!response.ok) throw new Error(`The vault answered ${response.status}`);
  const fields = await response.json();
  if (started !== generation) return;
  revealed.set(cardRef, fields);
  redraw();
}

function forget(cardRef?: string) {
  generation += 1;
  if (cardRef) revealed.delete(cardRef);
  else revealed.clear();
  redraw();
}

async function copy(cardRef: string, field: string) {
  const text = readLabel({ cardRef, field });
  if (!text) throw new Error('Nothing has been revealed');
  await copyText(text.replaceAll(' ', ''));
}

/** Stands in for the vault's native module. */
export function findVgsModule(): VgsModule {
  assertStandInsEnabled('Secure reveal');
  return {
    initShow: () => forget(),
    revealData: reveal,
    copyToClipboard: () => copy([...revealed.keys()].findLast((cardRef) => cardRef !== GIFT_CARD) ?? '', 'number'),
    copyToClipboardForCard: (cardRef) => copy(cardRef, 'number'),
    cleanupCardLabels: forget,
    resetShow: () => forget(),
    giftCardInit: () => forget(GIFT_CARD),
    giftCardRevealData: (request) => reveal({ ...request, cardRef: GIFT_CARD }),
    giftCardCopyToClipboard: () => copy(GIFT_CARD, 'code'),
  };
}

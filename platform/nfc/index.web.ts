import { askPartner } from '@platform/partner-sheet';
import { areStandInsEnabled } from '@platform/stand-in';
import type { CardReader, NfcTag } from './types';

/** What the local service keeps beside the reader that browsers lack: cards, each with what its chip says now. */
const CARDS = '/-/partner/card-reader/cards';

interface Card {
  name: string;
  uri: string;
}

const readCards = async (): Promise<Card[] | undefined> => {
  if (!areStandInsEnabled()) return undefined;
  const answer = await fetch(CARDS).catch(() => undefined);
  return answer?.ok ? answer.json() : undefined;
};

const HTTPS = 0x04;

const tagOf = ({ uri }: Card): NfcTag => ({
  ndefMessage: [
    { tnf: 1, type: [0x55], payload: [HTTPS, ...new TextEncoder().encode(uri.replace(/^https:\/\//, ''))] },
  ],
});

let scan: AbortController | undefined;

/** Stands in for the reader: the member picks the card that is held to it. */
async function chooseCard(cards: Card[], prompt: string, signal: AbortSignal): Promise<NfcTag | undefined> {
  const choice = await askPartner({
    partner: 'Card reader',
    icon: 'contactless-payment-regular',
    title: 'Ready to scan',
    message: prompt,
    choices: Object.fromEntries(cards.map(({ name, uri }) => [uri, { title: name, icon: 'credit-card-regular' }])),
    signal,
  });
  const card = cards.find(({ uri }) => uri === choice);
  return card && tagOf(card);
}

export const cardReader: CardReader = {
  start: async () => {},
  isSupported: async () => (await readCards()) !== undefined,
  isEnabled: async () => true,
  openSettings: async () => {},
  async readTag(prompt) {
    // Before the cards are there: the member may leave while they load.
    scan = new AbortController();
    const { signal } = scan;
    const cards = await readCards();
    if (!cards) throw new Error('No card reader');
    return chooseCard(cards, prompt, signal);
  },
  stop: async () => scan?.abort(),
};

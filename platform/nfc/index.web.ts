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

const STYLE = `border:0;border-radius:20px;padding:20px;width:min(320px,calc(100vw - 40px));display:grid;gap:12px;
  font:16px/1.4 HankenGrotesk_500Medium,system-ui,sans-serif;color:#14161d;background:#fff`;
const BUTTON = `font:inherit;min-height:48px;border:0;border-radius:999px;color:#14161d;background:#eceae2`;

let openSheet: HTMLDialogElement | undefined;

/** Stands in for the reader: whoever tries the app chooses which card is held to it. */
function chooseCard(cards: Card[], prompt: string): Promise<NfcTag | undefined> {
  openSheet?.close();
  const sheet = document.createElement('dialog');
  const title = document.createElement('div');
  title.id = 'card-reader-title';
  title.textContent = prompt;
  sheet.setAttribute('aria-labelledby', title.id);
  sheet.style.cssText = STYLE;
  sheet.append(title);
  return new Promise((resolve) => {
    const add = (text: string, tag?: NfcTag) => {
      const button = document.createElement('button');
      button.textContent = text;
      button.style.cssText = BUTTON;
      button.onclick = () => {
        resolve(tag);
        sheet.close();
      };
      sheet.append(button);
    };
    for (const card of cards) add(card.name, tagOf(card));
    add('Take the card away');
    sheet.onclose = () => {
      resolve(undefined);
      sheet.remove();
      if (openSheet === sheet) openSheet = undefined;
    };
    openSheet = sheet;
    document.body.append(sheet);
    sheet.showModal();
  });
}

export const cardReader: CardReader = {
  start: async () => {},
  isSupported: async () => (await readCards()) !== undefined,
  isEnabled: async () => true,
  openSettings: async () => {},
  async readTag(prompt) {
    const cards = await readCards();
    if (!cards) throw new Error('No card reader');
    return chooseCard(cards, prompt);
  },
  stop: async () => openSheet?.close(),
};

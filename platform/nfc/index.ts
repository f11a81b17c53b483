import type { CardReader, NfcTag } from './types';

/** Loaded when a card is asked for: on a phone without the reader's native side the package fails as it loads. */
const kit = () => import('react-native-nfc-manager');

let finish: ((tag?: NfcTag) => void) | undefined;

function end(tag?: NfcTag) {
  const settle = finish;
  finish = undefined;
  settle?.(tag);
}

/** An iPhone tells once more that the scan is over, which the next one must not hear. */
const CLOSING_MS = 50;

async function letGo() {
  const { default: reader } = await kit();
  // Whatever it says to that.
  await reader.unregisterTagEvent().catch(() => {});
  await new Promise((resolve) => setTimeout(resolve, CLOSING_MS));
}

export const cardReader: CardReader = {
  start: async () => (await kit()).default.start(),
  isSupported: async () => (await kit()).default.isSupported(),
  isEnabled: async () => (await kit()).default.isEnabled(),
  openSettings: async () => {
    await (await kit()).default.goToNfcSetting();
  },

  async readTag(prompt) {
    const { default: reader, NfcAdapter, NfcEvents } = await kit();
    end();
    const found = new Promise<NfcTag | undefined>((resolve) => {
      finish = resolve;
    });
    reader.setEventListener(NfcEvents.DiscoverTag, (tag: NfcTag) => {
      // One scan reads one tag. The next may start once the reader has let go of this one.
      reader.setEventListener(NfcEvents.DiscoverTag, null);
      reader.setEventListener(NfcEvents.SessionClosed, null);
      void letGo().then(() => end(tag));
    });
    reader.setEventListener(NfcEvents.SessionClosed, () => end());
    await reader.registerTagEvent({
      alertMessage: prompt,
      invalidateAfterFirstRead: true,
      // An Android phone reads no kind of card but those that are named; left to itself it opens the card's address.
      isReaderModeEnabled: true,
      readerModeFlags: NfcAdapter.FLAG_READER_NFC_A | NfcAdapter.FLAG_READER_NFC_B,
    });
    return found;
  },

  async stop() {
    end();
    await letGo();
  },
};

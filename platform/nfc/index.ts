import NfcManager, { NfcEvents } from 'react-native-nfc-manager';
import type { CardReader, NfcTag } from './types';

let finish: ((tag?: NfcTag) => void) | undefined;

function end(tag?: NfcTag) {
  const settle = finish;
  finish = undefined;
  NfcManager.setEventListener(NfcEvents.DiscoverTag, null);
  NfcManager.setEventListener(NfcEvents.SessionClosed, null);
  settle?.(tag);
}

export const cardReader: CardReader = {
  start: () => NfcManager.start(),
  isSupported: () => NfcManager.isSupported(),
  isEnabled: () => NfcManager.isEnabled(),
  openSettings: async () => {
    await NfcManager.goToNfcSetting();
  },

  readTag: (prompt) =>
    new Promise((resolve, reject) => {
      end();
      finish = resolve;
      NfcManager.setEventListener(NfcEvents.DiscoverTag, (tag: NfcTag) => {
        // One scan reads one tag; a reader that won't stop is none of the member's business.
        NfcManager.unregisterTagEvent().catch(() => {});
        end(tag);
      });
      NfcManager.setEventListener(NfcEvents.SessionClosed, () => end());
      const options = { alertMessage: prompt, invalidateAfterFirstRead: true, isReaderModeEnabled: true };
      NfcManager.registerTagEvent(options).catch((error: unknown) => {
        if (finish === resolve) finish = undefined;
        reject(error);
      });
    }),

  async stop() {
    end();
    await NfcManager.unregisterTagEvent().catch(() => {});
  },
};

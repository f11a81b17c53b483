import { fillField } from '@platform/card-vault/collector';
import type { VaultCollector } from '@platform/card-vault/types';
import { askPartner } from '@platform/partner-sheet';

/** The inputs of the vault's form that a scan fills, by name. */
export interface ScannedFields {
  cardNumber: string;
  expirationDate: string;
}

export interface CardScanClient {
  /** Opens the camera. What it reads goes straight into the vault's inputs; rejects when nothing was read. */
  scanCard(): Promise<void>;
}

/** A card that no issuer ever gave out, good for two more years. */
const SCANNED = { number: '5555 5555 5555 4444', isoYear: () => new Date().getFullYear() + 2 };

/** Stands in for the partner's scanner, which can't be had here: whoever tries the app says what it saw. */
export function createCardScanClient(collector: VaultCollector, fields: ScannedFields): CardScanClient {
  return {
    async scanCard() {
      const choice = await askPartner({
        partner: 'Card scanner',
        question: 'Hold the card in front of the camera.',
        choices: {
          read: 'The card is read',
          permission: 'The camera permission is missing',
          initialize: 'The scanner doesn’t start',
          cancel: 'Cancel',
        },
      });
      if (choice === 'permission') throw new Error('Camera permission denied');
      if (choice === 'initialize') throw new Error('Could not initialize the scanner');
      if (choice !== 'read') throw new Error('Canceled by the member');
      fillField(collector, fields.cardNumber, SCANNED.number);
      fillField(collector, fields.expirationDate, `12/${String(SCANNED.isoYear()).slice(2)}`);
    },
  };
}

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

/** Stands in for the card-scanning partner's SDK. */
export function createCardScanClient(collector: VaultCollector, fields: ScannedFields): CardScanClient {
  return {
    async scanCard() {
      const expirationDate = `12/${String(SCANNED.isoYear()).slice(2)}`;
      const choice = await askPartner({
        partner: 'Card scanner',
        icon: 'scan-regular',
        title: 'We found your card',
        message: 'Check the details before you continue.',
        details: { Card: `Mastercard ••••${SCANNED.number.slice(-4)}`, Expires: expirationDate },
        choices: { read: 'Use this card' },
        simulate: { permission: 'Camera permission is missing', initialize: 'Scanner fails to start' },
      });
      if (choice === 'permission') throw new Error('Camera permission denied');
      if (choice === 'initialize') throw new Error('Could not initialize the scanner');
      if (choice !== 'read') throw new Error('Canceled by the member');
      fillField(collector, fields.cardNumber, SCANNED.number);
      fillField(collector, fields.expirationDate, expirationDate);
    },
  };
}

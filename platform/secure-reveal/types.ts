import type { Symbology } from './draw-barcode';

export interface RevealRequest {
  /** The service's path that answers with the secret fields. */
  path: string;
  headers: Record<string, string>;
  /** Names the labels that show the answer. */
  cardRef: string;
}

/** Fetches, shows and copies card numbers and codes. The app's code never gets them. */
export interface VgsModule {
  initShow(): void;
  revealData(request: RevealRequest): Promise<void>;
  copyToClipboard(): Promise<void>;
  copyToClipboardForCard(cardRef: string): Promise<void>;
  cleanupCardLabels(cardRef: string): void;
  resetShow(): void;
  giftCardInit(): void;
  /** Fills the labels whose `cardRef` is "gift-card". */
  giftCardRevealData(request: Omit<RevealRequest, 'cardRef'>): Promise<void>;
  giftCardCopyToClipboard(): Promise<void>;
}

export interface SecureLabelProps {
  cardRef: string;
  /** A field of the service's answer. */
  field: string;
  /** Shown until the field is revealed. */
  placeholder: string;
  style: { color: string; fontFamily: string; fontSize: number };
  testID?: string;
}

export interface SecureBarcodeProps extends Pick<SecureLabelProps, 'cardRef' | 'field' | 'testID'> {
  symbology: Symbology;
  /** Shown for a code that the symbology can't encode. */
  unavailable: string;
  height: number;
}

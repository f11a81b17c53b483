export type VaultEnvironment = 'live' | 'sandbox';

export type VaultFieldType =
  | 'card-number'
  | 'expiration-date'
  | 'security-code'
  /** Of an address in the United States. */
  | 'zip-code'
  /** Of an address anywhere. */
  | 'postal-code'
  | 'text';

export type VaultCardBrand = 'VISA' | 'MASTERCARD' | 'AMEX' | 'DISCOVER';

/** All that the app ever learns of what was typed. */
export interface VaultFieldState {
  isValid: boolean;
  isEmpty: boolean;
  isFocused: boolean;
  /** Of a complete card number. */
  last4?: string;
  /** Of a complete card number, if its network is known. */
  cardBrand?: VaultCardBrand;
}

/** How the vault writes a date: as one text, or as the two fields `expirationMonth` and `expirationYear`. */
export type ExpirationFormat = 'MM/YYYY' | 'month-and-year';

export interface VaultAnswer {
  status: number;
  response: { ok: boolean; json(): Promise<unknown> };
}

export interface VaultCollector {
  /** Sent with the next submits. */
  setCustomHeaders(headers: Record<string, string>): void;
  /**
   * Sends a body to a path of the service by way of the vault, which puts the value of the field `cvv` in place of
   * "{{cvv}}". Without a body every field goes along under its own name.
   */
  submit(path: string, method: string, extraData?: object, body?: object): Promise<VaultAnswer>;
}

export interface VaultInputProps {
  collector: VaultCollector;
  name: string;
  type: VaultFieldType;
  /** What a screen reader calls the field. */
  label: string;
  placeholder?: string;
  expirationFormat?: ExpirationFormat;
  isDisabled?: boolean;
  hasError?: boolean;
  onStateChange: (state: VaultFieldState) => void;
  /** The Enter key of a browser. */
  onEnter?: () => void;
  color: string;
  placeholderColor: string;
  fontFamily: string;
  testID?: string;
}

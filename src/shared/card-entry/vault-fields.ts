import { type Country, HOME_COUNTRY } from '@core/services/format/countries';
import type { ExpirationFormat, VaultFieldType } from '@platform/card-vault/types';

export interface VaultFieldDescription {
  /** In the vault's form, and in the placeholder that stands for the value. */
  name: string;
  label: string;
  type: VaultFieldType;
  placeholder: string;
  /** Two such fields stand side by side. */
  isHalf: boolean;
}

/** The vault hands the service a card's month with the whole year: "08/2031". */
export const expirationDateSerializer: ExpirationFormat = 'MM/YYYY';

export const VAULT_FIELDS = {
  cardNumber: {
    name: 'cardNumber',
    label: 'Card number',
    type: 'card-number',
    placeholder: '0000 0000 0000 0000',
    isHalf: false,
  },
  expirationDate: {
    name: 'expirationDate',
    label: 'Expiration date',
    type: 'expiration-date',
    placeholder: 'MM/YY',
    isHalf: true,
  },
  cvv: { name: 'cvv', label: 'Security code', type: 'security-code', placeholder: 'CVV', isHalf: true },
  zipCode: { name: 'zipCode', label: 'ZIP code', type: 'postal-code', placeholder: '00000', isHalf: true },
} as const satisfies Record<string, VaultFieldDescription>;

const { cardNumber, expirationDate, cvv, zipCode } = VAULT_FIELDS;

/** The fields of a card that is billed anywhere. */
export const CARD_FIELDS = [cardNumber, expirationDate, cvv, zipCode];

const HOME_CARD_FIELDS: VaultFieldDescription[] = [cardNumber, expirationDate, cvv, { ...zipCode, type: 'zip-code' }];

export const cardFieldsIn = ({ id }: Country): readonly VaultFieldDescription[] =>
  id === HOME_COUNTRY.id ? HOME_CARD_FIELDS : CARD_FIELDS;

export const labelsOf = (fields: readonly VaultFieldDescription[]) =>
  Object.fromEntries(fields.map(({ label, name }) => [label, name]));

import {
  ALL_SHIPPING_STATES,
  ALLOWED_SHIPPING_STATES,
  UNAUTHORIZED_SHIPPING_STATES,
} from '@core/services/config/app-constants';

/** A residence may be in any state; every other type is an address that goods are sent to. */
export type AddressType = 'residence' | (string & {});

export interface AddressPrediction {
  structured_formatting?: { secondary_text?: string };
}

const statesFor = (type?: AddressType) => (type === 'residence' ? ALL_SHIPPING_STATES : ALLOWED_SHIPPING_STATES);

const STATE_AND_COUNTRY = 'NY, USA'.length;

/** Drops the predictions in states and countries that the address may not be in. */
export function getAllowedShippingAddresses<Prediction extends AddressPrediction>(
  predictions: Prediction[] | null | undefined,
  type?: AddressType,
): Prediction[] {
  return (predictions ?? []).filter(({ structured_formatting }) => {
    const place = structured_formatting?.secondary_text ?? '';
    if (place.length < STATE_AND_COUNTRY) return true;
    const [state = '', country] = place.slice(-STATE_AND_COUNTRY).split(', ');
    return country === 'USA' && statesFor(type).includes(state);
  });
}

function stateError(code: string, type?: AddressType): string {
  if (!code) return 'State is required';
  if (type !== 'residence' && UNAUTHORIZED_SHIPPING_STATES.includes(code)) {
    return `Sorry, we are not able to ship to ${code}`;
  }
  return statesFor(type).includes(code) ? '' : `${code} is not a valid state`;
}

interface StateField {
  text: string;
  fieldSetter: (code: string) => void;
  errorSetter: (error: string) => void;
  type?: AddressType;
}

/** The field shows what the member typed even when it is refused. */
export function validateStateField({ text, fieldSetter, errorSetter, type }: StateField): void {
  const code = text.toUpperCase();
  errorSetter(stateError(code, type));
  fieldSetter(code);
}

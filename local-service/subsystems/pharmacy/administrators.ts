import type { TpaRecord } from '@core/features/pharmacy/types';
import { pictureUrl } from '../pictures/catalog.ts';

const administrator = (
  tpaId: string,
  name: string,
  kinds: ('hsa' | 'fsa')[],
  requiredFields = ['last4DigitsOfSSN', 'dateOfBirth', 'email', 'zipCode', 'relationship', 'memberId'],
): TpaRecord => ({
  tpaId,
  name,
  logo: pictureUrl('logo', 'mark', name, { width: 120, height: 120 }),
  subTypes: kinds.map((insuranceType) => ({ insuranceType })),
  requiredFields,
});

/** Each asks for what it needs to find a member's plan. */
export const ADMINISTRATORS: TpaRecord[] = [
  administrator('maple-benefits', 'Maple Benefits', ['hsa', 'fsa']),
  administrator('harborwell', 'Harborwell', ['fsa'], ['socialSecurityNumber', 'dateOfBirth', 'phoneNumber', 'zip']),
  administrator('bluefern-health', 'Bluefern Health', ['hsa'], ['last4DigitsOfSSN', 'dateOfBirth', 'email']),
  administrator('northway-accounts', 'Northway Accounts', ['hsa', 'fsa']),
  administrator(
    'clearpath-plans',
    'Clearpath Plans',
    ['fsa'],
    ['dateOfBirth', 'gender', 'state', 'zipCode', 'relationship', 'employerOrCompanyName', 'memberId'],
  ),
  administrator('juniper-hsa', 'Juniper', ['hsa'], ['last4DigitsOfSSN', 'dateOfBirth', 'phoneNumber']),
  administrator('oakline-admin', 'Oakline Administrators', ['hsa', 'fsa']),
  administrator('silverbrook', 'Silverbrook', ['fsa']),
  administrator('tidewater-trust', 'Tidewater Trust', ['hsa']),
];

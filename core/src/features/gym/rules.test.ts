import { normalizeState } from '@core/services/format/us-states';
import type { WalletBankAccount, WalletCreditCard } from '../wallet/types';
import {
  checkoutValidationSchema,
  findSelectedPaymentMethod,
  getPaymentMethodFormValues,
  getPaymentMethodPayload,
  initialCheckoutFormValues,
} from './checkout-form';
import { getEquinoxEnrollmentErrorMessage, SignupPayloadError, stringifyError } from './errors';
import { hasValidAddress, normalizeDateOfBirth, normalizePhoneNumber } from './member-info';
import { getEquinoxLinkStatusVariant, getEquinoxVariant, getFacilityIdFromZelkLocationId } from './rules';

test.each([
  ['USER_LINKED', 'FROZEN', 'linked', 'nonDeterministic'],
  ['USER_LINKED', 'CANCELLED', 'signup', 'nonDeterministic'],
  ['USER_UNLINKED', 'CANCELED', 'signup', 'deterministic'],
  ['ACCESS_DENIED', 'CANCELED', 'link', 'deterministic'],
  ['MULTIPLE_MEMBER_EMAIL_MATCHED', undefined, 'link', 'deterministic'],
  ['SINGLE_MEMBER_EMAIL_MATCHED', undefined, 'pending', 'deterministic'],
  ['NO_USER', undefined, 'signup', 'nonDeterministic'],
  [undefined, undefined, 'signup', 'nonDeterministic'],
] as const)('%s with a %s membership offers %s', (linkStatus, membershipStatus, offer, copy) => {
  const details = { linkStatus, equinoxMembershipInfo: { membershipStatus } };
  expect(getEquinoxLinkStatusVariant(linkStatus, membershipStatus)).toBe(offer);
  expect([getEquinoxVariant(true, details), getEquinoxVariant(false, details)]).toEqual([copy, 'unauthenticated']);
});

test.each([
  ['loc=equinox=null=ab=c', 'ab=c'],
  ['loc=equinox=null=', undefined],
  ['loc=equinox=7', undefined],
  ['club=equinox=null=7', undefined],
])('the facility of %s is %s', (locationId, facilityId) => {
  expect(getFacilityIdFromZelkLocationId(locationId)).toBe(facilityId);
});

describe('the checkout form', () => {
  const card = { id: 9, uuid: 'vault-1', brand: 'Visa', issuer: 'thirdparty' } as WalletCreditCard;
  const bank = { id: 9, uuid: 'bank-uuid', achAccount: '6789' } as WalletBankAccount;

  test('keeps a card and a bank account with the same id apart', () => {
    const payloads = [card, bank].map((account) => {
      const { paymentMethodId, paymentMethodUuid, paymentMethodBrand } = getPaymentMethodFormValues(account);
      expect(findSelectedPaymentMethod([card, bank], paymentMethodId)).toBe(account);
      return getPaymentMethodPayload(paymentMethodId, paymentMethodUuid ?? 'stale', paymentMethodBrand ?? 'stale');
    });
    expect(payloads).toEqual([
      { paymentType: 'CREDIT_CARD', paymentMethodId: '9', uuid: 'vault-1', paymentMethodBrand: 'Visa' },
      { paymentType: 'BANK_ACCOUNT', paymentMethodId: '9', uuid: '', paymentMethodBrand: '' },
    ]);
  });

  test.each(['card-', 'card', 'wallet-5', '', undefined])('has nothing to pay with for %p', (uniqueId) => {
    expect(getPaymentMethodPayload(uniqueId)).toBeNull();
  });

  test('names everything that is missing at once', () => {
    const { error } = checkoutValidationSchema.safeParse({ ...initialCheckoutFormValues, planId: undefined });
    expect(error?.issues.map(({ message }) => message)).toEqual([
      'Facility is required',
      'Plan is required',
      'Please select a payment method',
      'Please accept the membership terms',
      'Please accept the auto-renewal terms',
      'Please accept the commitment terms',
    ]);
  });
});

test('states, phone numbers and addresses are put as the partner takes them', () => {
  const states = [' tx ', 'D.C.', 'new york', 'Northern Mariana Is', ' Quebec', 'zz'];
  expect(states.map(normalizeState)).toEqual(['TX', 'DC', 'NY', 'MP', 'Quebec', 'zz']);
  const phones = ['+1 (212) 555-0100', '22125550100', '1212555010', '555-0100', undefined];
  expect(phones.map(normalizePhoneNumber)).toEqual(['2125550100', '22125550100', '1212555010', '5550100', '']);
  const address = { lineOne: '1 Main St', city: 'Austin', state: 'TX', zip: '78701' };
  expect([address, { ...address, zip: ' ' }, undefined].map(hasValidAddress)).toEqual([true, false, false]);
});

test.each([
  ['1919-12-31', undefined],
  ['1920-01-01', '1920-01-01'],
  [641_779_200, '1990-05-04'],
  ['641779200000', '1990-05-04'],
  ['1990-05-04T23:30:00', '1990-05-04'],
  ['1990-05-04T23:30:00-05:00', '1990-05-05'],
  ['1919-12-31T12:00:00Z', undefined],
  ['0', undefined],
  [-1, undefined],
  [1e15, undefined],
  ['soon', undefined],
  ['01/15/1990', '1990-01-15'],
  ['12/25', undefined],
  ['1990-02-30T00:00:00Z', undefined],
])('the date of birth %p is %s', (value, date) => {
  expect(normalizeDateOfBirth(value)).toBe(date);
});

test('members read only error texts that were written for them', () => {
  const errors = [
    new Error(SignupPayloadError.ADDRESS),
    { code: 'CLUB_FULL', message: 'This club is full.', humanReadableMessage: true },
    { code: 'UPSTREAM', message: 'NullPointerException' },
    undefined,
  ];
  expect(errors.map(getEquinoxEnrollmentErrorMessage)).toEqual([
    'Please add your mailing address.',
    'This club is full.',
    'We couldn’t create your membership.',
    'We couldn’t create your membership.',
  ]);
});

test('any failure can be logged', () => {
  const cycle: Record<string, unknown> = {};
  cycle.self = cycle;
  const logged = [new Error('No'), null, { message: 4 }, cycle].map(stringifyError);
  expect(logged).toEqual(['No', 'null', '{"message":4}', '[Unserializable error]']);
});

import { initialCheckoutFormValues } from '@core/features/gym/checkout-form';
import { SignupPayloadError } from '@core/features/gym/errors';
import type { MembershipPlan } from '@core/features/gym/types';
import type { WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { crashReporting } from '@platform/crash-reporting';
import { getStartDate } from '../gym/flow/sign-up-data';
import { getPaymentMethodDisplay } from './checkout/payment-methods';
import { toMailingAddress } from './checkout/use-property-unit-address';
import { findMemberInfoErrors, formatDateOfBirthEntry } from './member-details';
import { reportSignupFailure } from './report-failure';
import { buildSignupPayload } from './signup-payload';
import { findPlan, isSentMembership } from './use-join-gym';

const form = {
  ...initialCheckoutFormValues,
  facilityId: 'club',
  planId: 'plan',
  paymentMethodId: 'card-12',
  paymentMethodUuid: 'vault-id',
  paymentMethodBrand: 'VISA',
};
const address = { lineOne: '48 Alder Court', lineTwo: '5B', city: 'Brooklyn', state: 'new york', zip: '11201' };
const memberInfo = { firstName: 'Ada', lastName: 'Moreno', middleName: '', phone: '2125550148' };
const choices = { startDate: '2027-01-15', benefitSelection: 'Spa', memberInfo, address } as const;

test('the payload carries the home as the partner wants it, and leaves out an empty second line', () => {
  const payload = buildSignupPayload(form, choices);
  expect(payload).toMatchObject({
    paymentMethod: { paymentType: 'CREDIT_CARD', paymentMethodId: '12', uuid: 'vault-id', paymentMethodBrand: 'VISA' },
    address: { street: '48 Alder Court', lineTwo: '5B', state: 'NY', country: 'US' },
  });
  const house = buildSignupPayload(form, { ...choices, address: { ...address, lineTwo: '' } });
  expect(house.address).not.toHaveProperty('lineTwo');
});

test.each([
  ['the one on file until the member saves another', undefined, '1991-04-17'],
  ['the saved one', '1990-01-15', '1990-01-15'],
  ['none once the member has cleared it', '', ''],
])('the date of birth is %s', (_, dateOfBirth, sent) => {
  const details = { ...choices, memberInfo: { ...memberInfo, dateOfBirth }, defaultDateOfBirth: '1991-04-17' };
  expect(buildSignupPayload(form, details).dateOfBirth).toBe(sent);
});

test.each([
  ['payment method', { ...form, paymentMethodId: '' }, choices, SignupPayloadError.PAYMENT_METHOD],
  ['address', form, { ...choices, address: undefined }, SignupPayloadError.ADDRESS],
  ['bonus', form, { ...choices, benefitSelection: undefined }, SignupPayloadError.BENEFIT],
])('nothing is built without a %s', (_, values, details, message) => {
  expect(() => buildSignupPayload(values, details)).toThrow(message);
});

test('a crash report of a refused sign-up holds nothing personal', () => {
  const capture = jest.spyOn(crashReporting, 'captureException').mockImplementation(() => undefined as never);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const payload = buildSignupPayload(form, { ...choices, defaultDateOfBirth: '1991-04-17' });
  const failure = {
    code: 'CARD_DECLINED',
    message: 'Declined',
    status: 402,
    config: { data: JSON.stringify(payload) },
  };
  reportSignupFailure(failure, payload);
  const [error, context] = capture.mock.calls[0] ?? [];
  const report = JSON.stringify([{ ...(error as Error) }, (error as Error).message, context]);
  expect(report).toContain('CARD_DECLINED');
  expect(context).toMatchObject({
    tags: { capture4xx: 'true' },
    extras: { equinoxSignupPayload: { facilityId: 'club', address: 'REDACTED', paymentMethod: { uuid: 'REDACTED' } } },
  });
  expect(report).not.toMatch(/2125550148|1991-04-17|Alder|vault-id|"12"/);
});

test.each([
  ['1990', '1990'],
  ['199001', '1990-01'],
  ['1990-01-1', '1990-01-1'],
  ['1990011599', '1990-01-15'],
])('typing %s as a date of birth gives %s', (typed, shown) => {
  expect(formatDateOfBirthEntry(typed)).toBe(shown);
});

test('member details need a name, a whole phone number and a real birthday', () => {
  const messages = (changes: object) =>
    Object.values(findMemberInfoErrors({ ...memberInfo, ...changes })).filter(Boolean);
  expect(messages({ dateOfBirth: '1990-01-15' })).toEqual([]);
  expect(messages({ lastName: ' ', phone: '555-0148', dateOfBirth: '1990-02-31' })).toHaveLength(3);
  expect(messages({ dateOfBirth: '2990-01-15' })).toHaveLength(1);
});

test('an incomplete home gives no mailing address', () => {
  const home = { name: '5B', lineOne: '48 Alder Court', city: 'Brooklyn', state: 'New York', zip: '11201' };
  expect(toMailingAddress(home)).toMatchObject({ lineTwo: '5B', state: 'NY' });
  expect(toMailingAddress({ ...home, zip: '' })).toBeUndefined();
});

test('a payment method is named by its alias or bank and its last digits', () => {
  const card = { issuer: 'thirdparty', alias: 'Travel', brand: 'visa', cardNumberLastFour: '4242' };
  const bank = { name: 'Checking', achAccount: '000123456789' };
  expect(getPaymentMethodDisplay(card as WalletCreditCard)).toEqual({
    displayName: 'Travel',
    lastFour: '4242',
    cardBrand: 'VISA',
  });
  expect(getPaymentMethodDisplay(bank as WalletBankAccount)).toEqual({
    displayName: 'Checking',
    lastFour: '6789',
    cardBrand: 'BANK',
  });
});

test.each([
  ['the one that was sent', {}, true],
  ['one that another window made', { planName: 'Select Access' }, false],
  ['one at another club', { facilityName: 'Equinox Lakeside' }, false],
  ['one that the partner doesn’t describe', { planName: undefined, facilityName: undefined }, true],
])('after a lost response, the member’s membership is %s', (_, held, isSent) => {
  const membership = { facilityName: 'Equinox', planName: 'All Access', membershipStartDate: '2027-01-15', ...held };
  const sent = { clubName: 'Equinox', planName: 'All Access', startDate: '2027-01-15' };
  expect(isSentMembership({ equinoxMembershipInfo: membership }, sent)).toBe(isSent);
});

test.each([
  ['the first one until the member picks another', undefined, 'select-2'],
  ['theirs', { id: 'all-2', name: 'All Access' }, 'all-2'],
  ['theirs under this club’s own id', { id: 'all-1', name: 'All Access' }, 'all-2'],
  ['the first one where theirs isn’t offered', { id: 'spa-1', name: 'Spa Access' }, 'select-2'],
])('the plan at a club is %s', (_, chosen, id) => {
  const plans = [
    { id: 'select-2', name: 'Select Access' },
    { id: 'all-2', name: 'All Access' },
  ] as MembershipPlan[];
  expect(findPlan(plans, chosen)?.id).toBe(id);
});

test('a membership starts on the club’s today unless a later day is chosen', () => {
  jest.useFakeTimers({ now: new Date('2027-01-15T04:30:00Z') });
  const startAt = (timezone: string, selectedStartDate?: string) =>
    getStartDate({
      selectedLocation: { id: 'a', name: '', region: '', imageUrl: '', zelkLocationId: '', timezone },
      selectedStartDate,
    });
  expect(startAt('America/Los_Angeles')).toBe('2027-01-14');
  expect(startAt('Europe/London')).toBe('2027-01-15');
  expect(startAt('Europe/London', '2027-01-14')).toBe('2027-01-15');
  expect(startAt('Europe/London', '2027-02-01')).toBe('2027-02-01');
  jest.useRealTimers();
});

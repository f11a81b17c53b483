import type { OnboardedTpaUser, TpaRecord } from '@core/features/pharmacy/types';
import {
  cleanBeneficiaryProfile,
  DATE_ENTRY,
  PHONE_ENTRY,
  SSN_ENTRY,
  validateDateOfBirthDisplay,
  validateSsn,
} from './profile-fields';
import { buildAccountRow, buildCardRow, labelOfTpa, searchTpas, titleOfHealthCard } from './rules';

const actions = { isUnlinking: false, onUnlinkPress: () => {}, onLinkPress: () => {} };

test.each<[Partial<OnboardedTpaUser>, string]>([
  [{ bankAccount: ' 502316789 ', subType: 'fsa' }, '••••6789'],
  [{ bankAccount: '   ', subType: 'hsa' }, 'HSA Account'],
  [{ subType: 'DEPENDENT_CARE' }, 'Dependent care Account'],
  [{}, 'Account'],
])('an account %j is shown as %s', (account, subtitle) => {
  expect(buildAccountRow({ tpaName: 'Maple', ...account }, actions)).toMatchObject({ state: 'linked', subtitle });
});

test.each([
  ['clearpath', 'Clearpath'],
  ['Clear Path', 'Clearpath'],
  ['clear-path fsa', 'Clearpath'],
  ['path', 'Clearpath'],
  ['reed and lowe', 'Reed & Lowe'],
  ['reed lowe', 'Reed & Lowe'],
])('a search for "%s" finds %s', (typed, found) => {
  const list = ['Maple', 'Clearpath', 'Reed & Lowe'].map((name) => ({ name, subTypes: [{ insuranceType: 'fsa' }] }));
  expect(searchTpas(list as TpaRecord[], typed).map(({ name }) => name)).toEqual([found]);
});

test('names of cards and administrators', () => {
  expect(buildCardRow({ cardNumberLastFour: '1234' }, actions)).toMatchObject({
    title: 'HSA/FSA Card',
    subtitle: '••••1234',
  });
  expect(buildCardRow(undefined, actions)).toMatchObject({ linkCta: 'Link your HSA/FSA card' });
  const card = { alias: 'My card', cardNumberLastFour: '4321' };
  expect([titleOfHealthCard(card, { subType: 'FSA' }), titleOfHealthCard(card), titleOfHealthCard()]).toEqual([
    'FSA Card',
    'My card',
    'HSA/FSA Card',
  ]);
  const [hsa, fsa] = [{ insuranceType: 'hsa' }, { insuranceType: 'fsa' }];
  expect([labelOfTpa({ name: 'A', subTypes: [fsa] }), labelOfTpa({ name: 'A', subTypes: [hsa, fsa] })]).toEqual([
    'A (FSA)',
    'A',
  ]);
});

test.each([
  [DATE_ENTRY, '12252', '12/25/2', '12/25/2'],
  [DATE_ENTRY, '12-25-1990abc', '12/25/1990', '12/25/1990'],
  [PHONE_ENTRY, '55512', '55512', '(555) 12'],
  [PHONE_ENTRY, '(555) 123-45678', '5551234567', '(555) 123-4567'],
  [PHONE_ENTRY, '+1 (555) 123-4567', '5551234567', '(555) 123-4567'],
  [SSN_ENTRY, '12345', '12345', '123-45'],
  [SSN_ENTRY, '123-45-67890', '123456789', '123-45-6789'],
])('typed entries keep and show only what belongs in them (%#)', ({ store, show }, typed, stored, shown) => {
  expect([store(typed), show(store(typed))]).toEqual([stored, shown]);
});

test('a profile is sent without what only the primary holder has', () => {
  const profile = { dateOfBirth: '12/25/1990', memberId: 'M1', employerOrCompanyName: 'Acme', email: 'a@b.co' };
  expect(cleanBeneficiaryProfile(profile, true)).toEqual({ ...profile, dateOfBirth: '1990-12-25' });
  expect(cleanBeneficiaryProfile(profile, false)).toEqual({ dateOfBirth: '1990-12-25', email: 'a@b.co' });
  expect([validateDateOfBirthDisplay('02/30/1990'), validateSsn('000123456')].every(Boolean)).toBe(true);
});

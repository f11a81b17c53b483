import type { WalletMultiplierListItem } from '@core/features/zelk-cash/content';
import type { Cents } from '@core/services/format/money';
import { findMultipliers } from '../card-application/use-card-multipliers';
import { obstacleToRemoval, withWhatItPays } from './removal';

test('the question whether to remove a method names what it pays for', () => {
  expect(withWhatItPays('Remove it?', [])).toBe('Remove it?');
  const rent = { id: '1', title: 'Rent autopay', payee: 'Alder Court', date: '2027-01-01' };
  const card = { id: '2', title: 'Zelk Card payment', amountCents: 50_00 as Cents, date: '2027-01-05' };
  expect(withWhatItPays('Remove it?', [rent, card]).split('\n')).toEqual(
    expect.arrayContaining([
      '• Rent autopay to Alder Court · Next on January 1',
      '• Zelk Card payment · $50.00 on January 5',
    ]),
  );
});

test('a payment that was already made may be returned, which choosing another way to pay can’t change', () => {
  const made = {
    id: '1',
    title: 'Retry of HOA dues',
    amountCents: 640_00 as Cents,
    date: '2027-01-05',
    isAlreadyMade: true,
  };
  const text = withWhatItPays('Remove it?', [made]);
  expect(text).toContain('• Retry of HOA dues · $640.00 on January 5\n\nIf you remove it now');
  expect(text).not.toContain('until you choose another way to pay');
});

test('what a hotel will charge can’t be paid another way from here, so the member is sent to the hotel', () => {
  const stay = { id: '1', title: 'Stay at Canal & Sand', date: '2027-01-05', isOutside: true };
  const text = withWhatItPays('Remove it?', [stay]);
  expect(text).toContain('• Stay at Canal & Sand · Next on January 5\n\nGive them another way to pay');
  expect(text).not.toContain('until you choose another way to pay');
});

const AUTOPAY = [{ isAutopay: true }];

test.each([
  ['the only account of an autopay', { payments: AUTOPAY, accountCount: 1 }, 'autopay'],
  ['the only account, which makes a single payment', { payments: [{}], accountCount: 1 }, undefined],
  ['a cardholder’s only account', { payments: AUTOPAY, isCardholder: true, accountCount: 1 }, undefined],
  ['the default one of two', { payments: AUTOPAY, accountCount: 2, isDefault: true }, undefined],
  ['the default one of three', { accountCount: 3, isDefault: true }, 'default'],
  ['another one of three', { accountCount: 3 }, undefined],
])('removing %s', (_, situation, obstacle) => {
  const ordinary = { payments: [], isCardholder: false, isDefault: false };
  expect(obstacleToRemoval({ ...ordinary, ...situation })).toBe(obstacle);
});

test.each([
  ['a linked credit card', { cardProduct: 'THIRD_PARTY_CARD', brand: 'VISA' }, 'credit'],
  ['a linked card of a network with its own rates', { cardProduct: 'THIRD_PARTY_CARD', brand: 'AMEX' }, 'amex'],
  ['this very card', { cardProduct: 'THIRD_PARTY_CARD', brand: 'AMEX', uuid: 'mine' }, 'mine'],
  [
    'a linked debit card',
    { cardProduct: 'THIRD_PARTY_CARD', thirdPartyCardType: 'DEBIT_CARD', brand: 'AMEX' },
    'debit',
  ],
  ['a card with a newer entry', { cardProduct: 'ALASKA_VISA_SIGNATURE' }, 'alaska'],
  ['a product without an entry', { cardProduct: 'OTHER' }, undefined],
])('the rates of %s', (_, card, title) => {
  const entries = [
    { cardProduct: 'THIRD_PARTY_CARD_CREDIT', cardBrand: 'AMEX', title: 'amex' },
    { cardProduct: 'THIRD_PARTY_CARD_CREDIT', uuid: 'mine', title: 'mine' },
    { cardProduct: 'THIRD_PARTY_CARD_CREDIT', title: 'credit' },
    { cardProduct: 'THIRD_PARTY_CARD', title: 'debit' },
    { cardProduct: 'ALASKA_VISA_SIGNATURE', title: 'alaska' },
  ] as Partial<WalletMultiplierListItem>[] as WalletMultiplierListItem[];
  expect(findMultipliers(entries, card)?.title).toBe(title);
});

import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { fireEvent, render, screen } from '@testing-library/react';
import type { OwnedGiftCardRecord } from '../types';
import { GiftCardDetails } from './GiftCardDetails';

jest.mock('../use-gift-card-reveal', () => ({ useGiftCardReveal: () => ({ status: 'loading' }) }));

const card = {
  cardId: 'one',
  valueDollars: 25,
  status: 'REVEALED',
  brandFaceplateUrl: 'https://static.zelk.test/card.png',
  isSent: false,
} as OwnedGiftCardRecord;

const show = (fields: Partial<OwnedGiftCardRecord>) =>
  render(
    <ThemeProvider>
      <GiftCardDetails card={{ ...card, ...fields }} />
    </ThemeProvider>,
  );

test.each([
  [undefined, true],
  [true, true],
  [false, false],
])('a card whose service says %s about a PIN has a place for one: %s', (hasPin, isShown) => {
  show({ hasPin });
  expect(screen.getByText('Card number')).toBeTruthy();
  expect(screen.queryByText('PIN') !== null).toBe(isShown);
});

test.each([
  [{ isSent: true, status: 'ACTIVE' }, 'Not opened yet'],
  [{ isSent: true, status: 'REVEALED' }, 'Opened'],
  [{ isSent: true, status: 'CLAIMED' }, 'Opened'],
  [{ isSent: false, status: 'CLAIMED' }, undefined],
  [{ isSent: false, status: 'SPENT' }, 'Spent'],
])('a card that is %j says what its list says of it: %s', (fields, badge) => {
  show(fields);
  const seen = ['Not opened yet', 'Opened', 'Spent'].filter((text) => screen.queryByText(text));
  expect(seen).toEqual(badge ? [badge] : []);
});

test('a screen reader hears that a spent card’s number takes the place of the pressed button', () => {
  show({ status: 'SPENT' });
  fireEvent.click(screen.getByText('Show card number'));
  expect(screen.getByText('Card number')).toBeTruthy();
  expect(screen.getByText('Showing your card number').closest('[aria-live]')).toBeTruthy();
});

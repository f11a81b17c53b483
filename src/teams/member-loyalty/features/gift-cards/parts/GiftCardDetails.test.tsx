import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import type { OwnedGiftCardRecord } from '../types';
import { GiftCardDetails } from './GiftCardDetails';

jest.mock('../use-gift-card-reveal', () => ({ useGiftCardReveal: () => ({ status: 'loading' }) }));

test.each([
  [undefined, true],
  [true, true],
  [false, false],
])('a card whose service says %s about a PIN has a place for one: %s', (hasPin, isShown) => {
  const card = {
    cardId: 'one',
    valueDollars: 25,
    status: 'REVEALED',
    brandFaceplateUrl: 'https://static.zelk.test/card.png',
    isSent: false,
    hasPin,
  };
  render(
    <ThemeProvider>
      <GiftCardDetails card={card as OwnedGiftCardRecord} />
    </ThemeProvider>,
  );
  expect(screen.getByText('Card number')).toBeTruthy();
  expect(screen.queryByText('PIN') !== null).toBe(isShown);
});

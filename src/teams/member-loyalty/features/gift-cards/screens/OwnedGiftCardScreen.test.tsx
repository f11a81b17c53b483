import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { OwnedGiftCardRecord } from '../types';
import OwnedGiftCardScreen from './OwnedGiftCardScreen';

const gift: OwnedGiftCardRecord = {
  cardId: 'c1',
  brandId: 'books',
  brandName: 'Books',
  brandFaceplateUrl: '/books.png',
  valueDollars: 25,
  status: 'ACTIVE',
  isSent: true,
  giftLink: '/-/web/gift/1',
};

function open(card: OwnedGiftCardRecord, post = async (): Promise<{ data: object }> => ({ data: {} })) {
  const held = { ...card };
  const get = async ({ url }: { url: string }) => ({ data: url.startsWith('/gift-cards/cards') ? { ...held } : {} });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  followDeviceSignals(store);
  renderScreen(store, { OwnedGiftCardScreen }, { params: { cardId: 'c1' } });
  return held;
}

test('whoever takes back a gift too late reads why', async () => {
  const message = 'Your friend has already opened this gift card.';
  const held = open(gift, async () => {
    held.status = 'CLAIMED';
    throw { status: 409, code: 'GIFT_CARD_OPENED', message, humanReadableMessage: true };
  });
  fireEvent.click(await screen.findByText('Keep it for myself'));
  fireEvent.click(await screen.findByText('Keep the card'));
  await screen.findByText('Opened');
  expect(screen.queryByText('Share gift')).toBeNull();
  expect(screen.getByText(message)).toBeTruthy();
});

test('a gift that a friend opened while the app was away isn’t offered to be shared or taken back', async () => {
  const held = open(gift);
  await screen.findByText('Keep it for myself');
  held.status = 'CLAIMED';
  await leaveAndReturn();
  await screen.findByText('Opened');
  expect(screen.queryByText('Keep it for myself')).toBeNull();
});

test('a gift without its link isn’t shared, and one without its picture still opens', async () => {
  const { giftLink: _, brandFaceplateUrl: __, ...unready } = gift;
  open(unready as OwnedGiftCardRecord);
  expect((await screen.findByRole('button', { name: 'Share gift' })).getAttribute('aria-disabled')).toBe('true');
  expect(screen.queryByText('Copy link')).toBeNull();
});

test('a gift that is taken back, and a card that is spent, show so at once, also when they can’t be read again', async () => {
  const held: Partial<OwnedGiftCardRecord> = open(gift, async () => {
    delete held.valueDollars;
    return { data: {} };
  });
  fireEvent.click(await screen.findByText('Keep it for myself'));
  fireEvent.click(await screen.findByText('Keep the card'));
  fireEvent.click(await screen.findByRole('button', { name: 'Mark as spent' }));
  fireEvent.click(await screen.findByText('Move to spent'));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Mark as spent' })).toBeNull());
});

import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { emit } from '@core/services/events/event-bus';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { presentedToasts } from '@kit/toasts/presenter';
import { showToast } from '@kit/toasts/show-toast';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import CardNumberScreen from '../card-number/screens/CardNumberScreen';
import { FREEZE_NOTICE } from '../card-page/freeze-notice';
import { OpenPaymentNotice } from '../card-payment/parts/CardPaymentRows';
import { OpenReplacementNotice } from './OpenReplacementNotice';
import ReplaceCardScreen from './screens/ReplaceCardScreen';

const ManageCard = ({ route }: { route: { params: { cardId: string } } }) => (
  <OpenPaymentNotice cardId={route.params.cardId} />
);

const accept = async () => ({ data: { newCardId: 'new' } });

function openFromManageCard(
  name: string,
  component: ComponentType<never>,
  post: () => Promise<unknown> = accept,
  replacements: object[] = [],
  soldOut = 'MIRROR',
  held: object = {},
) {
  const card = { cardId: 'old', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL', ...held };
  const designs = ['STANDARD_PACKAGING', 'MIRROR'].map((cardDesign) => ({
    cardDesign,
    isAvailable: cardDesign !== soldOut,
  }));
  const answers: [string, unknown][] = [
    ['/shipping-address', { lines: ['1 Main St'] }],
    ['/products', { products: [{ cardProduct: 'SAPREL', designs }] }],
    ['/replace', replacements],
    ['/zelk-card/cards', [card]],
  ];
  const get = async ({ url }: { url: string }) => {
    if (soldOut === 'unknown' && url.endsWith('/products')) throw new Error('No connection');
    return { data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} };
  };
  renderScreen(
    createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra),
    { ManageCardScreen: ManageCard, [name]: component },
    { params: { cardId: 'old' } },
  );
  act(() => navigationRef.dispatch(CommonActions.navigate(name, { cardId: 'old' })));
  return () => navigationRef.getRootState()?.routes.map(({ params }) => params);
}

beforeEach(() => {
  zelkStorage.clearAll();
  // Takes down the notices of the test before.
  emit('onSessionEnded');
});

async function goToReview() {
  fireEvent.click(await screen.findByText('Continue'));
  fireEvent.click(await screen.findByText('Lost'));
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('1 Main St');
  // Whoever has moved can't change it here.
  screen.getByRole('button', { name: 'Wrong address?' });
  fireEvent.click(screen.getByText('Continue'));
}

test('the page from which a card was replaced goes on with the new one', async () => {
  const readParams = openFromManageCard('ReplaceCardScreen', ReplaceCardScreen);
  await goToReview();
  fireEvent.click(await screen.findByText('Replace card'));
  await screen.findByText('Your new card is on its way');
  expect(readParams()).toEqual([{ cardId: 'new' }, { cardId: 'old' }]);
});

test('a finish that is not available can’t be ordered', async () => {
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen);
  fireEvent.click(await screen.findByText('Continue'));
  fireEvent.click(await screen.findByText('Lost'));
  fireEvent.click(screen.getByText('Continue'));
  fireEvent.click(await screen.findByText('Mirror'));
  screen.getByText('Not available right now');
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('Matte finish');
});

test('nor can the one that is chosen at first', async () => {
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen, accept, [], 'STANDARD_PACKAGING');
  await goToReview();
  fireEvent.click(await screen.findByText('Mirror'));
  fireEvent.click(screen.getByText('Continue'));
  await screen.findByText('Mirror finish');
});

test('whoever can’t choose a finish, because they didn’t load, reads which one they get', async () => {
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen, accept, [], 'unknown');
  await goToReview();
  await screen.findByText('Replace card');
  screen.getByText('Matte finish');
  fireEvent.click(screen.getByLabelText('Back'));
  await screen.findByText(/^Without a choice/);
  screen.getByRole('button', { name: 'Try again' });
});

test('a payment without an answer is still told of on the page of the new card', async () => {
  const now = Date.now();
  saveAttempt({ name: 'card-payment:old', idempotencyKey: 'key', contentHash: '', openedAt: now, lastSentAt: now });
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen);
  await goToReview();
  fireEvent.click(await screen.findByText('Replace card'));
  fireEvent.click(await screen.findByText('Done'));
  await waitFor(() => expect(screen.queryByText('Your new card is on its way')).toBeNull());
  screen.getByText('Your card payment may still be going through');
});

test('a card that was frozen before it was replaced is no longer called frozen', async () => {
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen);
  showToast({ id: FREEZE_NOTICE, title: 'Your card is frozen.', requireDismiss: true });
  await goToReview();
  expect(presentedToasts()).toHaveLength(1);
  fireEvent.click(await screen.findByText('Replace card'));
  await screen.findByText('Your new card is on its way');
  expect(presentedToasts()).toEqual([]);
});

test('an authorized user’s card stays frozen, and so does its virtual number', async () => {
  const held = { role: 'PARTNER', cardStatus: 'FROZEN' };
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen, accept, [], 'MIRROR', held);
  showToast({ id: FREEZE_NOTICE, title: 'Your card is frozen.', requireDismiss: true });
  await goToReview();
  fireEvent.click(await screen.findByText('Replace card'));
  await screen.findByText('Your new card is on its way');
  expect(screen.queryByText(/right now/)).toBeNull();
  expect(presentedToasts()).toHaveLength(1);
});

test.each([
  { reason: 'LOST', isOwnCard: true, notices: 0 },
  { reason: 'STOLEN', isOwnCard: false, notices: 1 },
  { reason: 'OTHER', isOwnCard: true, notices: 1 },
])(
  'an order for $reason that is found later leaves $notices notices of a frozen card',
  async ({ notices, ...pinned }) => {
    const { reason } = pinned;
    const now = Date.now();
    const attempt = { name: 'card-replacement', idempotencyKey: reason, contentHash: reason, openedAt: now };
    saveAttempt({ ...attempt, lastSentAt: now, pinned: { cardId: 'old', ...pinned } });
    showToast({ id: FREEZE_NOTICE, title: 'Your card is frozen.', requireDismiss: true });
    openFromManageCard('Wallet', () => <OpenReplacementNotice cardId="new" />, accept, [{ newCardId: 'new' }]);
    await screen.findByText(/went through/);
    expect(presentedToasts()).toHaveLength(notices);
  },
);

test('why a card wasn’t replaced is gone once the member has gone back to change that', async () => {
  const response = { status: 422, data: { error: { code: 'CARD_DECLINED' } } };
  openFromManageCard('ReplaceCardScreen', ReplaceCardScreen, async () => {
    throw Object.assign(new Error(), { response });
  });
  await goToReview();
  fireEvent.click(await screen.findByText('Replace card'));
  await screen.findByText(/^We couldn’t replace your card/);
  fireEvent.click(screen.getByLabelText('Back'));
  fireEvent.click(await screen.findByText('Continue'));
  await screen.findByText('Replace card');
  expect(screen.queryByText(/^We couldn’t replace your card/)).toBeNull();
});

test('a virtual card’s page is still its own after a reload once the number is another one', async () => {
  const readParams = openFromManageCard('CardNumberScreen', CardNumberScreen);
  fireEvent.click(await screen.findByText('Get a new number'));
  fireEvent.click(await screen.findByText('Regenerate number'));
  await waitFor(() => expect(readParams()).toEqual([{ cardId: 'new' }, { cardId: 'new' }]));
});

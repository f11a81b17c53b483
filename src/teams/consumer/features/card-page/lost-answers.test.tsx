/*
 * Runs the boost, alert and freeze controls against a fake service and checks what the member is
 * told when a request fails or mustn't be sent. The fake keeps its state in a variable that a
 * change may alter before it throws, so a lost answer can be told from a change that never took
 * place. Toasts live outside the rendered screens and are cleared before each test.
 */
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { showCardScreen } from '../../parts/test-support';
import NotificationSettingsScreen from '../card-alerts/screens/NotificationSettingsScreen';
import CardBenefitScreen from '../card-benefits/screens/CardBenefitScreen';
import { ActionTilesBlock } from './parts/ActionTilesBlock';

/**
 * Jest lifts the mock below above the imports and lets its factory use outer variables only if
 * their names begin with "mock". One shared object also gives the hook the same result on every
 * render.
 */
const mockBenefits = { currentData: [{ id: 'boost', title: 'Spend boost', text: '', isSpendBoost: true }] };
jest.mock('../card-benefits/use-benefits', () => ({ useCardBenefits: () => mockBenefits }));

const boost = (status: string) => ({ status, maxRedemptionsPerPeriod: 2 });
const alert = (enabled: boolean) => [
  { notificationId: 'statement', title: 'Statements', channels: [{ method: 'email', enabled, mandatory: false }] },
];

beforeEach(() => {
  // Without this, the last toast could be one from the test before, and an expected notice could
  // be found too early.
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
});

async function turnOnBoost() {
  fireEvent.click(await screen.findByText('Turn on boost'));
}
async function turnOnAlert() {
  fireEvent.click(await screen.findByRole('switch', { name: /Get this alert/ }));
  fireEvent.click(screen.getByText('Save'));
}

function open(
  Screen: ComponentType<never>,
  fetcher: { get: () => Promise<unknown>; change: (request: FetcherRequest) => Promise<unknown> },
) {
  // Only addresses that begin with /zelk-card get the test's answer. The other reads that the
  // screen makes succeed with an empty object.
  const get = async ({ url }: FetcherRequest) => ({ data: url.startsWith('/zelk-card') ? await fetcher.get() : {} });
  // Both screens get both ids, and each test's data uses the same two: boost and statement.
  const params = { benefitId: 'boost', notificationId: 'statement' };
  showCardScreen(Screen, { get, post: fetcher.change, put: fetcher.change }, params);
}

// The member would turn it on again, or believe that it is off.
test.each<[string, ComponentType<never>, () => Promise<void>, object, object, string]>([
  ['boost', CardBenefitScreen, turnOnBoost, boost('AVAILABLE'), boost('ACTIVE'), 'Your boost is on for the next'],
  ['boost', CardBenefitScreen, turnOnBoost, boost('AVAILABLE'), boost('AVAILABLE'), 'We couldn’t turn on your boost'],
  ['alert', NotificationSettingsScreen, turnOnAlert, alert(false), alert(true), 'Successfully updated'],
  ['alert', NotificationSettingsScreen, turnOnAlert, alert(false), alert(false), 'Failed to save notification'],
])(
  'after a lost answer, what the service holds of the %s decides',
  async (_, Screen, turnOn, before, after, notice) => {
    // Reads go through this variable, so they return the old state until a change is sent and the
    // new one from then on.
    let held = before;
    async function change() {
      // The state is set before the error is thrown. Where before and after are alike, as in the
      // second and fourth rows, the change had no effect and the failure notice is due.
      held = after;
      throw new Error('Network Error');
    }
    open(Screen, { get: async () => held, change });
    await turnOn();
    await waitFor(() => expect(presentedToasts().at(-1)?.text).toContain(notice));
  },
);

test.each([
  ['by the member', { cardStatus: 'FROZEN' }],
  ['with its account, for a missed payment', { accountStatus: 'DELINQUENT', currentBalance: { amount: 35 } }],
])('none of the year’s boosts is spent on a card that is frozen %s', async (_, frozen) => {
  const change = jest.fn(async () => ({ data: {} }));
  const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', ...frozen };
  // One object answers every card address, so it carries the fields of the boost, the card and its
  // account together. The row's own fields come last and win: in the first, FROZEN replaces
  // ACTIVE.
  open(CardBenefitScreen, { get: async () => ({ ...boost('AVAILABLE'), ...card }), change });
  // The click must wait for this text. Before it shows, the screen may not know yet that the card
  // is frozen, and the test would prove nothing.
  await screen.findByText('Your card can’t earn points while it’s frozen');
  await turnOnBoost();
  expect(change).not.toHaveBeenCalled();
});

test('saving an alert keeps what was changed on another device since it was opened', async () => {
  // The two arguments are what the test varies: whether texts are on, and the amount from which
  // the alert is sent.
  const held = (sms: boolean, value: number) => ({
    notificationId: 'statement',
    channels: [
      { method: 'email', enabled: true, mandatory: false },
      { method: 'sms', enabled: sms, mandatory: false },
    ],
    customFields: { threshold: { label: 'Purchases over', value } },
  });
  const change = jest.fn(async () => ({ data: {} }));
  const get = jest.fn(async () => held(true, 100));
  open(NotificationSettingsScreen, { get: async () => [await get()], change });
  const amount = await screen.findByLabelText('Purchases over');
  // From here on the service says that texts are off, while the open form was filled when they
  // were on.
  get.mockResolvedValue(held(false, 100));
  // An emptied amount must stop the save with a message; the next attempt, with $250, goes
  // through.
  fireEvent.change(amount, { target: { value: '' } });
  fireEvent.click(screen.getByText('Save'));
  expect(screen.getByText('Enter an amount')).toBeTruthy();
  fireEvent.change(amount, { target: { value: '$250' } });
  fireEvent.click(screen.getByText('Save'));
  // The body joins both sides: texts off as the service now has it, and 250 as typed, sent as a
  // number without the dollar sign.
  await waitFor(() => expect(change).toHaveBeenCalledWith(expect.objectContaining({ body: held(false, 250) })));
});

test('an alert that was saved without its amount while it was off can’t be turned on without one', async () => {
  // An amount of 0 stands for none here, which is allowed only as long as the alert is off.
  const held = {
    notificationId: 'statement',
    channels: [{ method: 'email', enabled: false, mandatory: false }],
    customFields: { threshold: { label: 'Purchases over', value: 0 } },
  };
  const change = jest.fn(async () => ({ data: {} }));
  open(NotificationSettingsScreen, { get: async () => [held], change });
  await turnOnAlert();
  expect(screen.getByText('Enter an amount')).toBeTruthy();
  expect(change).not.toHaveBeenCalled();
});

const Tiles = () => <ActionTilesBlock card={{ cardId: 'card', cardStatus: 'ACTIVE' } as never} />;

test.each(['/payment/scheduled', '/wallet'])(
  'whoever freezes a card hears of scheduled payments also when %s couldn’t be read',
  async (failing) => {
    // Just one of the two reads fails in each run. When it is the wallet, the empty list of
    // payments must not be taken to mean that none will fail.
    async function get({ url }: FetcherRequest) {
      if (url === failing) throw new Error('Network Error');
      return { data: url === '/payment/scheduled' ? { payments: [] } : {} };
    }
    const change = async () => ({ data: {} });
    showCardScreen(Tiles, { get, post: change, put: change }, {});
    fireEvent.click(await screen.findByText('Freeze'));
    await waitFor(() => expect(presentedToasts().at(-1)?.text).toContain('So will any scheduled payments'));
  },
);

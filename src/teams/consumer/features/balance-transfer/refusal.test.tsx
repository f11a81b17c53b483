import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import BalanceTransferScreen from './screens/BalanceTransferScreen';

jest.mock('@core/features/flags/flag-client', () => ({ useFlag: () => true }));
jest.mock('@core/services/content/use-get-cms-json', () => ({ useGetCmsJson: () => ({ data: { terms: {} } }) }));
const mockBank = { institutionId: '1', name: 'Chase' };
jest.mock('./use-creditor-card', () => ({
  useBalanceTransferVgsForm: () => ({ formIsValid: true, formState: {}, onFieldStateChange() {}, resetVgsForm() {} }),
  useLookupCreditorInstitution: () => ({
    creditorInstitution: mockBank,
    creditorInstitutions: [mockBank],
    lookupInstitution: async () => mockBank,
    resetCreditorInstitution() {},
  }),
}));

const offer = { plan: 'PLAN_STANDARD', aprPct: 0, feePct: 3, durationMonths: 15 };
const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL' };

test.each([
  ['the offer is gone', { eligible: false, offers: [] }, 'Balance transfers aren’t available right now'],
  ['there is another offer', { offers: [{ ...offer, plan: 'PLAN_A10_M12_F0' }] }, 'Get started'],
  ['the offer still stands', {}, 'We couldn’t submit your transfer. Please try again.'],
])('after a refused transfer, when %s', async (_, change, text) => {
  const summary = { eligible: true, offers: [offer], goToAprPct: 24 };
  const answers: [string, object][] = [
    ['/summary', summary],
    ['/preview', { feePct: 3, planDetails: { feePct: 3, promoAprPct: 0 } }],
    ['/zelk-card/cards/card', card],
  ];
  const asked: string[] = [];
  async function get({ url }: { url: string }) {
    asked.push(url);
    return { data: { ...answers.find(([end]) => url.endsWith(end))?.[1] } };
  }
  async function post(request: { url: string }) {
    if (!request.url.endsWith('/balance-transfers')) return get(request);
    Object.assign(summary, change);
    asked.length = 0;
    throw { isAxiosError: true, response: { status: 409, data: {} } };
  }
  showCardScreen(BalanceTransferScreen, { get, post });
  const press = async (name: string) => act(async () => fireEvent.click(await screen.findByText(name)));
  for (const name of ['Get started', 'Continue', 'Confirm bank']) await press(name);
  fireEvent.change(screen.getByLabelText('Amount'), { target: { value: '500' } });
  for (const name of ['Continue', 'Continue', 'Transfer $500.00']) await press(name);
  await waitFor(() => expect(asked.filter((url) => url.endsWith('/summary'))).not.toEqual([]));
  await screen.findByText(text);
});

test.each([
  ['by the member', { cardStatus: 'FROZEN' }],
  ['with its account, for a missed payment', { accountStatus: 'DELINQUENT', currentBalance: { amount: 35 } }],
])('the offer says at once that a card takes no transfer while it is frozen %s', async (_, frozen) => {
  const frozenCard = { ...card, ...frozen };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/summary') ? { eligible: true, offers: [offer] } : frozenCard,
  });
  showCardScreen(BalanceTransferScreen, { get });
  await screen.findByText('Your card can’t take a transfer while it’s frozen');
});

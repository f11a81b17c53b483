import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import BalanceTransferScreen from './screens/BalanceTransferScreen';

jest.mock('@core/features/flags/flag-client', () => ({ useFlag: () => true }));
jest.mock('@core/services/content/use-get-cms-json', () => ({ useGetCmsJson: () => ({ data: { terms: {} } }) }));
jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));
jest.mock('@app/shared/card-entry/submit-through-vault', () => ({ submitThroughVault: jest.fn() }));
jest.mock('./use-creditor-card', () => ({
  ...jest.requireActual('./use-creditor-card'),
  useBalanceTransferVgsForm: () => ({ formIsValid: true, formState: {}, onFieldStateChange() {}, resetVgsForm() {} }),
}));

test.each<[string, object, string, boolean]>([
  ['doesn’t know the card', { response: { status: 404, data: {} } }, 'We couldn’t find your bank', false],
  ['has been asked too often', { response: { status: 429, data: {} } }, 'Which card are you paying off?', true],
  ['is down', { response: { status: 503, data: {} } }, 'Which card are you paying off?', true],
  ['can’t be reached', { message: 'Network Error' }, 'Which card are you paying off?', true],
])('when the service that looks up the bank %s', async (_, failure, heading, isTold) => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(submitThroughVault).mockRejectedValue({ isAxiosError: true, ...failure });
  const offer = { plan: 'PLAN_STANDARD', aprPct: 0, feePct: 3, durationMonths: 15 };
  const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL' };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/summary') ? { eligible: true, offers: [offer] } : card,
  });
  showCardScreen(BalanceTransferScreen, { get });
  for (const name of ['Get started', 'Continue']) {
    await act(async () => fireEvent.click(await screen.findByText(name)));
  }
  expect(submitThroughVault).toHaveBeenCalled();
  await screen.findByText(heading);
  expect(JSON.stringify(presentedToasts()).includes('We couldn’t look up your bank')).toBe(isTold);
});

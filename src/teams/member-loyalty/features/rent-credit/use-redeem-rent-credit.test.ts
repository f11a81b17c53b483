import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { trackSuccess } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { showToast } from '@kit/toasts/show-toast';
import { act, renderHook } from '@testing-library/react';
import { useRedeemRentCredit } from './use-redeem-rent-credit';

const mockReplace = jest.fn();
let mockComeBack: (() => void) | undefined;
let mockIsFocused = true;

const mockAnswer = jest.fn();
jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: () => () => ({ unwrap: mockAnswer }) }));
jest.mock('@core/features/loyalty/LoyaltyProvider', () => ({ useLoyalty: () => ({ invalidateAvailablePoints() {} }) }));
jest.mock('@core/features/points-to-cash/use-points-redemption', () => ({
  usePointsRedemption: () => ({ dollars: 12.5, recheck: async () => undefined }),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({
    navigation: {
      isFocused: () => mockIsFocused,
      getState: () => undefined,
      replace: mockReplace,
      addListener(_: string, listener: () => void) {
        mockComeBack = listener;
        return () => (mockComeBack = undefined);
      },
    },
  }),
}));
jest.mock('@core/services/analytics/product-analytics', () => ({ trackSuccess: jest.fn() }));
jest.mock('@core/services/errors/report-error', () => ({ reportError: jest.fn() }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const failure = new Error('after the purchase');

async function redeem() {
  const { result } = renderHook(() => useRedeemRentCredit(2273, 'Rent credit', undefined));
  await act(() => result.current.handleRedeem());
  return result.current;
}

beforeEach(() => {
  jest.resetAllMocks();
  mockIsFocused = true;
  setStore(createAppStore({} as ThunkExtra));
  mockAnswer.mockResolvedValue({ totalValue: 12.5 });
});

test.each([[undefined], [{}]])('the response %j confirms the redemption', async (answer) => {
  mockAnswer.mockResolvedValue(answer);
  jest.mocked(trackSuccess).mockResolvedValue(undefined);
  await redeem();
  expect(mockReplace).toHaveBeenCalledWith('RentCreditSuccess', { creditValue: 12.5 });
});

test('points stay points once the home that they were meant for was switched on another device', async () => {
  const get = async () => ({ data: { uuid: 'other', inNetwork: true } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'shown' }, 'home'));
  await redeem();
  expect(mockAnswer).not.toHaveBeenCalled();
});

test('the member reaches the confirmation when the event fails', async () => {
  jest.mocked(trackSuccess).mockRejectedValue(failure);
  await redeem();
  expect(mockReplace).toHaveBeenCalledWith('RentCreditSuccess', { creditValue: 12.5 });
  expect(reportError).toHaveBeenCalledWith(failure);
  expect(showToast).not.toHaveBeenCalled();
});

test('the member still hears of the credit when the confirmation can’t open', async () => {
  jest.mocked(trackSuccess).mockResolvedValue(undefined);
  mockReplace.mockImplementation(() => {
    throw failure;
  });
  await redeem();
  expect(reportError).toHaveBeenCalledWith(failure);
  expect(jest.mocked(showToast).mock.calls).toEqual([
    [{ title: 'Your $12.50 credit has been issued', type: 'positive' }],
  ]);
});

test('whoever has left hears of the credit at once, and finds the receipt when they are back', async () => {
  jest.mocked(trackSuccess).mockResolvedValue(undefined);
  mockIsFocused = false;
  await redeem();
  expect(showToast).toHaveBeenCalledTimes(1);
  expect(mockReplace).not.toHaveBeenCalled();
  mockComeBack?.();
  expect(mockReplace).toHaveBeenCalledWith('RentCreditSuccess', { creditValue: 12.5 });
  expect(mockComeBack).toBeUndefined();
});

const POINTS_HELD = 'Your points are on hold.';

test.each([
  [true, false, 'Could not process redemption. Please try again.'],
  [true, true, POINTS_HELD],
  [false, false, 'Your points weren’t turned into rent credit'],
  [false, true, `Your points weren’t turned into rent credit. ${POINTS_HELD}`],
])('a refusal (still there: %s, with a reason for members: %s) is told as “%s”', async (...refusal) => {
  const [isFocused, humanReadableMessage, title] = refusal;
  mockIsFocused = isFocused;
  mockAnswer.mockRejectedValue({ status: 422, code: 'HELD', message: POINTS_HELD, humanReadableMessage });
  const { failure: atButton } = await redeem();
  const toasts = jest.mocked(showToast).mock.calls.map(([toast]) => toast.title);
  const banners = presentedToasts();
  for (const { key } of banners) toastPresenter.dismiss(key);
  expect([...toasts, ...banners.map(({ text }) => text)]).toEqual([title]);
  expect(atButton).toBe(humanReadableMessage ? POINTS_HELD : 'Could not process redemption. Please try again.');
});

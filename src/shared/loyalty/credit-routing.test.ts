import { creditConfigs } from '@core/features/loyalty-credits/credit-configs';
import { showToast } from '@kit/toasts/show-toast';
import { renderHook } from '@testing-library/react';
import { getRouteForCreditConfigMobile, useCreditRouting } from './credit-routing';

const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));
beforeEach(() => jest.resetAllMocks());

const press = (screenKey: string) => renderHook(useCreditRouting).result.current.handleCreditPress(screenKey);
const toastTitles = () => jest.mocked(showToast).mock.calls.map(([{ title }]) => title);

test.each([
  ['FitnessScreen', ['CatalogHome']],
  ['FitnessCategory', ['NeighborhoodHome', { category: 'fitness', screen: 'Fitness' }]],
  ['DiningScreen', ['NeighborhoodHome', { category: 'dining', screen: 'Dining' }]],
  ['TravelDvraScreen', ['TravelHome', { deepLinkTabId: 'BookTravel', tab: 'trip-planner' }]],
  ['TravelHome', ['TravelHome', { screen: 'BookTravel' }]],
  ['RentHome', ['RentCredit']],
])('%s opens %j', (screenKey, call) => {
  press(screenKey);
  expect(mockNavigateTo.mock.calls).toEqual([call]);
});

test('the member is told about an unknown key and a failed navigation', () => {
  press('constructor');
  expect(mockNavigateTo).not.toHaveBeenCalled();
  mockNavigateTo.mockImplementation(() => {
    throw new Error('No navigator');
  });
  press('RentHome');
  expect(toastTitles()).toEqual(['Route not found', 'Something went wrong.']);
});

test('every kind of credit leads somewhere', () => {
  expect(Object.values(creditConfigs).filter(({ screen }) => !getRouteForCreditConfigMobile(screen))).toEqual([]);
});

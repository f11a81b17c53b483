import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { setBasicFulfillmentLocationDetails } from '../state';
import StorefrontCategoriesScreen from './StorefrontCategoriesScreen';

const mockCategories = ['Pantry', 'Drinks'].map((title) => ({ id: title, title }));
jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { storefront: { zelkStorefrontCategories: mockCategories } } }),
}));

const shelf = (displayName: string, zelkCategory: string) => ({ id: displayName, displayName, zelkCategory, level: 2 });
const SHELVES = [shelf('Pasta', 'PANTRY'), shelf('Cans', 'PANTRY'), shelf('Soda', 'DRINKS'), shelf('Juice', 'DRINKS')];

test('another category’s shelves begin with “All”, however far the last ones were scrolled', async () => {
  const get = async ({ url }: { url: string }) => ({
    data: /categories/.test(url) ? [{ id: 'all', subcategories: SHELVES }] : { products: [] },
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const deliveryAddress = { addressLine1: '', city: '', state: '', postalCode: '' };
  const place = { fulfillmentLocation: 1, coordinates: { latitude: 1, longitude: 1 }, city: '', deliveryAddress };
  store.dispatch(setBasicFulfillmentLocationDetails(place));
  renderScreen(store, { StorefrontCategories: StorefrontCategoriesScreen as never });
  const scrollerOf = (name: string) => {
    let node = screen.getByText(name).parentElement;
    while (node && getComputedStyle(node).overflowX !== 'auto') node = node.parentElement;
    return node as HTMLElement;
  };
  await screen.findByText('Cans');
  scrollerOf('Cans').scrollLeft = 120;
  fireEvent.click(screen.getByRole('button', { name: 'Drinks' }));
  await screen.findByText('Soda');
  expect(scrollerOf('Soda').scrollLeft).toBe(0);
});

import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { setAuthTokens } from '@core/features/auth/state';
import type { MerchantEntityData } from '@core/features/merchants/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { addDays } from 'date-fns/addDays';
import { Provider } from 'react-redux';
import { PdpContent } from './parts/PdpContent';
import * as plugIns from './plug-ins';

jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: jest.fn() }));
jest.mock('./parts/footer', () => ({ PdpFooter: () => null }));

function show(entityData: MerchantEntityData, params?: object, store = createAppStore({} as ThunkExtra)) {
  render(
    <Provider store={store}>
      <NavigationRouteContext value={{ key: 'merchant', name: 'Merchant', params }}>
        <PdpContent merchant={{ id: 'm', entityData }} />
      </NavigationRouteContext>
    </Provider>,
  );
}

const PHARMACY = { category: 'PHARMACY', name: 'Alder Pharmacy', catalogId: 'c-1' };
const registered = { ...plugIns.PLUG_INS };

afterEach(() => {
  jest.restoreAllMocks();
  Object.assign(plugIns.PLUG_INS, { PHARMACY: undefined, studioClasses: undefined }, registered);
});

test('a plug-in that crashes leaves the page standing', () => {
  jest.spyOn(console, 'error').mockImplementation();
  const Broken = jest.fn(() => {
    throw new Error('Broken');
  });
  plugIns.PLUG_INS.PHARMACY = Broken;
  show(PHARMACY);
  expect(Broken).toHaveBeenCalled();
  screen.getByText('Alder Pharmacy');
});

test('a prompt opens the concierge about the merchant, typed in and not sent', () => {
  const open = jest.fn();
  jest.mocked(useOpenConcierge).mockReturnValue(open);
  show(PHARMACY);
  fireEvent.click(screen.getByText('Can I use my HSA or FSA here?'));
  expect(open.mock.calls[0][0]).toMatchObject({
    pickup: { pickup: { type: 'MERCHANT', id: 'm', title: 'Alder Pharmacy', metafields: { catalogId: 'c-1' } } },
    initialMessage: { message: 'Can I use my HSA or FSA here?', shouldSend: false },
  });
});

test('a studio’s classes get the filters, and clearing keeps a brand’s only category', async () => {
  plugIns.PLUG_INS.studioClasses = ({ filters }) => <p>{`${filters.category}, ${filters.timeOfDay ?? 'any time'}`}</p>;
  show({ category: 'FITNESS', metadata: { brand: 'cyclebar' } });
  fireEvent.click(await screen.findByText('Evening'));
  screen.getByText('cycling, evening');
  fireEvent.click(screen.getByText('Clear filters'));
  screen.getByText('cycling, any time');
});

test.each([
  [1, 'tomorrow'],
  [-1, 'today'],
])('a studio picked from the classes of a day %d from now opens on those of %s', async (ahead, shown) => {
  const dayIn = (days: number) => toCalendarDate(addDays(new Date(), days));
  plugIns.PLUG_INS.studioClasses = ({ filters }) => <p>{`Classes on ${filters.day}`}</p>;
  show({ category: 'FITNESS' }, { visit: { classDay: dayIn(ahead) } });
  await screen.findByText(`Classes on ${dayIn(shown === 'today' ? 0 : 1)}`);
});

test('a spa offers treatments, not classes', async () => {
  plugIns.PLUG_INS.studioClasses = () => <p>Class</p>;
  show({ category: 'FITNESS', subcategory: 'Spa' });
  await screen.findByText('What do I earn here?');
  expect(screen.queryByText('Classes')).toBeNull();
});

test('a party size that was chosen above the offers stays when these can’t be loaded', async () => {
  let fail: (error: Error) => void = () => {};
  const answer = new Promise<never>((_, reject) => {
    fail = reject;
  });
  const get = () => answer;
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const bookATable = () => <input aria-label="Party size" />;
  Object.assign(plugIns.PLUG_INS, { bookATable, restaurantBlocks: undefined, openCheck: undefined });
  show({ category: 'DINING', metadata: { availabilityProviders: ['opentable'] } }, undefined, store);
  const field = await screen.findByLabelText('Party size');
  fireEvent.change(field, { target: { value: '6' } });
  await act(async () => fail(new Error('offline')));
  await waitFor(() => expect(document.querySelector('[aria-label="Loading"]')).toBeNull());
  expect(screen.getByLabelText('Party size')).toBe(field);
});

/*
 * Follows links to the screens they open, and the resulting routes back to an address that must
 * give the same parameters. The bare import of the screens is there for its effect, since nothing
 * is used from it.
 */
import { focusedRoute, pathFromState, stateFromPath } from '@core/services/navigation/linking-screens';
import './screens';

/**
 * Some of these characters change their meaning in a query: a plus sign left as it is would be
 * read as a space.
 */
const CODE = 'a.b-c_d~e+f/g=';

// A value that fails its check is dropped alone, and the screen still opens: destination=la is
// gone, while origin=jfk arrives as JFK. With nothing left, params is undefined and not an empty
// object.
test.each([
  ['/merchant/m-1?useCatalogId=true&offer=%7B%7D', 'Merchant', { merchantId: 'm-1', useCatalogId: true }],
  ['/merchant/m-1?useCatalogId=yes', 'Merchant', { merchantId: 'm-1' }],
  [
    `/auth/callback?code=${encodeURIComponent(CODE)}&state=xyz&redirect=evil`,
    'AuthCallback',
    { code: CODE, state: 'xyz' },
  ],
  ['/auth/callback?code=%3Cscript%3E', 'AuthCallback', undefined],
  ['/sso?target=shop&queryString=next%3Devil&redirectRouteName=Account', 'SSO', { target: 'shop' }],
  ['/concierge?ctx=c-1&source=push&conversationId=..%2Fadmin', 'Concierge', { ctx: 'c-1', source: 'push' }],
  [
    '/travel/flights?origin=jfk&destination=la&departureDate=2030-01-02&returnDate=tomorrow&adults=2&infants=many',
    'FlightSearch',
    { origin: 'JFK', departureDate: '2030-01-02', adults: '2' },
  ],
  [
    '/travel/hotels?checkInDate=2030-01-02&numRooms=1&childrenAges=4,11&tripId=t-1&minPrice=free',
    'HotelSearch',
    { checkInDate: '2030-01-02', numRooms: '1', childrenAges: '4,11', tripId: 't-1' },
  ],
  ['/travel/hotels/h-1?numGuestAdults=2&hideRoomSelector=true', 'Hotel', { hotelId: 'h-1', numGuestAdults: '2' }],
  ['/wallet/card/merchants?cardId=7&amount=5', 'AddCardToMerchants', { cardId: '7' }],
])('%s opens %s with what its route entry allows', (link, name, params) => {
  const route = focusedRoute(stateFromPath(link));
  expect(route).toEqual({ name, params });
  const address = pathFromState({ routes: [{ name, params }] });
  expect(focusedRoute(stateFromPath(address))?.params).toEqual(params);
});

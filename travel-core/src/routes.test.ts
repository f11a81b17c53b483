import { travelRoutes } from '@core/services/navigation/route-names';
import { travelAuthScreens, travelNonAuthScreens } from './routes';

test('every travel route is in exactly one list, so no screen is left unregistered', () => {
  expect([...travelAuthScreens, ...travelNonAuthScreens].sort()).toEqual(Object.keys(travelRoutes).sort());
});

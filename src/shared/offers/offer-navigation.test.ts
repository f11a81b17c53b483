import { getNavigationRouteFromPLXOffer } from './offer-navigation';

test.each([
  [{ mobileLink: 'zelkrewards://wallet', webLink: 'https://partner.example' }, 'internal', 'zelkrewards://wallet'],
  [
    { mobileLink: 'zelkrewards://no/such/screen', webLink: 'https://partner.example' },
    'external',
    'https://partner.example',
  ],
  [{ mobileLink: 'tel:5550100', webLink: 'javascript:alert(1)//https://' }, 'modal', undefined],
])('an offer with %j opens as %s', (displayConfig, navigationType, link) => {
  const route = getNavigationRouteFromPLXOffer({ displayConfig });
  expect([route.navigationType, route.mobileLink]).toEqual([navigationType, link]);
});

import {
  getFullPathFromLinkingUrl,
  normalizeLegacyCollectionDeepLink,
  parseCardlessWebViewUrl,
  parseLinkingQueryParams,
  rewriteLegacyDeepLink,
} from './deep-links';

const app = (path: string) => `zelkrewards://${path}`;
const web = (path: string) => `https://www.zelk.example/${path}`;

test.each([
  [app('wallet?x=1'), 'wallet?x=1'],
  [' //zelkrewards:///rent#due ', 'rent#due'],
  [web('/travel/trips'), 'travel/trips'],
  ['https://other.example/a/b?c=1', 'a/b?c=1'],
  ['https://other.example', 'other.example'],
])('the full path of %s', (url, path) => expect(getFullPathFromLinkingUrl(url)).toBe(path));

test('query parameters', () => {
  const params = parseLinkingQueryParams(app('x?a=1&b=&=3&c&d=e=f&g=%41+b&h=%E0%A4%A&a=2#i=9'));
  expect(params).toEqual({ a: '2', b: '', c: '', d: 'e', g: 'A+b', h: '%E0%A4%A' });
});

test.each([
  ['fitness/vellora-classes/today', 'neighborhood/fitness?filter=vellora'],
  ['redeem/fitness/y7/y7=1=a=2', 'fitness/classes/y7=1=a=2'],
  ['rewards/Dining/late?open=1', 'neighborhood/dining?open=1'],
  ['rewards/category/parking', 'neighborhood/parking'],
  ['rewards/pharmacy/eligible-reimbursements?a=1', 'wallet?cardType=hsa-fsa&sheet=eligibleTransactions'],
  ['rewards/pharmacy/reimbursement-history', 'wallet?cardType=hsa-fsa&sheet=reimbursementHistory'],
  ['neighborhood/pharmacy/healthcare-reimbursement?type=history', 'wallet?cardType=hsa-fsa&sheet=reimbursementHistory'],
  ['neighborhood/pharmacy/healthcare-reimbursement', 'wallet?cardType=hsa-fsa&sheet=eligibleTransactions'],
  ['collectionsv2/capsule/summer', 'rewards/collection/c/summer'],
  ['collectionsv2/product/mug', 'rewards/collection/p/mug'],
  ['collectionsv2/orders', 'rewards/collection/orders'],
  ['collectionsv2', 'rewards/collection'],
])('an old link to %s still works', (old, now) => {
  expect(rewriteLegacyDeepLink(app(old))).toBe(app(now));
  expect(rewriteLegacyDeepLink(web(old))).toBe(app(now));
});

test('a link of today stays as it is', () => {
  expect(rewriteLegacyDeepLink(web('rewards/home-delivery?a=1'))).toBe(web('rewards/home-delivery?a=1'));
});

test.each([
  ['rewards/collection/i/abc/more?ref=1', 'rewards/collection/p/abc?ref=1'],
  ['rewards/collection/g/abc#top', 'rewards/collection#top'],
  ['rewards/collection/capsule/abc', 'rewards/collection/c/abc'],
  ['rewards/collection/summer', 'rewards/collection/p/summer'],
])('merch link %s', (old, now) => expect(normalizeLegacyCollectionDeepLink(web(old))).toBe(app(now)));

test.each(['rewards/collection/orders', 'rewards/collection/order-history?a=1', 'rewards/collection/p/mug'])(
  'merch link %s is left alone',
  (path) => expect(normalizeLegacyCollectionDeepLink(web(path))).toBe(web(path)),
);

test.each([
  ['https://card-issuer.example/a', true],
  ['https://Pay.Card-Issuer.example/a', true],
  ['https://evilcard-issuer.example/a', false],
  ['https://card-issuer.example.evil.example/', false],
  ['http://card-issuer.example/a', false],
  ['not a url', false],
])('the card issuer may show %s: %s', (url, allowed) =>
  expect(parseCardlessWebViewUrl(url)).toBe(allowed ? url : undefined),
);

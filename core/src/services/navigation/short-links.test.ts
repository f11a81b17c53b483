import { getLongUrlFromFirebase } from './short-links';

const mockGet = jest.fn();
jest.mock('@platform/http', () => ({ createHttpClient: () => ({ get: mockGet }) }));

test.each([
  ['zelkrewards://rent', true],
  ['https://www.zelk.example/rent?from=letter', true],
  ['https://zelk.example/terms/rent', false],
  ['https://other.example/rent', false],
])('a short link to %s opens in the app: %s', async (longLink, isDeepLink) => {
  mockGet.mockResolvedValue({ data: { longLink } });
  expect(await getLongUrlFromFirebase('https://short.example/l/abc')).toEqual({ url: longLink, isDeepLink });
});

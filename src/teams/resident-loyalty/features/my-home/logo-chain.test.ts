import { buildPropertyLogoSourceChain } from './logo-chain';

test('logos are tried once each: the property’s, its manager’s, then the files of valid ids', () => {
  const chain = buildPropertyLogoSourceChain({
    requestedVariant: 'cobrand',
    propertyVariants: { logo: 'A', cobrand: 'B' },
    propertyManagerVariants: { logo: 'A', logomark: 'C' },
    propertyId: ' ',
    propertyManagerId: 0,
    propertyLogoUrl: 'D',
    managerLogoUrl: 'E',
  });
  expect(chain.map(({ url }) => url)).toEqual(['B', 'A', 'C', 'E']);
});

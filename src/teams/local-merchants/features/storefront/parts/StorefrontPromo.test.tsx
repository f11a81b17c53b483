import { type FlagClientResult, useFeatureFlag } from '@core/features/flags/flag-client';
import { render, screen } from '@testing-library/react';
import { StorefrontPromo } from './StorefrontPromo';

jest.mock('@core/features/flags/flag-client', () => ({
  ...jest.requireActual('@core/features/flags/flag-client'),
  useFeatureFlag: jest.fn(),
}));
jest.mock('./sections', () => ({ useOpenCategory: () => () => {} }));

const payload = { title: 'Ice cream', text: 'Pints and pops', category: 'FROZEN', imageUrl: '/ice-cream.png' };
const withPayload = (given: unknown) => ({ variant: { name: 'a', enabled: true, payload: given } });

test.each<[string, Partial<FlagClientResult>, boolean]>([
  ['its flag is on', {}, true],
  ['its flag isn’t known yet', { ready: false }, false],
  ['its flag is off', { enabled: false }, false],
  ['its flag has no variant', { variant: 'disabled' }, false],
  ['its payload can’t be read', withPayload(undefined), false],
  ['its payload lacks the category', withPayload({ ...payload, category: null }), false],
])('when %s, the campaign is shown or not', (_, flag, isShown) => {
  const on = { ready: true, enabled: true, name: '', ...withPayload(payload) } as FlagClientResult;
  jest.mocked(useFeatureFlag).mockReturnValue({ ...on, ...flag });
  render(<StorefrontPromo />);
  expect(screen.queryByText('Pints and pops') !== null).toBe(isShown);
});

import { setFlags } from '@core/features/flags/state';
import type { FlagToggle } from '@core/features/flags/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { STOREFRONT_PROMO_FEATURE_FLAG, StorefrontPromo } from './StorefrontPromo';

jest.mock('./sections', () => ({ useOpenCategory: () => () => {} }));

const promo = { title: 'Ice cream', text: 'Pints and pops', category: 'FROZEN', imageUrl: '/ice-cream.png' };
const withPayload = (value: string, enabled = true) => ({
  variant: { name: 'a', enabled, payload: { type: 'json', value } },
});

test.each<[string, Partial<FlagToggle> | undefined, boolean]>([
  ['its flag is on', {}, true],
  ['its flag isn’t known yet', undefined, false],
  ['its flag is off', { enabled: false }, false],
  ['its flag has no variant', { variant: undefined }, false],
  ['its variant is off', withPayload(JSON.stringify(promo), false), false],
  ['its payload can’t be read', withPayload('{'), false],
  ['its payload lacks the category', withPayload(JSON.stringify({ ...promo, category: null })), false],
])('when %s, the campaign is there from the start or not at all', (_, flag, isShown) => {
  const name = STOREFRONT_PROMO_FEATURE_FLAG;
  const store = createAppStore({} as ThunkExtra);
  const usual = { name, enabled: true, ...withPayload(JSON.stringify(promo)) };
  if (flag) store.dispatch(setFlags({ [name]: { ...usual, ...flag } }));
  render(
    <Provider store={store}>
      <StorefrontPromo />
    </Provider>,
  );
  expect(screen.queryByText('Pints and pops') !== null).toBe(isShown);
});

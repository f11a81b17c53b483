import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import FindBroker from './FindBrokerScreen';

test('the answers are still there after a look at a home’s price', async () => {
  const fetcher = { get: async () => ({ data: { annualIncome: 120_000 } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { FindBroker, HomeDetails: null }, { routes: [{ name: 'HomeDetails' }, { name: 'FindBroker' }] });
  const zipCode = () => screen.findByLabelText<HTMLInputElement>('ZIP code');
  fireEvent.change(await zipCode(), { target: { value: '11201' } });
  fireEvent.click(screen.getByText('Second home'));
  await act(async () => navigationRef.goBack());
  expect(screen.queryByLabelText('ZIP code')).toBeNull();
  await act(async () => navigationRef.dispatch(CommonActions.navigate('FindBroker')));
  expect((await zipCode()).value).toBe('11201');
  expect(screen.getByRole('button', { name: 'Second home' }).getAttribute('aria-pressed')).toBe('true');
});

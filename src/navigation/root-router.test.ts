import { CommonActions, StackActions } from '@react-navigation/native';
import { findHomeTabs } from './root-router';

test('a home tab is found from anywhere, in the one set of tabs', () => {
  const { payload } = findHomeTabs(CommonActions.navigate('WalletHome', { screen: 'BankAccounts' }));
  expect(payload).toEqual({
    name: 'HomeTabs',
    params: { screen: 'WalletHome', params: { screen: 'BankAccounts' } },
    pop: true,
  });
  expect(findHomeTabs(StackActions.push('HomeTabs'))).toMatchObject({ type: 'NAVIGATE', payload: { pop: true } });
});

test('other screens are opened as asked', () => {
  const action = StackActions.push('Trip', { tripId: 't-1' });
  expect(findHomeTabs(action)).toBe(action);
});

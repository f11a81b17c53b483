/*
 * Tests the router in two layers. findHomeTabs is called alone to see how an action is rewritten,
 * then rootRouter is wrapped around a real StackRouter to see which routes are left once the
 * action has been carried out.
 */
import { CommonActions, StackActions, StackRouter } from '@react-navigation/native';
import { findHomeTabs, rootRouter } from './root-router';

test('a home tab is found from anywhere, in the one set of tabs', () => {
  const { payload } = findHomeTabs(CommonActions.navigate('WalletHome', { screen: 'BankAccounts' }));
  expect(payload).toEqual({
    name: 'HomeTabs',
    params: { screen: 'WalletHome', params: { screen: 'BankAccounts' } },
    pop: true,
  });
  // A push would put a second set of tabs on the stack. As a NAVIGATE with pop it goes back to the
  // one that is there.
  expect(findHomeTabs(StackActions.push('HomeTabs'))).toMatchObject({ type: 'NAVIGATE', payload: { pop: true } });
});

test('other screens are opened as asked', () => {
  const action = StackActions.push('Trip', { tripId: 't-1' });
  // The very same object must come back, since rootRouter compares the two to tell whether an
  // action was rewritten.
  expect(findHomeTabs(action)).toBe(action);
});

test('a name without a screen opens the one that does its job, with the parameters of the call', () => {
  // Two rewrites follow each other: the name becomes NeighborhoodHome with the category added to
  // the brand, and then, as that is a home tab, it is wrapped in HomeTabs. FitnessClassV2 below is
  // no tab, so its PUSH stays a PUSH.
  const nearby = findHomeTabs(CommonActions.navigate('DiningCategory', { brand: 'Alder' }));
  expect(nearby.payload).toMatchObject({
    name: 'HomeTabs',
    params: { screen: 'NeighborhoodHome', params: { brand: 'Alder', category: 'dining' } },
  });
  const fitnessClass = findHomeTabs(StackActions.push('FitnessClass', { zelkClassId: 'c-1' }));
  expect(fitnessClass).toMatchObject({
    type: 'PUSH',
    payload: { name: 'FitnessClassV2', params: { zelkClassId: 'c-1' } },
  });
});

const toRent = CommonActions.navigate('RentHome');
const RENT = { screen: 'RentHome', params: undefined };

test.each([
  [['HomeTabs', 'Trip', 'Hotel'], toRent, RENT],
  [['Trip'], toRent, RENT],
  [['Trip', 'Hotel'], StackActions.popTo('HomeTabs', RENT), RENT],
  [['HomeTabs', 'Trip', 'Hotel'], StackActions.popToTop(), undefined],
  // The receipt of whoever signed in at the checkout.
  [['Hotel'], StackActions.popToTop(), undefined],
  [['Hotel'], StackActions.pop(2), undefined],
  [['Trip', 'Hotel'], StackActions.pop(2), undefined],
])('with %s open the way home leaves the tabs alone: %j', (open, action, params) => {
  const router = StackRouter({});
  const options = { routeNames: ['HomeTabs', 'Trip', 'Hotel'], routeParamList: {}, routeGetIdList: {} };
  const routes = open.map((name) => ({ name, key: name }));
  // Fills the bare list up to a full state, with the last route on top. For Trip and Hotel the
  // index is 1, so pop(2) asks for more than can be closed, and rootRouter resets to HomeTabs
  // because none is open.
  const state = router.getRehydratedState({ index: routes.length - 1, routes }, options);
  const next = rootRouter(router).getStateForAction?.(state, action as never, options);
  expect(next?.routes.map(({ name }) => name)).toEqual(['HomeTabs']);
  expect(next?.routes[0]?.params).toEqual(params);
});

test('a reset that only lists screens keeps the stack, which the browser’s Back goes by', () => {
  const router = StackRouter({});
  const options = { routeNames: ['HomeTabs', 'Trip', 'Hotel'], routeParamList: {}, routeGetIdList: {} };
  const state = router.getInitialState(options);
  // This state isn't marked stale: false, so the stack router returns it as a partial one.
  // rootRouter completes it, which would bring a new key, and puts the old key back.
  const reset = CommonActions.reset({ index: 1, routes: [{ name: 'HomeTabs' }, { name: 'Trip' }] });
  const next = rootRouter(router).getStateForAction?.(state, reset as never, options);
  expect(next).toMatchObject({ key: state.key, index: 1, routes: [{ name: 'HomeTabs' }, { name: 'Trip' }] });
});

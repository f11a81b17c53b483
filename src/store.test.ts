import { store } from './store';
test('loads', () => {
  expect(Object.keys(store.getState()).length).toBeGreaterThan(5);
});

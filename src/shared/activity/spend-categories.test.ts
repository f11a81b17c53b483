import { getCategoryConfig } from './spend-categories';

test('a category that the app doesn’t know is shown as Other', () => {
  expect(getCategoryConfig('PETS').label).toBe('Other');
});

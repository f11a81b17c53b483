import { withoutNulls } from './without-nulls';

test('null members are removed at any depth; entries of a list keep their places', () => {
  const photo = new Blob(['x']);
  const response = { name: null, home: { unit: null, rent: 0 }, cards: [{ alias: null, id: 1 }, null], photo };
  expect(withoutNulls(response)).toStrictEqual({ home: { rent: 0 }, cards: [{ id: 1 }, null], photo });
  expect(withoutNulls(null)).toBeNull();
});

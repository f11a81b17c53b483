import { path } from './path';

test('each value is one segment, whatever it holds', () => {
  expect(path`/unit/${'a/../b?c=d#e'}/packages/${7}`).toBe('/unit/a%2F..%2Fb%3Fc%3Dd%23e/packages/7');
});

test.each(['', ' ', '.', '..', undefined, null])('%j is refused', (value) => {
  expect(() => path`/sessions/${value}`).toThrow("can't be a path segment");
});

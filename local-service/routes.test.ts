/** @jest-environment node */
import { routes } from './routes.ts';

test('no two routes answer the same request', () => {
  // Paths are matched segment by segment, so parameter names and extra slashes make no difference.
  const keys = routes.map(({ host, method, path }) => {
    const segments = path.split('/').filter(Boolean);
    return `${host} ${method} /${segments.map((segment) => (segment.startsWith(':') ? ':' : segment)).join('/')}`;
  });
  expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
});

import { applyPickRules, describeRejection } from './rules';

const file = (name: string, type: string, size = 1000) => ({ uri: `file:///${name}`, name, type, size });
const options = { types: ['image/png', 'image/gif'], maxBytes: 3 * 2 ** 20, limit: 2 };

test.each([
  [file('lamp.svg', 'image/svg+xml'), '“lamp.svg” can’t be added. Use one of these formats: PNG, GIF.'],
  [file('lamp.png', 'image/png', 0), '“lamp.png” is empty. Choose another file.'],
  [file('lamp.png', 'image/png', 4 * 2 ** 20), '“lamp.png” is too large. Choose a file of up to 3 MB.'],
])('%j is left out, and the member reads why', (unusable, message) => {
  const good = file('shade.png', 'image/png');
  const picked = applyPickRules([unusable, good], options);
  expect(picked).toMatchObject({ files: [good], rejected: [{ file: unusable }] });
  expect(picked.status === 'picked' && describeRejection(picked.rejected, options)).toBe(message);
});

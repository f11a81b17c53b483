import { MAX_TOTAL_SIZE_BYTES, validateFiles, withDistinctNames } from './rules';

const photo = (name: string, size = 1) => ({ name, size, uri: name, type: 'image/png' });

test('photos of one request get distinct names', () => {
  const named = withDistinctNames(
    ['a.png', 'a.png', '', ''].map((name) => photo(name)),
    7,
  );
  expect(named.map(({ name }) => name)).toEqual(['a.png', 'a-2.png', 'photo-7.jpg', 'photo-7-2.jpg']);
});

test('photos are checked for format, and for size together', () => {
  const full = [photo('IMG.PNG', MAX_TOTAL_SIZE_BYTES)];
  expect(validateFiles(full).isValid).toBe(true);
  expect(validateFiles([photo('b.png')], full).error).toContain('(25.00 MB)');
  expect(validateFiles([photo('b.heic')]).error).toContain('not a supported format');
});

import { MAX_TOTAL_SIZE_BYTES, mapServiceRequestToMaintenance, validateFiles, withDistinctNames } from './rules';

const photo = (name: string, size = 1) => ({ name, size, uri: name, type: 'image/png' });

test('photos of one request get distinct names', () => {
  const named = withDistinctNames(
    ['a.png', 'a.png', '', ''].map((name) => photo(name)),
    7,
  );
  expect(named.map(({ name }) => name)).toEqual(['a.png', 'a-2.png', 'photo-7.jpg', 'photo-7-2.jpg']);
});

test('a request that the property has canceled is over, however it spells that', () => {
  const request = { serviceRequestId: '1', briefDescription: 'The sink leaks', createdAt: '2027-01-01' };
  const isDone = (status: string) => mapServiceRequestToMaintenance({ ...request, status }).isDone;
  expect(['Canceled', 'Cancelled', 'On Hold'].map(isDone)).toEqual([true, true, false]);
});

test('photos are checked for format, and for size together', () => {
  const full = [photo('IMG.PNG', MAX_TOTAL_SIZE_BYTES)];
  expect(validateFiles(full).isValid).toBe(true);
  expect(validateFiles([photo('b.png')], full).error).toContain('(25.00 MB)');
  expect(validateFiles([photo('b.heic')]).error).toContain('not a supported format');
});

import {
  getBookingContent,
  normalizeBookingProviderName,
  type ReservationPlatform,
  selectPrimarySlotCarousel,
} from './reservations';

test('spellings of a provider’s name are one', () => {
  expect(['OpenTable', 'Open Table', 'open_table', undefined].map(normalizeBookingProviderName)).toEqual([
    'opentable',
    'opentable',
    'opentable',
    '',
  ]);
});

test.each([
  ['sevenrooms', true, true, ['a'], [], 'open_table'],
  ['sevenrooms', true, true, ['a'], ['b'], 'sevenrooms'],
  ['opentable', true, true, ['a'], ['b'], 'open_table'],
  ['opentable', false, true, ['a'], ['b'], 'sevenrooms'],
  ['', true, true, ['a'], ['b'], 'open_table'],
  ['opentable', false, false, ['a'], ['b'], undefined],
])('provider "%s" (able: %p, %p) with the slots %p and %p shows %s', (provider, ot, sr, otSlots, srSlots, platform) => {
  expect(selectPrimarySlotCarousel(provider, ot, sr, otSlots, srSlots)?.platform).toBe(platform);
});

const BOTH = 'open_table sevenrooms';

test.each([
  ['resy', undefined, 'resy false'],
  ['resy', ['', ''], 'resy false'],
  ['resy', ['', 'open_table'], 'resy true'],
  ['opentable', undefined, 'none OpenTable'],
  ['sevenrooms', undefined, 'none SevenRooms'],
  ['other', undefined, undefined],
  ['opentable', ['', BOTH], undefined],
  ['opentable', ['sevenrooms', ''], 'none SevenRooms'],
  ['opentable', ['sevenrooms', 'sevenrooms'], 'slots sevenrooms'],
  ['opentable', [BOTH, ''], 'none OpenTable'],
  ['sevenrooms', [BOTH, ''], 'none SevenRooms'],
  ['other', [BOTH, ''], 'none OpenTable'],
  ['sevenrooms', ['sevenrooms', 'open_table'], undefined],
])('a "%s" restaurant with the platforms and slots %p shows: %s', (provider, answer, shown) => {
  const listOf = (names = '') => names.split(' ').filter(Boolean) as ReservationPlatform[];
  const content = getBookingContent(
    provider,
    answer && {
      available_slots: listOf(answer[1]).map((platform) => ({ platform, time: '', bookingUrl: '' })),
      metadata: { platform_capabilities: Object.fromEntries(listOf(answer[0]).map((name) => [name, true])) },
    },
  );
  const { type, ...rest } = content ?? {};
  expect(type && `${type} ${Object.values(rest)[0]}`).toBe(shown);
});

import type { FitnessClassRecord } from '@core/features/fitness/types';
import type { FitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { formatStudioToOffer, groupFitnessClassesByStudio } from './studios';

const row = (zelkLocationId: string, distanceInKm?: number, fields: Partial<FitnessClassRecord> = {}) =>
  ({
    zelkClassId: `${zelkLocationId}-class`,
    zelkLocationId,
    distanceInKm,
    brand: 'y7',
    ...fields,
  }) as FitnessClassRecord;
const partner: FitnessPartner = { id: 'p', name: 'P', brand: 'y7', loyaltyMultiplier: 3, benefits: [], tierTables: [] };

function offerOf(fields: Partial<FitnessClassRecord>, content?: Partial<FitnessPartner>, distanceInKm?: number) {
  const [studio] = groupFitnessClassesByStudio([row('a', distanceInKm, fields)]);
  if (!studio) throw new Error('No studio');
  return formatStudioToOffer(studio, content && { ...partner, ...content }, { isVelloraUI: true });
}

test('classes gather at their studio, nearest first', () => {
  const studios = groupFitnessClassesByStudio([
    row('a', 2),
    row('b', 0.5),
    row('c', 2),
    row('a', 9, { title: 'Late' }),
  ]);
  expect(studios.map(({ zelkLocationId, classes }) => [zelkLocationId, classes.length])).toEqual([
    ['b', 1],
    ['a', 2],
    ['c', 1],
  ]);
  expect(studios[0]).toMatchObject({ locationName: 'y7', locationTz: 'America/New_York' });
});

test.each([
  [1, { value: 0.6, unit: 'mi' }],
  [0.01, { value: 0, unit: 'mi' }],
  [undefined, undefined],
])('a studio %s km away is %j away', (distance, expected) => {
  expect(offerOf({}, undefined, distance).merchant?.distance).toEqual(expected);
});

test.each<[Partial<FitnessClassRecord>, Partial<FitnessPartner> | undefined, string | undefined, string | undefined]>([
  [{}, {}, '+3X Zelk Points', 'and other benefits'],
  [{ brand: 'bft' }, {}, '+3X Zelk Points', 'on bookings through Zelk'],
  [{ brand: 'barrys' }, { coverBadgeText: 'Free shake' }, 'Free shake', 'and other benefits'],
  [{ brand: 'barrys', hasAddOn: false }, { coverBadgeText: 'Free shake' }, '+3X Zelk Points', 'and other benefits'],
  [{}, undefined, undefined, undefined],
])('a booking with %j and content %j earns "%s"', (fields, content, title, description) => {
  const { displayConfig } = offerOf(fields, content);
  expect([displayConfig?.inlineSmallTitle, displayConfig?.inlineSmallDescription]).toEqual([title, description]);
});

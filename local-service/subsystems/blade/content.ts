/*
 * Builds the BLADE content from the heliport network and some fixed wording, and offers it as two
 * fields. Regions and airport codes become locations that point at each other: a region lists the
 * airports it flies to, an airport the regions that fly there. Everything is put together once,
 * when the module loads, so both resolvers hand out the same objects on each call and need nothing
 * from the request.
 */
import type { BladeLocation, BladeOrigin } from '@travel/blade/types';
import type { ContentField } from '../../kit/content.ts';
import { findAirport } from '../airports/directory.ts';
import { paragraph, sheet } from '../content-home/records.ts';
import { destinationImageOf } from '../flights/content.ts';
import { lineIcon } from '../loyalty/status-levels.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { AIRPORT_CODES, REGIONS, type Region } from './network.ts';

type Location = BladeLocation & { destinationImageModel: unknown };

const imageModel = (code: string) => ({
  __typename: 'FlightDestinationRecord',
  image: { url: destinationImageOf(code) },
});

const airportLocation = (code: string): Location => ({
  comingSoon: false,
  locationType: 'AIRPORT',
  name: `${code} Airport`,
  airportCode: code,
  stationCode: code,
  city: findAirport(code)?.city,
  destinationImageModel: imageModel(code),
});

/**
 * The heliport codes share one string, so Manhattan gets 'JRA, TSS, JRB' and a region without
 * heliports an empty one. The first airport picks the picture; Chicago Loop has no airports and
 * falls back to ORD.
 */
const cityLocation = ({ name, city, heliports, airports, comingSoon = false }: Region): Location => ({
  comingSoon,
  locationType: 'CITY',
  name,
  airportCode: null,
  stationCode: heliports.map(({ code }) => code).join(', '),
  city,
  destinationImageModel: imageModel(airports[0]?.code ?? 'ORD'),
});

/**
 * Destinations are plain locations without destinations of their own, so the nesting ends after
 * one level.
 */
const LOCATIONS: BladeOrigin[] = [
  ...REGIONS.map((region) => ({
    ...cityLocation(region),
    destinations: region.airports.map(({ code }) => airportLocation(code)),
  })),
  ...AIRPORT_CODES.map((code) => ({
    ...airportLocation(code),
    destinations: REGIONS.filter(({ airports }) => airports.some((leg) => leg.code === code)).map(cityLocation),
  })),
];

const picture = (url: string) => ({ url, responsiveImage: { src: url, width: 256, height: 256 } });

const tile = (tier: string, icon: string, title: string, description: string, link: object | null = null) => ({
  title,
  description,
  icon: lineIcon(icon),
  link,
  tier: { name: tier },
});

/**
 * The figures are plain text: a change to EXTRA_POINTS in payments.ts, or to the 100 points per
 * dollar in fares.ts, has to be repeated here.
 */
const tilesFor = (tier: string) => [
  tile(tier, 'card', 'Earn extra points', '2 more for each dollar on your card'),
  tile(tier, 'star', 'Pay with points', '100 points take a dollar off your flight'),
];

const freeFlight = sheet('blade-free-flight', {
  title: 'Fly on us',
  content: [
    paragraph(
      'blade-free-flight-text',
      'Gold status comes with a free helicopter flight each year, Rodediza status with two. Switch on the BLADE flight credit when you book, and it pays for your own seat, whatever that costs.',
    ),
  ],
  ctaText: 'Got it',
});

/**
 * `flights` lands in the middle of a sentence, so it brings its own article or number, as in 'two
 * free flights'.
 */
const flyOnUs = (tier: string, flights: string) =>
  tile(tier, 'plane', 'Fly on us', `Your status comes with ${flights} each year`, freeFlight);

const travelBlade = {
  bladeHelicopterIcon: picture(pictureUrl('travel', 'helicopter', 'blade', { width: 256, height: 256 })),
  bladeIcon: { url: pictureUrl('logo', 'mark', 'Blade', { width: 96, height: 96 }) },
  bladeIconDark: { url: pictureUrl('logo', 'mark', 'Blade', { width: 96, height: 96 }) },
  bladeModifyBookingNotice:
    'You can move to another flight on the same route, in the fare you booked. If it costs more, you pay only the difference.',
  tilesBlue: tilesFor('Blue'),
  tilesSilver: tilesFor('Silver'),
  tilesGold: [flyOnUs('Gold', 'a free flight'), ...tilesFor('Gold')],
  tilesRodediza: [flyOnUs('Rodediza', 'two free flights'), ...tilesFor('Rodediza')],
};

export const bladeContent: ContentField[] = [
  { name: 'travelBlade', resolve: () => travelBlade },
  { name: 'allBladeLocations', resolve: () => LOCATIONS },
];

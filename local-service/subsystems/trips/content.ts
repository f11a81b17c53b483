/*
 * Serves the content fields of trips: a fixed set of pictures by use, and a destination image
 * looked up by country. Both build their pictures with the same helper, so they share one size and
 * one shape, and the width and height in the answer match what was asked of the catalog.
 */
import type { ContentField } from '../../kit/content.ts';
import { AIRPORTS } from '../airports/directory.ts';
import { destinationImageOf } from '../flights/content.ts';
import { motifUrl, type PictureSize, pictureUrl } from '../pictures/catalog.ts';

const SIZE: PictureSize = { width: 800, height: 540 };

const picture = (url: string) => ({
  url,
  responsiveImage: { src: url, width: SIZE.width, height: SIZE.height, alt: null, base64: null },
});

const tripsConfiguration = {
  tripImages: [
    picture(motifUrl('destination/old-town', 'a trip', SIZE)),
    picture(motifUrl('destination/beach', 'a trip', SIZE)),
  ],
  flightImages: [
    picture(motifUrl('travel/plane', 'a flight', SIZE)),
    picture(motifUrl('travel/plane', 'another flight', SIZE)),
  ],
  hotelImages: [
    picture(pictureUrl('hotel', 'pool', 'a stay', SIZE)),
    picture(pictureUrl('hotel', 'lobby', 'a stay', SIZE)),
  ],
  advisorImages: [
    picture(motifUrl('destination/mountains', 'an advisor', SIZE)),
    picture(motifUrl('travel/lounge', 'an advisor', SIZE)),
  ],
};

interface CountryFilter {
  countryCode?: { eq?: string };
}

export const tripContent: ContentField[] = [
  { name: 'tripsConfiguration', resolve: () => tripsConfiguration },
  {
    name: 'tripDestination',
    resolve({ args }) {
      const code = (args.filter as CountryFilter | undefined)?.countryCode?.eq;
      // The first airport in the directory's order stands for its whole country, so the image
      // stays the same between requests. A country without an airport gives null.
      const airport = AIRPORTS.find(({ country }) => country === code);
      return airport ? { image: picture(destinationImageOf(airport.code)) } : null;
    },
  },
];

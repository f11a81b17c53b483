// biome-ignore-all lint/suspicious/noTemplateCurlyInString: editors write placeholders this way
import type { ContentField } from '../../kit/content.ts';
import { airportsOf, findAirport } from '../airports/directory.ts';
import { loungePassContent } from '../lounges/content.ts';
import { type Motif, motifUrl, type PictureSize, pictureUrl } from '../pictures/catalog.ts';
import { PARTNERS } from '../transfer-partners/partners.ts';
import { CARRIERS } from './carriers.ts';

/**
 * Airports that aren't listed get a picture of a city. If a code stood in two lines, the first
 * would win.
 */
const PLACES: [motif: Motif, codes: string][] = [
  ['destination/beach', 'MIA HNL CUN SJU SAN MCO GRU CPT'],
  ['destination/mountains', 'DEN YVR PDX SEA'],
  ['destination/desert', 'PHX LAS DXB AUH'],
  ['destination/old-town', 'FCO LIS BCN MAD AMS CDG IST BER MSY DUB DEL MEX'],
];

const LARGE: PictureSize = { width: 800, height: 540 };

/**
 * Expects a whole three-letter code, because includes searches the text of the line and would
 * accept a part of a code too. DEN gives mountains, and JFK, which isn't listed, gives the city
 * motif.
 */
export function destinationImageOf(code: string, size = LARGE): string {
  const motif = PLACES.find(([, codes]) => codes.includes(code))?.[0] ?? 'destination/city';
  // An airport that the directory doesn't know is pictured under its code instead of its city.
  return motifUrl(motif, findAirport(code)?.city ?? code, size);
}

/**
 * Both the configuration and the list of airline codes are made from this, so they name the same
 * airlines.
 */
const awardCarriers = CARRIERS.filter(({ lpid }) => lpid);

/**
 * Two airlines can lead to the same partner, as AF and KL do with 5011. The answer is null when no
 * partner has the id.
 */
function transferPartnerOf(lpid: string | undefined) {
  const partner = PARTNERS.find((each) => each.lpid === lpid);
  if (!partner) return null;
  const { slug, name, shortName, currency } = partner;
  // One logo serves for both the light and the dark theme.
  const logo = { url: pictureUrl('logo', 'wordmark', shortName, { width: 150, height: 50 }) };
  // Avios is a currency that several airlines share, so its long name stays without the partner's
  // name. Other currencies get the partner's short name in front.
  return {
    id: slug,
    name,
    lpid,
    currencyNameShort: currency,
    currencyNameLong: currency === 'Avios' ? currency : `${shortName} ${currency}`,
    partnerSiteUrl: `/-/partner/loyalty/join/${lpid}`,
    awardPricingText: 'Award prices from',
    awardPricingViaText: `via ${shortName}`,
    awardPricingPoweredByLogoLight: logo,
    awardPricingPoweredByLogoDark: logo,
  };
}

/**
 * Built once when the module loads, so each request gets the same object. The lounge content is
 * spread first, which lets a key below replace one of the same name. Placeholders are plain text
 * for the reader of the content to fill in. They come in two forms, with a dollar sign for the
 * transfer partner and without one for the airline, and must stay in ordinary quotes: in a
 * template literal, the first form would be evaluated here.
 */
const flightsConfiguration = {
  ...loungePassContent,
  awardPricingEligibleAirlines: awardCarriers.map(({ code }) => ({ airlineCode: code })),
  awardPricingEligibleAirlinesUngrouped: [],
  awardPricingInfoSheet: {
    title: 'How award flights work',
    subtitle: 'Your points often go further when you book with an airline’s own program.',
    image: { url: motifUrl('travel/plane', 'award flights', { width: 780, height: 276 }) },
    content: [
      {
        title: 'Find an award flight',
        body: 'Choose the Award tab to see what a flight costs in points.',
        icon: { derizName: 'magnifying-glass-regular' },
        step: 1,
      },
      {
        title: 'Transfer your points',
        body: 'Move Zelk Points to the airline’s program. Most transfers arrive within minutes.',
        icon: { derizName: 'arrows-left-right-regular' },
        step: 2,
      },
      {
        title: 'Book with the airline',
        body: 'Use your new miles on the airline’s site. You only pay taxes and fees in cash.',
        icon: { derizName: 'airplane-takeoff-regular' },
        step: 3,
      },
    ],
  },
  awardPricingInstructionsSheet: {
    title: 'Book with ${transferPartnerName}',
    subtitle: 'Transfer your points, then book this flight with the airline.',
    content: [
      { id: 'transfer', step: 1, title: 'Transfer your Zelk Points to ${transferPartnerName}.' },
      { id: 'wait', step: 2, title: 'Wait for your ${longCurrencyName} to arrive, usually within minutes.' },
      { id: 'book', step: 3, title: 'Book this flight on the airline’s site and pay the taxes and fees.' },
    ],
    extraNotes: 'Award seats can sell out. Check that the flight is still available before you transfer.',
    footnote: 'Transfers are final.',
  },
  directBooking: {
    badgeText: 'Direct',
    title: 'Booked directly with {airlineName}',
    description: 'Your ticket comes straight from {airlineName}, so you can manage it on their site or app too.',
    iconName: 'lightning-fill',
  },
  flightBenefits: [
    {
      id: 'points',
      title: 'Points on every flight',
      description: 'Earn an extra point for each dollar you pay, on top of your card’s points.',
      iconLink: { derizName: 'zelk-coins-fill' },
    },
    {
      id: 'concierge',
      title: 'Help along the way',
      description: 'The concierge can answer questions before and during your trip.',
      iconLink: { derizName: 'headset-regular' },
    },
  ],
  bookingCancellationCalloutTitle: 'Free on the first day',
  bookingCancellationCalloutMessage:
    'Cancel within 24 hours of booking, and you’ll get everything back. After that, it depends on your fare.',
  bookingFallbackImage: { url: motifUrl('travel/plane', 'anywhere', LARGE) },
};

/**
 * The one form of filter that is read: an equality test on the airport code.
 */
interface DestinationFilter {
  iata?: { eq?: string };
}

/**
 * Each entry answers one named field of the content. The first two take no arguments, and only the
 * last one reads a filter.
 */
export const flightContent: ContentField[] = [
  { name: 'flightsConfiguration', resolve: () => flightsConfiguration },
  {
    name: 'allFlightAirlineCodes',
    // An airline whose partner isn't found still appears, with null as its transfer partner.
    resolve: () =>
      awardCarriers.map(({ code, lpid }) => ({ airlineCode: code, transferPartner: transferPartnerOf(lpid) })),
  },
  {
    name: 'flightDestination',
    // The cast checks nothing, so each step allows for a missing part. Without a filter, the
    // lookup gets an empty code.
    resolve({ args }) {
      const code = (args.filter as DestinationFilter | undefined)?.iata?.eq ?? '';
      // The lookup gives a list, of which only the first airport is used. Its own code then picks
      // the picture, not the code that was asked for.
      const [airport] = airportsOf(code);
      // When no airport matches, the answer is null and not a general picture. The fallback image
      // is a separate field of the configuration.
      return airport ? { image: { url: destinationImageOf(airport.code) } } : null;
    },
  },
];

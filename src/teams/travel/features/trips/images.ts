/*
 * Finds pictures for trips in the content service. A destination's picture comes from a chain of
 * queries, in which the country is asked for only after the airport has turned out to have none,
 * while the general fallback loads alongside. useTripImageUrl reduces that chain to an address,
 * and useTripImages adds the configured pictures for trips, flights, hotels and advisors.
 */
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { TRAVEL_DESTINATION_IMAGE_FRAGMENT_WITH_PARAMS as SIZED_IMAGE } from '@travel/image-fragments';
import type { Trip } from '@travel/trips/types';
import { FLIGHT_DESTINATION_IMG_QUERY_SMALL, FLIGHT_FALLBACK_IMG_QUERY_SMALL } from '../flight-search/content';

interface Picture {
  url: string | null;
  responsiveImage?: unknown;
}

/**
 * The size variables are declared here for the appended fragment, which the query spreads by name.
 */
export const TRIP_DESTINATION_IMAGE_QUERY = graphql<{ tripDestination: { image: Picture | null } | null }>(`
  query TripDestinationImage($countryCode: String, $height: FloatType, $width: FloatType, $quality: FloatType) {
    tripDestination(filter: { countryCode: { eq: $countryCode } }) { image { ...DestinationWithParams } }
  }
  ${SIZED_IMAGE}
`);

/**
 * The single source for both the result type and the query text: a name added here is requested
 * and typed at once.
 */
const CONFIG_IMAGES = ['tripImages', 'flightImages', 'hotelImages', 'advisorImages'] as const;
type ConfigImages = Partial<Record<(typeof CONFIG_IMAGES)[number], Picture[]>>;

export const TRIP_CONFIG_IMAGES_QUERY = graphql<{ tripsConfiguration: ConfigImages | null }>(`
  query TripConfigImages($height: FloatType, $width: FloatType, $quality: FloatType) {
    tripsConfiguration { ${CONFIG_IMAGES.map((name) => `${name} { ...DestinationWithParams }`).join(' ')} }
  }
  ${SIZED_IMAGE}
`);

interface ImageSize {
  height?: number;
  width?: number;
  quality?: number;
}

interface DestinationImageOptions extends ImageSize {
  nearestAirportCode?: string | null;
  countryCode?: string | null;
  skip?: boolean;
}

/** The picture of the destination's airport, else of its country, else one for any trip. */
export function useTripDestinationImage({
  nearestAirportCode,
  countryCode,
  height = 500,
  width = 500,
  quality = 70,
  skip = false,
}: DestinationImageOptions) {
  const airport = useContentQuery(FLIGHT_DESTINATION_IMG_QUERY_SMALL, {
    useCache: true,
    variables: { iata: nearestAirportCode ?? '' },
    skip: skip || !nearestAirportCode,
  });
  // Without an airport code, anything that the skipped query may still hold is ignored.
  const airportImage = nearestAirportCode ? airport.data?.flightDestination?.image : undefined;
  // Waits for the airport's answer and is skipped if that brought a picture, so the second request
  // is made only when needed.
  const country = useContentQuery(TRIP_DESTINATION_IMAGE_QUERY, {
    useCache: true,
    variables: { countryCode: countryCode ?? '', height, width, quality },
    skip: skip || !countryCode || airport.loading || Boolean(airportImage),
  });
  // Doesn't wait for the other two, so that it can be there already when both come back empty.
  const fallback = useContentQuery(FLIGHT_FALLBACK_IMG_QUERY_SMALL, { useCache: true, skip });
  const image: Picture | null | undefined =
    airportImage ?? country.data?.tripDestination?.image ?? fallback.data?.flightsConfiguration?.bookingFallbackImage;
  const isLoading = airport.loading || country.loading || fallback.loading;
  return { image, imageUrl: image?.url ?? '', responsiveImage: image?.responsiveImage, isLoading };
}

/** The address of a trip's picture; empty while a better one than the fallback may still come. */
export function useTripImageUrl({ destination }: Pick<Trip, 'destination'>, size?: ImageSize): string {
  // Spreading an absent size adds nothing, and the defaults of 500 by 500 at quality 70 apply.
  const { imageUrl, isLoading } = useTripDestinationImage({
    nearestAirportCode: destination?.airportCode,
    countryCode: destination?.countryCode,
    ...size,
  });
  return isLoading ? '' : imageUrl;
}

interface TripImagesOptions {
  /** The pictures' height and width. */
  dimension: number;
  quality?: number;
  countryCode?: string | null;
}

/** Pictures for what a trip can hold, with or without a destination. */
export function useTripImages({ dimension, quality = 70, countryCode }: TripImagesOptions) {
  // Square pictures: a dimension of 300 asks for 300 by 300.
  const size = { height: dimension, width: dimension, quality };
  const { data, loading } = useContentQuery(TRIP_CONFIG_IMAGES_QUERY, { useCache: true, variables: size });
  // Passes no airport, so the search begins with the country. Without a country everything is
  // skipped, the fallback included, and no destination image is returned.
  const destination = useTripDestinationImage({ ...size, countryCode, skip: !countryCode });
  // Covers the time before the data arrives and a null configuration alike. The first two pictures
  // of each list are used, and one that isn't there is undefined.
  const { tripImages = [], flightImages = [], hotelImages = [], advisorImages = [] } = data?.tripsConfiguration ?? {};
  return {
    isLoading: loading || destination.isLoading,
    tripImage1: tripImages[0],
    tripImage2: tripImages[1],
    flightImage1: flightImages[0],
    flightImage2: flightImages[1],
    hotelImage1: hotelImages[0],
    hotelImage2: hotelImages[1],
    advisorImage1: advisorImages[0],
    advisorImage2: advisorImages[1],
    destinationImage: countryCode ? destination.image : undefined,
  };
}

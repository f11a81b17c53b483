/*
 * Holds the two content queries of the helicopter feature and a hook that reads the first. One
 * query brings the pictures, the notice and the tiles, the other the places that can be flown
 * from, each with its destinations. The hook flattens the pictures to plain URLs and picks the
 * logo by theme, while the tile lists go out as they came.
 */
import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { graphql } from '@core/services/content/graphql';
import type { SheetRecord } from '@core/services/content/records';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { BladeOrigin } from '@travel/blade/types';
import { TRAVEL_DESTINATION_IMAGE_FRAGMENT_SMALL } from '@travel/image-fragments';

interface Picture {
  url: string;
}

export interface BladeTile {
  title: string | null;
  description: string | null;
  icon: Picture | null;
  /** Explains it. */
  link: SheetRecord | null;
  tier: { name: string } | null;
}

export interface BladeContent {
  bladeHelicopterIcon: Picture | null;
  /** The partner's logo for light themes. */
  bladeIcon: Picture | null;
  /**
   * Read in the dark theme only. When it is null, the light logo is shown there too.
   */
  bladeIconDark: Picture | null;
  /**
   * Null here becomes undefined in the hook, so a reader has one empty value to check.
   */
  bladeModifyBookingNotice: string | null;
  tilesBlue: BladeTile[];
  tilesSilver: BladeTile[];
  tilesGold: BladeTile[];
  tilesRodediza: BladeTile[];
}

/**
 * Shared by the four tile lists, so a field added to BladeTile has to be asked for only here.
 */
const TILE_FIELDS = `title description icon { url } link { ${SHEET_FRAGMENT} } tier { name }`;

export const TRAVEL_BLADE_QUERY = graphql<{ travelBlade: BladeContent | null }>(`
  query TravelBlade {
    travelBlade {
      bladeHelicopterIcon {
        url(imgixParams: { fit: crop, w: 256, h: 256 })
        responsiveImage(imgixParams: { fit: crop, w: 256, h: 256 }) {
          src srcSet webpSrcSet sizes width height aspectRatio alt title base64
        }
      }
      bladeIcon { url }
      bladeIconDark { url }
      bladeModifyBookingNotice
      tilesBlue { ${TILE_FIELDS} }
      tilesSilver { ${TILE_FIELDS} }
      tilesGold { ${TILE_FIELDS} }
      tilesRodediza { ${TILE_FIELDS} }
    }
  }
`);

/**
 * Used for an origin and again for its destinations. A destination is read without destinations of
 * its own, so the nesting ends after one level.
 */
const LOCATION_FIELDS = `
  comingSoon
  locationType
  name
  airportCode
  stationCode
  city
  destinationImageModel {
    ... on FlightDestinationRecord { image { ...DestinationSmall } }
    ... on TripDestinationRecord { image { ...DestinationSmall } }
  }
`;

/**
 * The image fragment stands after the operation, because GraphQL wants a fragment that is spread
 * to be defined in the same document.
 */
export const BLADE_LOCATIONS_QUERY = graphql<{ allBladeLocations: BladeOrigin[] }>(`
  query allBladeLocations {
    allBladeLocations {
      ${LOCATION_FIELDS}
      destinations { ${LOCATION_FIELDS} }
    }
  }
  ${TRAVEL_DESTINATION_IMAGE_FRAGMENT_SMALL}
`);

/** Every reader keeps the answer. */
export function useBladeContent() {
  const { type } = useZelkTheme();
  const { data, loading: isLoading } = useContentQuery(TRAVEL_BLADE_QUERY, { useCache: true });
  // Undefined before there is data and null when there is no record. The optional chaining below
  // treats both alike.
  const content = data?.travelBlade;
  return {
    isLoading,
    helicopterUrl: content?.bladeHelicopterIcon?.url,
    logoUrl: ((type === 'dark' && content?.bladeIconDark) || content?.bladeIcon)?.url,
    changeNotice: content?.bladeModifyBookingNotice ?? undefined,
    tiles: content,
  };
}

import { graphql } from '@core/services/content/graphql';
import type { IconToken } from '@kit/icons/icon-token';
import { HOTEL_SECTION_GROUP_FRAGMENT } from '@travel/hotels/content';

export interface FeaturedProperty {
  /** The hotel's id. */
  propertyCode: string;
  image?: { url: string; responsiveImage?: { src: string } | null } | null;
  cmsTitle: string | null;
  description: string | null;
  city: string | null;
  country: string | null;
  isDvra: boolean | null;
  rating: number | null;
  dvraCoverTitle: string | null;
  dvraCoverSubtitle: string | null;
}

export interface HotelSection {
  id: string;
  /** The city. */
  title: string | null;
  featuredProperties: FeaturedProperty[];
}

export interface HighlightBenefit {
  id: string;
  title: string;
  iconLink?: { derizName?: IconToken | null } | null;
}

interface Highlights {
  title: string | null;
  subtitle: string | null;
  benefits?: HighlightBenefit[] | null;
  /** Also blocks of other kinds, without sections. */
  content?: { _modelApiKey: string; hotelSection?: HotelSection[] }[] | null;
}

export const DVRA_HIGHLIGHTS_QUERY = graphql<{ dvraHighlights: Highlights | null }>(`
  query DVRAHighlights {
    dvraHighlights {
      title
      subtitle
      benefits { id title iconLink { derizName } }
      content { _modelApiKey ${HOTEL_SECTION_GROUP_FRAGMENT} }
    }
  }
`);

import { graphql } from '@core/services/content/graphql';
import type { RateSource } from './enums';

export const CmsModelApiKeys = { HOTEL_SECTION_GROUP: 'hotel_section_group' } as const;

export const HOTEL_ADDITIONAL_INFORMATION_FIELDS = `
  title
  description
`;

export const FEATURED_PROPERTY_FIELDS = `
  propertyCode
  image {
    url(imgixParams: { fit: max, w: 1800 })
    responsiveImage(imgixParams: { fm: jpg, fit: crop, w: 780, h: 369 }) { src width height alt base64 }
  }
  cmsTitle
  description
  city
  country
  isDvra
  rating
  dvraCoverTitle
  dvraCoverSubtitle
`;

export const HOTEL_SECTION_GROUP_FRAGMENT = `
  ... on HotelSectionGroupRecord {
    _modelApiKey
    id
    hotelSection {
      _modelApiKey
      id
      title
      featuredProperties { ${FEATURED_PROPERTY_FIELDS} }
    }
  }
`;

export interface HotelRatePromo {
  rateSource: RateSource;
  rateCondition: string | null;
  rateDescription: string | null;
  rateNameOverride: string | null;
  /** The promotion belongs to the member-day event. */
  isForVellora: boolean | null;
}

export const HOTEL_RATE_PROMOS_QUERY = graphql<{ allHotelRatePromos: HotelRatePromo[] }>(`
  query HotelRatePromos {
    allHotelRatePromos { rateCondition rateSource rateDescription rateNameOverride isForVellora }
  }
`);

/*
 * Describes the pharmacy page's content and the query that fetches it. Sections and their items
 * may be missing or null, so `hasItems` is the test to pass before reading a section's items.
 */
import { graphql } from '@core/services/content/graphql';

export interface PharmacyPageItem {
  id: string;
  title: string;
  iconMobile?: { url: string } | null;
  description?: string | null;
  badge?: string | null;
}

export interface PharmacyPageSection {
  id: string;
  title: string;
  items?: PharmacyPageItem[] | null;
}

export interface PharmacyPage {
  carousel?: PharmacyPageSection | null;
  pharmacyBenefits?: PharmacyPageSection | null;
  rewards?: PharmacyPageSection | null;
  additionalBenefits?: PharmacyPageSection | null;
}

export interface FilledSection extends PharmacyPageSection {
  items: PharmacyPageItem[];
}

/**
 * Narrows to `FilledSection`, so callers can use `items` without a null check; null, a missing
 * list and an empty one all fail.
 */
export const hasItems = (section?: PharmacyPageSection | null): section is FilledSection =>
  Boolean(section?.items?.length);

/**
 * Looks at each value of the page, so `{ carousel: null, rewards: { items: [] } }` counts as
 * empty.
 */
export const isPageEmpty = (page: PharmacyPage) => !Object.values(page).some(hasItems);

export const PHARMACY_SECTION_FRAGMENT = `
  id
  title
  items {
    id
    title
    iconWeb
    iconMobile { url }
    description
    badge
  }
`;

export const PHARMACY_PAGE_QUERY = graphql<{ pharmacyPage: PharmacyPage | null }>(`
  query PharmacyPageQuery {
    pharmacyPage {
      carousel { ${PHARMACY_SECTION_FRAGMENT} }
      pharmacyBenefits { ${PHARMACY_SECTION_FRAGMENT} }
      rewards { ${PHARMACY_SECTION_FRAGMENT} }
      additionalBenefits { ${PHARMACY_SECTION_FRAGMENT} }
    }
  }
`);

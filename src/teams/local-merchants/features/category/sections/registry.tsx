/*
 * Finds the component for each display key of a category page, and for what a listing may place
 * between its filter bar and its results. Text, filter and placement sections are imported
 * directly, while the rest come through `lazyPart`. `getSectionView` looks up a row's view and
 * `resolveInterstitialChildren` turns configured children into elements. For both, a name that
 * isn't listed yields nothing instead of an error.
 */
import type { CategorySectionProps } from '@core/features/categories/section-props';
import type { CategoryDisplayKeyItem } from '@core/features/placements/category-display/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ownValue } from '@core/services/utilities/own-value';
import type { ComponentType } from 'react';
import { FilterNavigationSection } from './FilterNavigationSection';
import { PlxPlacementArraySection, PlxPlacementRowSection, PlxPlacementSection } from './placement-sections';
import {
  AiHeadlineSection,
  AncillaryDisclaimersSection,
  DividerSection,
  PlxDisclaimersSection,
  SectionTitleSection,
  SubheadingSection,
} from './text-sections';

/**
 * The view of each display key. A feature adds one line, with `lazyPart` so that it loads only on a page that shows it.
 * A key that is missing here gets no row.
 */
const CATEGORY_SECTIONS: Record<string, ComponentType<CategorySectionProps>> = {
  aiHeadline: AiHeadlineSection,
  ancillaryDisclaimers: AncillaryDisclaimersSection,
  diningTools: lazyPart(() => import('@app/teams/qzt/features/restaurant-search/DiningToolsSection')),
  divider: DividerSection,
  experiences: lazyPart(() => import('@app/teams/brand-marketing/features/experiences/parts/ExperiencesSection')),
  filterNavigation: FilterNavigationSection,
  fitnessClassFeed: lazyPart(() => import('../../fitness-classes/feed/FitnessClassFeedSection')),
  hsaFsaReimbursement: lazyPart(
    () => import('@app/teams/benefits-marketing/features/pharmacy/sections/HsaFsaReimbursementSection'),
  ),
  linkLyftAccount: lazyPart(() => import('../../rideshare/LyftAccountSection')),
  lyftGiftCardRedemption: lazyPart(() => import('../../rideshare/LyftGiftCardSection')),
  lyftRedeemBanner: lazyPart(() => import('../../rideshare/LyftRedeemBanner')),
  myPharmacy: lazyPart(() => import('@app/teams/benefits-marketing/features/pharmacy/sections/MyPharmacySection')),
  parkingProfile: lazyPart(() => import('../../parking/ParkingProfileSection')),
  plxDisclaimers: PlxDisclaimersSection,
  plxPlacement: PlxPlacementSection,
  plxPlacementArray: PlxPlacementArraySection,
  plxPlacementRow: PlxPlacementRowSection,
  rideScheduler: lazyPart(() => import('../../rideshare/CarServiceSection')),
  sectionTitle: SectionTitleSection,
  signInInvitation: lazyPart(() => import('./SignInSection')),
  subheadingDescription: SubheadingSection,
  tilePlacement: lazyPart(() => import('./TilePlacementSection')),
  transactionHistory: lazyPart(() => import('./TransactionHistorySection')),
  travelFeatured: lazyPart(() => import('@app/teams/travel/features/hotel-search/parts/DVRAHighlights')),
  travelMultiBooking: lazyPart(() => import('@app/teams/travel/features/travel-home/TravelSearch')),
  upcomingDiningBookings: lazyPart(() => import('../../bookings/BookingsSection')),
  velloraTile: lazyPart(() => import('./VelloraTileSection')),
};

/** What a listing's `children` may name. They stand between its filter bar and its results. */
export const INTERSTITIAL_COMPONENT_MAP: Record<string, ComponentType<Record<string, unknown>>> = {
  equinoxLanding: lazyPart(() => import('../../gym/landing/EquinoxLanding')),
};

/** "sectionTitle:1" is drawn as "sectionTitle". */
export function getSectionView(key: string) {
  // What follows the colon lets a page hold several rows of one kind, so 'divider' and 'divider:1'
  // share a view. `split` gives at least one part here, so the default is there for the type
  // checker.
  const [family = ''] = key.split(':');
  // The own-property check keeps a key such as 'constructor' from finding what every object
  // inherits, which would then be taken for a component.
  return Object.hasOwn(CATEGORY_SECTIONS, family) ? CATEGORY_SECTIONS[family] : undefined;
}

/**
 * A child without a `filterId` shows under every filter, one with it just while that filter is
 * active. Given one child without and one for 'a', the filter 'a' shows both and no filter shows
 * the first alone.
 */
export function resolveInterstitialChildren(children: CategoryDisplayKeyItem['children'], activeFilterId?: string) {
  const rendered = (children ?? [])
    .filter(({ showWhen }) => !showWhen?.filterId || showWhen.filterId === activeFilterId)
    .flatMap(({ component, props }, position) => {
      // A component that isn't in the map becomes an empty array, which `flatMap` drops. The
      // position in the key keeps two children with the same component apart.
      const Interstitial = ownValue(INTERSTITIAL_COMPONENT_MAP, component);
      return Interstitial ? <Interstitial key={`${component}-${position}`} {...props} /> : [];
    });
  // An empty array is truthy, so undefined is returned to let a plain check tell that there is
  // nothing to draw.
  return rendered.length > 0 ? rendered : undefined;
}

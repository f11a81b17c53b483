/*
 * Describes the category pages as plain data: which components a page shows, in what order, and
 * where their placements come from. Small builders produce the recurring items, and sideColumnPage
 * wraps a list of them into a page with the common frame. The finished pages are gathered in
 * CONFIGS and looked up by category token in compiledConfigs. Several items are constants shared
 * between pages, so a reader must treat all of this as read-only.
 */
import { isMindbodyBrand, MINDBODY_PLACEMENT_NAME } from '@core/features/fitness/brands';
import { PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import type { CategoryDisplayConfig, CategoryDisplayKeyItem, EnvironmentId } from './types';

/**
 * One object serves every page that sideColumnPage builds, so changing it in place would change
 * them all.
 */
const MAP: CategoryDisplayKeyItem = {
  key: 'neighborhoodMap',
  content: { showUserLocation: true, showMerchantPins: true, enableInteraction: false },
  endpoint: 'merchantCatalog',
};

/**
 * Pages built here differ only in token, screen, button label and main body; the map at the side
 * and the floating button are the same everywhere. The screen id is either one string, as for
 * experiences, or a pair for staging and production.
 */
const sideColumnPage = (
  category: string,
  plxScreenId: EnvironmentId,
  conciergeLabel: string,
  mainBody: CategoryDisplayKeyItem[],
): CategoryDisplayConfig => ({
  category,
  templateType: 'CAT_SIDE_COLUMN',
  plxScreenId,
  displayKeys: { mainBody, sideBody: [MAP], floating: [{ key: 'conciergePickupButton', text: conciergeLabel }] },
});

const title = (text: string): CategoryDisplayKeyItem => ({ key: 'categoryTitle', text });

const subheading = (title: string, subtitle: string): CategoryDisplayKeyItem => ({
  key: 'subheadingDescription',
  content: { title, subtitle },
});

/**
 * Both environments use the same name. The key can be given because a page with several named
 * placements needs to tell them apart, as the neighborhood pages do with their suffixes after the
 * colon.
 */
const namedPlacement = (name: string, key = 'plxPlacement'): CategoryDisplayKeyItem => ({
  key,
  endpoint: 'placementsApi',
  placementSource: { type: 'static', placementName: { staging: name, production: name } },
});

/**
 * Returns two items, so callers spread the result. Without texts the first one is still there,
 * with an empty list.
 */
const disclaimers = (...texts: string[]): CategoryDisplayKeyItem[] => [
  { key: 'ancillaryDisclaimers', items: texts.map((text) => ({ text })) },
  { key: 'plxDisclaimers', component: 'PLXDisclaimers' },
];

/**
 * The first three entries describe the button itself; the last names the category that the button
 * opens.
 */
type SheetButton = [id: string, label: string, icon: string, categoryToken: string];

/**
 * Splits each tuple in two, joined by the id: the dining entry gives a button with id, label and
 * icon, and categorySheets.dining holds 'DINING.CATEGORY'. Ids must therefore be unique within a
 * list, or the later token would replace the earlier one.
 */
const categoryButtons = (buttons: SheetButton[], buttonType?: 'largeIconTiles'): CategoryDisplayKeyItem => ({
  key: 'filterNavigation',
  content: { buttonType, buttons: buttons.map(([id, label, icon]) => ({ id, label, icon })) },
  filterTarget: 'categorySheets',
  categorySheets: Object.fromEntries(buttons.map(([id, , , token]) => [id, token])),
});

/**
 * Names no particular placement, unlike the items of namedPlacement, so pages may list both.
 */
const ALL_PLACEMENTS: CategoryDisplayKeyItem = { key: 'plxPlacementArray', endpoint: 'placementsApi' };

/**
 * Has no placement name either: its source is the page's filter, not a fixed placement.
 */
const LISTING: CategoryDisplayKeyItem = {
  key: 'plxPlacementFiltered',
  endpoint: 'placementsApi',
  placementSource: { type: 'filter' },
};

/**
 * The same array is the fitness search body exported below and is spread into the dining page, so
 * an edit here shows in both.
 */
const SEARCHABLE_LISTING_BODY = [{ key: 'aiHeadline' }, { key: 'rewardsNetworkToggle' }, LISTING, ...disclaimers()];

/** Fitness without its brand tiles, for searching independent studios too. */
export const FITNESS_MINDBODY_AI_SEARCH_MAIN_BODY_CONFIG: CategoryDisplayKeyItem[] = SEARCHABLE_LISTING_BODY;

const dining = sideColumnPage(
  'DINING.CATEGORY',
  { staging: '363fcf1f-21f0-40b4-a3cd-0c5eae311e38', production: '0a8468cc-22a3-4d04-93c3-7f6b1b95e462' },
  'Find restaurants',
  [{ key: 'diningTools' }, ...SEARCHABLE_LISTING_BODY],
);

const experiences = sideColumnPage('EXPERIENCES.CATEGORY', 'Experiences', 'Find something to do', [
  title('Experiences'),
  { key: 'experiences' },
  LISTING,
  namedPlacement('member_day_experiences'),
  ...disclaimers(),
]);

/** The placement name of the filter button that shows everything. */
export const ALL_PLACEMENT_NAME = 'ALL';

/**
 * The order is that of the tiles. The logo is only given where it differs from the id: 'y7' uses
 * 'y7', while 'yogasix' uses 'y6'.
 */
const FITNESS_BRANDS: [id: string, label: string, logo?: string][] = [
  ['barrys', "Barry's"],
  ['soulcycle', 'Soulcycle', 'SoulCycle-001'],
  ['corepower', 'CorePower Yoga', 'corepoweryoga'],
  ['rumble', 'Rumble Boxing'],
  ['y7', 'Y7 Studio'],
  ['cyclebar', 'CycleBar'],
  ['purebarre', 'Pure Barre'],
  ['yogasix', 'YogaSix', 'y6'],
  ['rowhouse', 'Row House'],
  ['akt', 'AKT'],
  ['bft', 'BFT'],
  ['stride', 'Stride'],
  ['solidcore', '[solidcore]'],
  ['mindbody-stillwateryoga', 'Still Water Yoga'],
  ['mindbody-formpilates', 'Form Pilates'],
  ['mindbody-releveroom', 'Relevé Room'],
  ['all', 'All'],
];

/**
 * Gives the placement a tile filters by, so 'y7' becomes 'y7_offers'. Brands recognized by
 * isMindbodyBrand all share one placement name, so several tiles can lead to the same one.
 */
function placementNameOf(brand: string): string {
  // Has to come before the general rule, which would otherwise make it 'all_offers'.
  if (brand === 'all') return ALL_PLACEMENT_NAME;
  return isMindbodyBrand(brand) ? MINDBODY_PLACEMENT_NAME : `${brand}_offers`;
}

/**
 * Adds a composite screen and a toggle to the common page, which sideColumnPage has no parameters
 * for. Its tiles filter placements instead of opening category sheets, so buttons and
 * placementNames are both built from FITNESS_BRANDS and stay matched by id. The filtered listing
 * is written out here instead of using LISTING because it carries a child shown for one filter
 * only.
 */
const fitness: CategoryDisplayConfig = {
  ...sideColumnPage(
    'FITNESS.CATEGORY',
    { staging: 'ce9e3ae1-4f61-41fc-a9a2-67b99e2cded0', production: '1d669e44-e707-47af-bc9a-942374625701' },
    'Find a fitness studio',
    [
      { key: 'aiHeadline', content: { text: 'All your fitness credits in one place' } },
      {
        key: 'filterNavigation',
        content: {
          buttonType: 'brandTiles',
          buttons: FITNESS_BRANDS.map(([id, label, logo = id]) => ({ id, label, logo })),
        },
        endpoint: 'placementsApi',
        filterTarget: 'placements',
        placementNames: Object.fromEntries(FITNESS_BRANDS.map(([id]) => [id, placementNameOf(id)])),
      },
      { key: 'fitnessClassFeed', endpoint: 'fitnessClassCatalog' },
      {
        key: 'plxPlacementFiltered',
        placementSource: { type: 'filter' },
        children: [{ component: 'equinoxLanding', showWhen: { filterId: 'equinox' } }],
      },
      ...disclaimers(),
    ],
  ),
  compositeScreenId: '24a327a8-ffc2-4801-b7cc-2e2aca6dda03',
  screenToggle: { icon: 'coin-dollar-bold', components: ['fitnessCredits'] },
};

/**
 * The order here is the order of the buttons. The ids need not resemble their tokens: 'swag' opens
 * 'SHOPPING.SWAG.CATEGORY' under the label Collection.
 */
const NEIGHBORHOOD_BUTTONS = categoryButtons([
  ['dining', 'Dining', 'fork-knife-vertical-fill', 'DINING.CATEGORY'],
  ['fitness', 'Fitness', 'dumbell-fill', 'FITNESS.CATEGORY'],
  ['rideshare', 'Rides', 'car-front-fill', 'RIDESHARE.CATEGORY'],
  ['storefront', 'Delivery', 'store-fill', 'SHOPPING.STOREFRONT.CATEGORY'],
  ['parking', 'Parking', 'parking-fill', 'PARKING.CATEGORY'],
  ['pharmacy', 'Pharmacy', 'pill-bottle-fill', 'PHARMACY.CATEGORY'],
  ['experiences', 'Experiences', 'ticket-fill', 'EXPERIENCES.CATEGORY'],
  ['swag', 'Collection', 'shopping-bag-fill', 'SHOPPING.SWAG.CATEGORY'],
  ['travel', 'Travel', 'airplane-tilt-fill', 'TRAVEL.CATEGORY'],
]);

/**
 * Called for two tokens, so both neighborhood pages have the same content and any change to the
 * list reaches both.
 */
const neighborhoodPage = (token: string) =>
  sideColumnPage(token, 'AllNeighborhood', 'Ask about your neighborhood', [
    NEIGHBORHOOD_BUTTONS,
    namedPlacement('neighborhood_vellora', 'plxPlacement:conditional_vellora'),
    { key: 'velloraTile' },
    namedPlacement('neighborhood_this_week', 'plxPlacement:conditional_thisweek'),
    ALL_PLACEMENTS,
    { key: 'plxPlacementRow', content: { title: 'More to explore' } },
    { key: 'transactionHistory' },
    ...disclaimers(),
  ]);

/**
 * The terms are a Markdown link on the production website, whichever environment the page is shown
 * in.
 */
const parking = sideColumnPage(
  'PARKING.CATEGORY',
  { staging: 'e71b6027-b634-42ed-a239-740dc7cc723c', production: '37a50d25-2665-447b-b243-c33a95c6884b' },
  'Find a parking lot',
  [
    title('Neighborhood Parking'),
    { key: 'parkingProfile' },
    subheading('Your exclusive benefits on parking', 'Earn points at local parking locations'),
    ALL_PLACEMENTS,
    ...disclaimers(`[Zelk Parking Terms and Conditions](${PRODUCTION_WEBSITE}/terms/metropolis)`),
  ],
);

/**
 * The named placement stands before the general list, so its benefits come directly under their
 * subheading.
 */
const pharmacy = sideColumnPage(
  'PHARMACY.CATEGORY',
  { staging: 'db8dd965-cd9a-4d3d-b78e-22169e15ca7a', production: '57fda435-cf65-44de-b712-aa557a6d461a' },
  'Find a Walgreens',
  [
    title('Neighborhood Pharmacy'),
    {
      key: 'myPharmacy',
      content: {
        title: 'My pharmacy',
        actions: [
          { id: 'fillRx', label: 'Fill Rx' },
          { id: 'manageRx', label: 'Manage Rx' },
        ],
      },
    },
    { key: 'hsaFsaReimbursement', content: { title: 'HSA/FSA Reimbursement' }, endpoint: 'hsaFsaStatus' },
    subheading('Your exclusive benefits on pharmacy', 'Earn points and get other benefits at Walgreens.'),
    namedPlacement('all_walgreens_benefits'),
    ALL_PLACEMENTS,
    ...disclaimers(),
  ],
);

/**
 * Written out in full because the full-width template has no side body and no floating button,
 * which sideColumnPage would add. The tile's anchor is the key of the item made by categoryButtons
 * further down, so the two must keep the same name. The braces in the tile's body are part of a
 * plain string and reach the reader of the config unfilled. The numbered section titles need their
 * suffixes to have distinct keys.
 */
const rewards: CategoryDisplayConfig = {
  category: 'REWARDS.CATEGORY',
  templateType: 'CAT_FULL_WIDTH',
  plxScreenId: { staging: '0c709eb6-64cd-4a68-8966-36487f880893', production: '4ff2e366-1222-4877-b3fd-3bb0106bb68d' },
  displayKeys: {
    mainBody: [
      {
        key: 'tilePlacement',
        content: {
          headline: 'Redeem for travel and more',
          icon: 'zelk-circle-fill',
          body: '{statusTier} • {points} points available',
        },
        routing: { type: 'anchor', anchor: 'filterNavigation' },
      },
      { key: 'sectionTitle:1', content: { text: 'Book travel' } },
      { key: 'travelMultiBooking' },
      { key: 'travelFeatured' },
      { key: 'divider' },
      { key: 'sectionTitle:2', content: { text: 'Browse all rewards' } },
      categoryButtons(
        [
          ['travel', 'Travel', 'airplane-tilt-highlight', 'TRAVEL.CATEGORY'],
          ['rakuten', 'Rakuten', 'shopping-bag-highlight', 'SHOPPING.RAKUTEN.CATEGORY'],
          ['amazon', 'Amazon', 'package-highlight', 'SHOPPING.AMAZON.CATEGORY'],
          ['gift-cards', 'Gift Cards', 'gift-highlight', 'SHOPPING.GIFT_CARDS.CATEGORY'],
          ['student-loans', 'Student Loans', 'graduation-cap-highlight', 'STUDENT_LOANS.CATEGORY'],
          ['rent-credit', 'Rent Credit', 'house-highlight', 'RENT_CREDIT.CATEGORY'],
        ],
        'largeIconTiles',
      ),
      ALL_PLACEMENTS,
      ...disclaimers(),
    ],
  },
};

/**
 * Unlike parking and pharmacy, this page has no general placement list; its one named placement is
 * all it takes from the placements endpoint. The account item carries texts for both the linked
 * and the unlinked state.
 */
const rideshare = sideColumnPage(
  'RIDESHARE.CATEGORY',
  { staging: '7b4eb96a-66ad-49ed-bdbe-e3a9edaa20d9', production: '71a2bc7c-a764-4016-969b-30aa3ff55a14' },
  'Book a ride',
  [
    title('Rideshare'),
    { key: 'lyftRedeemBanner' },
    {
      key: 'rideScheduler',
      content: { title: 'Call Zelk Car Service', subtitle: 'Schedule a ride anywhere using Zelk Car Service' },
      endpoint: 'lyft-svc',
    },
    subheading('Exclusive benefits on rideshare', 'Earn and use your points on Lyft'),
    namedPlacement('lyft_benefits'),
    {
      key: 'linkLyftAccount',
      content: {
        title: 'Link your Lyft account',
        subtitle: 'Connect to earn points on rides',
        linkedTitle: 'Lyft account linked',
        linkedSubtitle: "You're earning points on every ride",
      },
      endpoint: 'lyftLinkStatus',
    },
    { key: 'lyftGiftCardRedemption', content: { title: 'Redeem for a Lyft gift card' } },
    ...disclaimers(`[Lyft x Zelk Terms and Conditions](${PRODUCTION_WEBSITE}/terms/lyft)`),
  ],
);

/**
 * A page can be found only if it is listed here. The category is its key in the table below, so of
 * two pages with the same token the later one would win; the order has no other effect on lookups.
 */
const CONFIGS = [
  dining,
  experiences,
  fitness,
  neighborhoodPage('NEIGHBORHOOD.CATEGORY'),
  neighborhoodPage('NEIGHBORHOOD.CATEGORY.LEGACY'),
  parking,
  pharmacy,
  rewards,
  rideshare,
];

/** The category pages, by category token. */
export const compiledConfigs: Readonly<Record<string, CategoryDisplayConfig>> = Object.fromEntries(
  CONFIGS.map((config) => [config.category, config]),
);

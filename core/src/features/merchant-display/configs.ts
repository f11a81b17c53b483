/*
 * Declares what each merchant category shows on its page and in its result row. Small builders
 * make the display items, and each category's PageOptions names just what differs from the
 * defaults in page(), which expands them into a full configuration. registry() then runs page()
 * for each token. Both registries start from SINGLE_MERCHANTS, and only the display registry adds
 * the groups, so a single merchant's change reaches both.
 */
import { MERCHANT_OFFERS_SCREEN_ID } from '@core/features/placements/screen-ids';
import type {
  AncillaryDetailItem,
  BodySectionConfig,
  ConciergePayload,
  DisplayKeyItem,
  MerchantEntityConfig,
} from './types';

const keys = (...names: string[]): DisplayKeyItem[] => names.map((key) => ({ key }));
const titled = (key: string, text: string): DisplayKeyItem => ({ key, label: { text } });

/**
 * The screenId on a "plxOffers" item becomes the plan's plxScreenId, so a page without this item
 * reports no offers screen of its own.
 */
const OFFERS: DisplayKeyItem = { key: 'plxOffers', screenId: MERCHANT_OFFERS_SCREEN_ID };
const CONTENT: DisplayKeyItem = { key: 'categoryContent' };
const LOCATION = titled('locationInMap', 'Location');
const REASON: DisplayKeyItem = {
  key: 'personalizedDescription',
  label: { text: 'Why we picked it', icon: 'sparkle-fill' },
  endpoint: 'offers',
  fields: ['scoreReason'],
};

const HOURS: AncillaryDetailItem = { type: 'MODAL', detail: 'hours', label: 'Hours', icon: 'clock-regular' };
const ADDRESS: AncillaryDetailItem = { type: 'MODAL', detail: 'address', label: 'Address', icon: 'map-pin-regular' };
const PHONE: AncillaryDetailItem = { type: 'LINK', detail: 'phone', label: 'Phone', icon: 'phone-regular' };

/**
 * Paths start at the merchant object, hence the "entityData." prefix. The payloads below share
 * this one array, so a fact added here goes out with all of them.
 */
const FACTS = [
  { key: 'catalogId', field: 'entityData.catalogId' },
  { key: 'neighborhood', field: 'entityData.neighborhood' },
  { key: 'cuisine', field: 'entityData.cuisineName' },
  { key: 'specialty', field: 'entityData.subcategory' },
];

/**
 * Has no `when` and is marked as the default, so a page that also lists a conditional payload has
 * something left for merchants that fail the condition.
 */
const asking = (...prompts: string[]): ConciergePayload => ({
  variant: 'MERCHANT',
  default: true,
  fields: FACTS,
  prompts,
});

/**
 * The title is stored twice because the two page builders read different fields:
 * getConfigBodySections takes `label`, buildPageLayoutFromConfig takes `sectionTitle`.
 */
const section = (name: string, title: string, displayKeys: DisplayKeyItem[]): BodySectionConfig => ({
  name,
  label: title,
  sectionTitle: title,
  displayKeys,
});

interface PageOptions {
  /** The facts under the name. */
  facts?: string[];
  /** "placeActions" offers directions and a call; "merchantAction" is the category's own. */
  actions?: string[];
  overview?: DisplayKeyItem[];
  about?: DisplayKeyItem[];
  /**
   * An empty list removes the "Details" footer item altogether.
   */
  details?: AncillaryDetailItem[];
  /**
   * Placed on both the button and the page, so the getters that read only one of them find the
   * same prompts.
   */
  payloads: ConciergePayload[];
}

const ABOUT = keys('entityDescription', 'entityFeatureList');

/**
 * Expands the options into a page with a core part and no map part, plus a result row that is the
 * same for each category except for the token. "merchantAction" among the actions also switches
 * the core template to ACTION_CORE.
 */
function page(category: string, options: PageOptions): MerchantEntityConfig {
  // A default replaces only an option that is left out. An empty list counts as given, which is
  // how TRANSFER_PARTNER clears its facts.
  const { facts = ['rating', 'location'], actions = ['placeActions'], overview = [OFFERS, REASON, LOCATION] } = options;
  const { about = ABOUT, details = [HOURS, ADDRESS, PHONE], payloads } = options;
  return {
    category,
    page: {
      templateType: {
        core: actions.includes('merchantAction') ? 'ACTION_CORE' : 'FULL_WIDTH_CORE',
        map: 'FULL_WIDTH_MAP',
      },
      core: {
        header: keys('images', 'logo', 'displayName', ...facts, 'brandDescription'),
        actionHeader: [{ key: 'conciergePickupButton', conciergePayload: payloads }],
        actionBody: keys(...actions),
        actionFooter: [],
        mainBody: { bodySections: [section('overview', 'Overview', overview), section('about', 'About', about)] },
        footer: details.length ? [{ key: 'ancillaryDetailsItems', label: { text: 'Details' }, items: details }] : [],
      },
      conciergePayload: payloads,
    },
    result: {
      thumbnail: [{ key: 'images', field: 'cover_image_url' }],
      title: [{ key: 'displayName', field: 'name' }],
      result_details: keys('rating', 'pricing', 'displayCategory', 'location'),
      result_body: [{ key: 'personalizedDescription', field: 'extractive_summary' }],
    },
  };
}

/**
 * A merchant with a first entry in availabilityProviders gets the booking prompts. Without one the
 * condition fails, and the default payload asks about opening hours and earning instead.
 */
const DINING: PageOptions = {
  facts: ['rating', 'pricing', 'displayCategory', 'location'],
  actions: ['merchantAction'],
  overview: [CONTENT, OFFERS, { key: 'restaurantBlocks' }, REASON, LOCATION],
  payloads: [
    {
      variant: 'MERCHANT',
      when: { field: 'entityData.metadata.availabilityProviders.0', exists: true },
      fields: FACTS,
      prompts: ['Book a table for two', 'Is there a table tomorrow?', 'What do I earn here?'],
    },
    asking('When is it open?', 'What do I earn here?'),
  ],
};

/**
 * A merchant whose subcategory is "Spa" is not offered the class prompt; the others get "Find me a
 * class" from the default payload.
 */
const FITNESS: PageOptions = {
  facts: ['rating', 'pricing', 'displayCategory', 'location'],
  overview: [OFFERS, CONTENT, REASON, LOCATION],
  payloads: [
    {
      variant: 'MERCHANT',
      when: { field: 'entityData.subcategory', equals: 'Spa' },
      fields: FACTS,
      prompts: ['When is it open?', 'What do I earn here?'],
    },
    asking('Find me a class', 'What do I earn here?'),
  ],
};

/**
 * The spread keeps the facts and overview of FITNESS, but `about` and `payloads` are replaced
 * whole, so the "Spa" condition does not carry over.
 */
const GYM: PageOptions = {
  ...FITNESS,
  about: keys('entityDescription', 'equinoxAmenities'),
  payloads: [asking('How do I join Equinox?', 'When is it open?')],
};
const HOME: PageOptions = {
  overview: [OFFERS, REASON],
  payloads: [asking('When are they open?', 'What do I earn here?')],
};
const PHARMACY: PageOptions = { payloads: [asking('Can I use my HSA or FSA here?')] };
const SHOPPING: PageOptions = { payloads: [asking('How do I earn points here?')] };
const PARKING: PageOptions = { payloads: [asking('When is it open?', 'What do I earn here?')] };
const RIDES: PageOptions = { overview: [OFFERS, REASON], details: [HOURS, PHONE], payloads: [asking('Get me a ride')] };

const HOTEL: PageOptions = {
  facts: ['rating', 'pricing', 'location'],
  details: [ADDRESS, PHONE],
  payloads: [asking('What do I earn here?')],
};

/**
 * The empty `about` leaves an "About" section without keys in the body, while the empty `details`
 * leaves the footer with no item at all.
 */
const TRANSFER_PARTNER: PageOptions = {
  facts: [],
  actions: ['merchantAction'],
  overview: [CONTENT, titled('entityDescription', 'How it works')],
  about: [],
  details: [],
  payloads: [asking('Where can my points take me?')],
};

/**
 * Partial makes a lookup possibly undefined, so callers have to deal with an unknown token.
 */
type Registry = Readonly<Partial<Record<string, MerchantEntityConfig>>>;

/**
 * The token serves as the key and also as the configuration's `category`. The freeze covers the
 * map of tokens, not the page objects inside it.
 */
const registry = (pages: Record<string, PageOptions>): Registry =>
  Object.freeze(Object.fromEntries(Object.entries(pages).map(([token, options]) => [token, page(token, options)])));

/**
 * tokenizeMerchantCategory never yields the "equinox", "dvra" or "transfer_partner" tokens; a
 * caller reaches those pages by passing the token itself.
 */
const SINGLE_MERCHANTS = {
  'DINING.MERCHANT_ENTITY': DINING,
  'FITNESS.MERCHANT_ENTITY': FITNESS,
  'FITNESS.MERCHANT_ENTITY.equinox': GYM,
  'HOME.MERCHANT_ENTITY': HOME,
  'PHARMACY.MERCHANT_ENTITY': PHARMACY,
  'SHOPPING.MERCHANT_ENTITY': SHOPPING,
  'TRANSPORTATION.MERCHANT_ENTITY': PARKING,
  'TRAVEL.MERCHANT_ENTITY.dvra': HOTEL,
  'TRAVEL.MERCHANT_ENTITY.hotel': HOTEL,
  'TRAVEL.MERCHANT_ENTITY.transfer_partner': TRANSFER_PARTNER,
};

/** The pages of single merchants. */
export const shadowMerchantEntityCompiledConfigs = registry(SINGLE_MERCHANTS);

/** The result rows of every kind of merchant, and the pages of groups. */
export const merchantCompiledConfigs = registry({
  ...SINGLE_MERCHANTS,
  'FITNESS.MERCHANT_GROUP': FITNESS,
  'PHARMACY.MERCHANT_GROUP': PHARMACY,
  'RIDESHARE.MERCHANT_GROUP': RIDES,
  'SHOPPING.MERCHANT_GROUP': SHOPPING,
  'TRANSPORTATION.MERCHANT_GROUP': PARKING,
  'TRAVEL.MERCHANT_GROUP': { ...HOTEL, overview: [OFFERS, CONTENT] },
});

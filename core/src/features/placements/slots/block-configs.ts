/*
 * Builds the table that tells the slot extractors which offer fields to read for each kind of
 * card. Fields are dotted paths into the offer, and a list of them runs from the preferred to the
 * last resort. `block` joins a card's own slots with a default text, a fallback picture and the
 * common variants. Many pieces are shared constants, so a change to one reaches every card that
 * uses it.
 */
import { DEFAULT_IMAGE_URL } from '../images';
import { BENEFIT_BODY_CASES } from './fields';
import { AVAILABILITY_KEY, ITEM_DATE_TIME_KEY } from './line-items';
import type { PlxBlockConfig, PlxBlockConfigTable, PlxSlotConfig, PlxVariantConfig } from './types';

// Which offer field fills which slot of each kind of card. A variant or value type replaces whole slots.

const display = (...names: string[]) => names.map((name) => `displayConfig.${name}`);

const MERCHANT_NAME = 'merchant.zelkMerchantName';
const LOGO = 'merchant.assets.logoUrl';
/**
 * The offer's own cover goes before the merchant's; the wide and tall pictures are last resorts.
 */
const COVER = [
  ...display('coverImageUrl'),
  'merchant.assets.coverImageUrl',
  ...display('wideImageUrl', 'tallImageUrl'),
];
/**
 * `display` adds the prefix, so the first path here is `displayConfig.baseTitle`.
 */
const OFFER_TITLE = display('baseTitle', 'title', 'benefitTitle');
const OFFER_DESCRIPTION = display('baseDescription', 'description', 'benefitDescription');
/**
 * `extractLeadingData` looks for "Icon" in these paths to tell an icon name from an image URL.
 * Without that word in any of them, the value would be returned as a picture.
 */
const BENEFIT_ICON = display('inlineSmallIcon', 'inlineBenefitIcon', 'genericBenefitIcon', 'badgeIconName');
const BENEFIT_TITLE = display('inlineLargeTitle', 'inlineSmallTitle', 'inlineBenefitTitle');
const BUTTON_TEXT = display('buttonText', 'ctaText');
/**
 * As a slot's `icon` it is used before any field is read; as a `fallbackValue` it serves a config
 * that names no field.
 */
const CHEVRON = 'caret-right-regular';

/**
 * The countdown applies only where `isVelloraOffer` is set. While it has a label, that label and
 * the clock icon replace the badge's title and icon.
 */
const imageArea: PlxSlotConfig = {
  field: COVER,
  badge: {
    title: 'displayConfig.badgeTitle',
    icon: 'displayConfig.badgeIconName',
    countdownOverride: {
      shouldShow: 'isVelloraOffer',
      startDateTime: 'startDateTime',
      endDateTime: 'endDateTime',
      icon: 'clock-regular',
    },
  },
};

const neighborhood: PlxSlotConfig = {
  key: 'neighborhood',
  field: [
    'merchant.neighborhood',
    'merchant.neighborhoodName',
    'merchant.address.neighborhood',
    'merchant.address.city',
  ],
};
const distance: PlxSlotConfig = { key: 'distance', field: 'merchant.distance' };

const merchantDetails: PlxSlotConfig[] = [
  { key: 'rating', field: 'merchant.rating' },
  { key: 'priceRange', field: 'merchant.priceRange' },
  { key: 'cuisine', field: ['merchant.cuisineName', 'merchant.subcategory'] },
  neighborhood,
  distance,
];

/**
 * Merchant cards try the studio's times first, item cards the class's. Once an item has a class
 * start, the studio's times aren't read at all, so a class without bookable times falls back to
 * its start.
 */
const MERCHANT_TIMES = 'categoryDetails.availableTimes';
const CLASS_TIMES = 'categoryDetails.fitness.availableTimes';
const CLASS_START = 'categoryDetails.fitness.startDateTime';

/**
 * The first path fits a single class and the second the first of a list. `extractTimeSlotsData`
 * finds this line by its key and uses it only when no availability slots are left.
 */
const startTime: PlxSlotConfig = {
  key: ITEM_DATE_TIME_KEY,
  field: [CLASS_START, 'categoryDetails.fitness.0.startDateTime'],
};

// Cards draw these two lines as time slots.
const merchantTimes: PlxSlotConfig[] = [{ key: AVAILABILITY_KEY, field: [MERCHANT_TIMES, CLASS_TIMES] }, startTime];

/** An offer expanded to one class still carries its studio's times, but a press on those would book this class. */
const itemTimes: PlxSlotConfig[] = [
  {
    key: AVAILABILITY_KEY,
    conditional: CLASS_START,
    whenTrue: { field: CLASS_TIMES },
    whenFalse: { field: [CLASS_TIMES, MERCHANT_TIMES] },
  },
  startTime,
];

/**
 * The trailing condition tests the same field that the button shows, so an offer without button
 * text gets the chevron instead of an empty button.
 */
const chin: PlxSlotConfig = {
  leading: { field: BENEFIT_ICON },
  middle: { heading: { field: BENEFIT_TITLE }, body: { cases: BENEFIT_BODY_CASES } },
  // A press opens the offer, so the state of a studio's next class has no place here.
  trailing: {
    conditional: 'displayConfig.buttonText',
    whenTrue: { type: 'button', field: 'displayConfig.buttonText' },
    whenFalse: { type: 'icon', fallbackValue: CHEVRON },
  },
};

/**
 * The middle of each card that brings none of its own, as `CARD_BASE` does.
 */
const offerTexts: PlxSlotConfig = {
  heading: { field: [...OFFER_TITLE, MERCHANT_NAME] },
  body: { field: OFFER_DESCRIPTION },
};

const merchantVariant: PlxVariantConfig = {
  slots: {
    middle: {
      heading: { field: [MERCHANT_NAME, '_serviceSearch.displayName', ...OFFER_TITLE] },
      body: { field: 'merchant.description' },
    },
    bodySlot: { line1: merchantDetails, line2: merchantTimes },
  },
};

/**
 * A class name goes before the item's name, and the merchant's name is the heading's last resort
 * because `line1` already carries it.
 */
const itemVariant: PlxVariantConfig = {
  slots: {
    middle: {
      heading: { field: ['categoryDetails.fitness.className', 'item.name', ...OFFER_TITLE, MERCHANT_NAME] },
      body: { field: ['item.description', ...OFFER_DESCRIPTION] },
    },
    bodySlot: {
      line1: [
        { key: 'merchant', field: MERCHANT_NAME },
        neighborhood,
        distance,
        { key: 'pricing', field: 'item.pricing' },
      ],
      line2: itemTimes,
    },
  },
};

/**
 * The empty `bodySlot` of a group is deliberate: it replaces the card's own, so no merchant
 * details or times remain. Its `headlineSlot` wins over any heading in `middle`.
 */
const variants: PlxBlockConfig['variants'] = {
  MERCHANT: merchantVariant,
  MERCHANT_GROUP: { slots: { headlineSlot: { field: ['merchant.groupName', MERCHANT_NAME] }, bodySlot: {} } },
  ITEM: itemVariant,
  INLINE_OFFER: {
    slots: {
      middle: {
        heading: { field: [...BENEFIT_TITLE, ...OFFER_TITLE] },
        body: { field: display('inlineLargeDescription', 'inlineSmallDescription', 'inlineBenefitDescription') },
      },
    },
  },
  BENEFIT: {
    slots: {
      middle: {
        heading: { field: [...display('genericBenefitTitle'), ...OFFER_TITLE] },
        body: { field: [...display('genericBenefitDescription'), ...OFFER_DESCRIPTION] },
      },
    },
  },
};

/**
 * `middle` must stand before the spread, so that a card passing its own, such as `MERCHANT_ROW`,
 * overrides the default. All blocks hold the same `variants` object, so it must not be changed in
 * place.
 */
const block = (slots: PlxBlockConfig['slots']): PlxBlockConfig => ({
  categoryConfig: { fallbackImageUrl: DEFAULT_IMAGE_URL },
  slots: { middle: offerTexts, ...slots },
  variants,
});

/** A search result is about its merchant unless it is an experience, which is about its item. */
const result: PlxBlockConfig = {
  ...block({ ...merchantVariant.slots, imageArea, leading: { field: COVER }, chinSlot: chin }),
  valueTypes: { EXPERIENCES: itemVariant, EXCLUSIVE_EXPERIENCE: itemVariant },
};

/** The chin names a merchant's offer, so the text above it is about the merchant. */
const offerWithChin: PlxVariantConfig = {
  slots: {
    middle: { heading: { field: [MERCHANT_NAME, ...OFFER_TITLE] }, body: { field: OFFER_DESCRIPTION } },
    bodySlot: { line1: merchantDetails },
  },
};

/**
 * The image type reaches the card as `isLogo`.
 */
const logo: PlxSlotConfig = { field: LOGO, imageType: 'logo' };

/**
 * Only `CARD_BASE` gets the `OFFER` variant; it is added to a copy, which leaves the shared
 * variants alone. `CARD_RESULT` and `LISTING_RESULT` are one and the same object.
 */
export const PLX_BLOCK_CONFIGS: PlxBlockConfigTable = {
  CARD_BASE: {
    ...block({ imageArea, chinSlot: chin }),
    variants: { ...variants, OFFER: offerWithChin },
  },
  CARD_SUGGESTION: block({ imageArea, chinSlot: chin }),
  CARD_RESULT: result,
  LISTING_RESULT: result,
  MERCHANT_ROW: block({ ...merchantVariant.slots, leading: logo, trailing: { icon: CHEVRON }, chinSlot: chin }),
  LISTING_MENU: block({
    leading: { field: COVER },
    trailing: { icon: CHEVRON },
    divider: { field: 'displayConfig.inlineLargeOverlineText' },
    chinSlot: chin,
  }),
  VALUE_ITEM: block({ leading: { field: BENEFIT_ICON }, trailing: { type: 'button', field: BUTTON_TEXT } }),
  TILE: block({ imageArea, chinSlot: chin }),
};

/*
 * Builds the content records for the gift card page and for the details of a single brand. Fixed
 * wording is made once, when the module loads, while the member-day dates and the sections are
 * built anew on each request, because they depend on the world's time and sales. Brand data comes
 * from the catalog in brands.ts, and the sold-out state from cards.ts, so the page and the
 * purchase check follow the same rule.
 */
import { DAY_MS } from '../../kit/clock.ts';
import { type ContentField, matching } from '../../kit/content.ts';
import type { World } from '../../kit/world.ts';
import { icon, paragraph, sheet } from '../content-home/records.ts';
import { currentMemberDay } from '../member-day/period.ts';
import { BRANDS, type Brand, CATEGORIES, type CategoryId, faceplateUrl } from './brands.ts';
import { isSoldOut } from './cards.ts';

/**
 * The icon name gets its style suffix here: food becomes "fork-knife-regular".
 */
const category = (id: CategoryId) => ({
  id: `gift-card-category-${id}`,
  identifier: id,
  name: CATEGORIES[id].name,
  icon: icon(`${CATEGORIES[id].icon}-regular`),
});

/**
 * Object.keys is typed as plain strings, hence the cast. Its order, that of the table, sets the
 * order of the categories on the page.
 */
const CATEGORY_IDS = Object.keys(CATEGORIES) as CategoryId[];

/**
 * Short form of a brand for the sections. Only isEnabled depends on the world: it turns false once
 * the stock is sold, so the brand still shows but is marked as unavailable. For fixed amounts, the
 * minimum and maximum are the ends of the list.
 */
const brandRecord = (world: World, brand: Brand) => {
  const url = faceplateUrl(brand);
  return {
    id: `gift-card-brand-${brand.id}`,
    identifier: brand.id,
    name: brand.name,
    image: { url, responsiveImage: { src: url, width: 339, height: 226, alt: `${brand.name} gift card` } },
    isEnabled: !isSoldOut(world, brand),
    isStaging: false,
    minAmount: brand.min,
    maxAmount: brand.max,
    description: brand.description,
  };
};

/**
 * The hand-picked sections come first, then one for each category. A brand can appear in several:
 * the coffee brand is in both "popular" and "food".
 */
function sections(world: World) {
  // The converted brands must come after the spread, or the raw catalog entries in the fields
  // would replace them.
  const section = (
    id: string,
    fields: { sectionType: string; name: string; brands: Brand[]; [name: string]: unknown },
  ) => ({
    _modelApiKey: 'gift_card_section',
    id: `gift-card-section-${id}`,
    ...fields,
    brands: fields.brands.map((brand) => brandRecord(world, brand)),
  });
  // Keeps the order of the given ids and silently drops any that match no brand. Renaming a brand
  // changes its derived id, so it would vanish from these sections without an error.
  const pick = (...ids: string[]) => ids.flatMap((id) => BRANDS.find((brand) => brand.id === id) ?? []);
  return [
    section('promoted', { sectionType: 'PROMOTED', name: 'Cozy season', brands: pick('hearthside-home') }),
    section('popular', {
      sectionType: 'FEATURED',
      name: 'Popular right now',
      brands: pick(
        'copper-kettle-coffee',
        'dewberry-beauty',
        'ridgeway-outfitters',
        'slice-ember',
        'northpine-apparel',
      ),
    }),
    section('gift-ideas', {
      sectionType: 'BANNER',
      name: 'Gift ideas',
      bannerTitle: 'Make someone’s day',
      bannerBadgeLabel: 'Gift ideas',
      bannerBadgeIcon: icon('gift-regular'),
      brands: pick('story-corner-books', 'salt-willow-spa', 'fern-pot', 'marquee-cinemas'),
    }),
    ...CATEGORY_IDS.map((id) =>
      section(id, {
        sectionType: 'CATEGORY',
        name: CATEGORIES[id].name,
        category: category(id),
        brands: BRANDS.filter((brand) => brand.category === id),
      }),
    ),
  ];
}

/** Shows from a week before the member day until it is over. */
function memberDay(world: World) {
  // The period's start anchors every date below, and its end closes both the display and the
  // promotion.
  const { velloraPeriodStart, velloraPeriodEnd } = currentMemberDay(world);
  // Counts back from the start instant and keeps its time of day in UTC: for a start of 1 May at
  // 04:00 UTC, 7 days before is 24 April at 04:00 UTC.
  const daysBefore = (days: number) => new Date(new Date(velloraPeriodStart).getTime() - days * DAY_MS).toISOString();
  // Three windows overlap here. The module shows from 7 days before the start to the end, the
  // promotion covers the period itself, and the warning runs for the last day before it, stopping
  // exactly when the period starts.
  return {
    velloraModule: {
      _modelApiKey: 'vellora_module',
      id: 'gift-cards-vellora',
      title: 'Vellora® member day',
      titleIcon: icon('vellora-fill'),
      content: 'Drops, offers, and free classes on the first of every month.',
      backgroundIcon: icon('vellora-fill'),
      termsText: 'How it works',
      displayStartDate: daysBefore(7),
      displayEndDate: velloraPeriodEnd,
      promoStartDate: velloraPeriodStart,
      promoEndDate: velloraPeriodEnd,
      sheet: sheet('gift-cards-vellora-sheet', {
        title: 'One day, all for members',
        content: [
          paragraph(
            'gift-cards-vellora-1',
            'Vellora runs for 24 hours, starting at midnight ET on the first of the month.',
          ),
          paragraph('gift-cards-vellora-2', 'Keep some points ready: the best drops tend to go early.'),
        ],
        ctaText: 'Got it',
      }),
    },
    velloraWarningStart: daysBefore(1),
    velloraWarningEnd: velloraPeriodStart,
    velloraWarningSheet: sheet('gift-cards-vellora-warning', {
      title: 'Vellora starts tomorrow',
      content: [
        paragraph(
          'gift-cards-vellora-warning-1',
          'Points you spend on a gift card today can’t be used for member-day drops. Gift cards can’t be returned.',
        ),
      ],
      ctaText: 'Continue',
    }),
  };
}

/**
 * Wording that needs no world. The redemption options are the same for all brands, so some don't
 * fit a given brand: 10 is below the minimum of one that starts at 25, and checkAmount in cards.ts
 * still decides. The promise that a gift can be taken back until it is opened is enforced by keep
 * in the same file, so change the two together.
 */
const texts = {
  id: 'gift-card-page',
  heroTitleEyebrowText: 'Gift cards',
  heroTitlePointsLine1: 'Turn your points',
  heroTitlePointsLine2: 'into gift cards',
  heroTitleCreditsLine1: 'Turn points and credit',
  heroTitleCreditsLine2: 'into gift cards',
  heroTitleLeftText: 'to spend',
  isBonusHeadingLive: false,
  creditTitle: 'Gift card credit',
  creditDescription: 'Use it on any brand. It comes off the price before your points do.',
  termsSheet: sheet('gift-card-terms', {
    title: 'Gift card terms',
    content: [
      paragraph(
        'gift-card-terms-1',
        'Gift cards are issued by the brand and can’t be returned, exchanged for points, or reloaded with Zelk.',
      ),
      paragraph('gift-card-terms-2', 'Treat a card like cash. If its number is shared or lost, we can’t replace it.'),
      paragraph('gift-card-terms-3', 'You can take back a gift until your friend has opened it.'),
    ],
    ctaText: 'Got it',
  }),
  redemptionOptions: [10, 25, 50, 100, 200].map((value) => ({ value })),
  optionRedeemForMyself: {
    title: 'For me',
    description: 'The card is ready to use right away.',
    iconName: 'wallet-regular',
  },
  optionSendToAFriend: {
    title: 'For a friend',
    description: 'You get a link to share whenever you like.',
    iconName: 'gift-regular',
  },
};

/**
 * Each value is a pair of field name and text, the shape that Object.fromEntries needs in
 * brandDetails. Each use that a brand can list must have a pair here.
 */
const INSTRUCTIONS = {
  ONLINE: [
    'redemptionInstructionsOnline',
    'Choose “Gift card” at checkout and enter the card number. Any balance stays on the card.',
  ],
  IN_STORE: [
    'redemptionInstructionsStore',
    'Show the barcode at the register. If it won’t scan, ask them to type in the number.',
  ],
  RESTAURANT: [
    'redemptionInstructionsRestaurant',
    'Tell your server you’re paying with a gift card, and show the barcode when the check comes.',
  ],
  APP: ['redemptionInstructionsApp', 'Open the brand’s app, go to Payment, and add the card number to your balance.'],
} as const;

/**
 * Long form of a brand, under the same record id as its short form. Only the instructions for its
 * own uses are included: a brand for IN_STORE and APP gets redemptionInstructionsStore and
 * redemptionInstructionsApp, and no others.
 */
const brandDetails = (brand: Brand) => ({
  id: `gift-card-brand-${brand.id}`,
  identifier: brand.id,
  showRaiseExternalUrl: false,
  redemptionTypes: brand.uses,
  ...Object.fromEntries(brand.uses.map((use) => INSTRUCTIONS[use])),
  terms: `${brand.name} issues this card. It has no fees and never expires.`,
  redemptionDisclaimer: brand.hasPin ? 'Some stores ask for the PIN.' : undefined,
});

/**
 * The two fields that this module answers. The page takes no arguments, while the brand field
 * filters the details of all brands by the request's arguments and returns just the first match.
 */
export const giftCardContent: ContentField[] = [
  {
    name: 'giftCardPage',
    // Runs on each request, so a brand that has just sold out is disabled the next time the page
    // is loaded.
    resolve: ({ world }) => ({
      ...texts,
      ...memberDay(world),
      categories: CATEGORY_IDS.map(category),
      sections: sections(world),
    }),
  },
  { name: 'giftCardBrand', resolve: ({ args }) => matching(BRANDS.map(brandDetails), args)[0] },
];

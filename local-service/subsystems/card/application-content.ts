/*
 * Supplies the texts of the card application as two content fields, one for choosing a product and
 * one for the stages after that. A product is put together when it is asked for, from the edition
 * data, the card art and the pitches here, all looked up by the same `CardProduct` key. The stages
 * are constant. The markers `{{1}}` and `{{2}}` in the texts correspond to the notes ¹ and ² in
 * `footerMarkdown`, so a new marker needs a note there.
 */
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { type ContentField, matching } from '../../kit/content.ts';
import { cardArtUrl, DESIGNS } from './art.ts';
import { CARD_PRODUCTS, EDITIONS, OFFER_TERMS_URL, REWARDS_TERMS_URL } from './editions.ts';

/**
 * `value` is the figure to stress, such as "90 days", and null where the benefit has none.
 */
const benefit = (value: string | null, description: string, helpertext?: string) => ({
  value,
  description,
  helpertext,
});

/**
 * Shared by the three products, so a change here shows on each of them. What only the dearer cards
 * have goes in front.
 */
const BASE_BENEFITS = [
  benefit('No fee', 'when you pay rent or a mortgage through Zelk{{2}}'),
  benefit(null, 'No foreign transaction fees'),
  benefit('90 days', 'of purchase protection', 'Covers theft and damage'),
  benefit(null, 'Up to five authorized users at no extra cost'),
  benefit(null, 'A virtual card you can use right away'),
];
/**
 * Kept apart from the base list because TOLVO and ELBRIN have it and SAPREL doesn't.
 */
const HOTEL_CREDIT = benefit(null, 'A yearly hotel credit with Zelk Travel{{2}}');
const LOUNGES = benefit('1,800+', 'airport lounges with Priority Pass{{2}}', 'For you and two guests');

/**
 * The `Record` type makes a new card product a type error until it has a pitch. The order of the
 * benefits matters next to `visibleBenefitsCount`, which is 3: for TOLVO the first three are the
 * hotel credit, the rent fee and the foreign fees, while for ELBRIN the lounges and the hotel
 * credit leave room for just one of the base list.
 */
const PITCHES: Record<CardProduct, { subtitle: string; benefits: object[] }> = {
  SAPREL: {
    subtitle: 'Points on everyday purchases that unlock points on rent, with no annual fee.',
    benefits: BASE_BENEFITS,
  },
  TOLVO: { subtitle: 'A metal card that pays you back when you travel.', benefits: [HOTEL_CREDIT, ...BASE_BENEFITS] },
  ELBRIN: {
    subtitle: 'Our best card, with airport lounges around the world.',
    benefits: [LOUNGES, HOTEL_CREDIT, ...BASE_BENEFITS],
  },
};

const sheetItem = (derizName: string, value: string, description: string) => ({
  icon: { derizName },
  value,
  description,
});

/**
 * One object that all products refer to, so it must not be changed for a single one of them.
 */
const exclusiveRewards = {
  title: 'Only with Zelk',
  subtitle: 'Rewards on the bill that most cards leave out.',
  items: [
    {
      name: 'Housing',
      rewards: [{ title: 'Rent and mortgage{{2}}', subtitle: 'When you add Zelk Cash', value: '1X', label: 'points' }],
      sheetStyle: 'list',
      sheetItems: [
        sheetItem('house-regular', 'Pay through Zelk', 'It works even if your landlord only takes checks.'),
        sheetItem(
          'coins-regular',
          'Choose how you earn',
          'Get Zelk Cash and add it to your rent for points, or earn housing points as you spend.',
        ),
        sheetItem(
          'plane-right-regular',
          'Spend your points',
          'Book travel, transfer to partners or put them toward rent.',
        ),
      ],
      sheetFooter: 'You’ll choose how your card earns when you set it up.',
    },
  ],
};

function selectorProduct(tier: CardProduct) {
  // The fee is in cents: 9500 reads "$95 annual fee" and 0 reads "No annual fee". It should be
  // whole dollars, as 9550 would read "$95.5".
  const { name, annualFeeCents, welcomePoints } = EDITIONS[tier];
  const imageUrl = cardArtUrl(tier, 'STANDARD_PACKAGING');
  // Decides both mirror fields together, so a product without that design has null for the image
  // and for its description.
  const hasMirror = DESIGNS[tier].includes('MIRROR');
  return {
    tier,
    cardName: name,
    cardSubtitle: PITCHES[tier].subtitle,
    imageUrl,
    heroImageUrl: imageUrl,
    badgeLabel: annualFeeCents ? `$${annualFeeCents / 100} annual fee` : 'No annual fee',
    buttonText: `Apply for ${name}`,
    welcomeHeader: 'Welcome offer',
    welcomeBonus: {
      amount: welcomePoints.toLocaleString('en-US'),
      description: 'bonus points',
      descriptionEnding: 'when you open your card{{1}}',
    },
    featuredRewards: [
      { value: '3X', label: 'points', description: 'Dining{{2}}', subtitle: 'Restaurants, cafés and takeout' },
      { value: '2X', label: 'points', description: 'Travel{{2}}', subtitle: 'Flights and hotels' },
      { value: '1X', label: 'points', description: 'Everything else' },
    ],
    exclusiveRewards,
    mirrorCardDesignImage: hasMirror ? cardArtUrl(tier, 'MIRROR') : null,
    mirrorCardDesignDescription: hasMirror ? 'Polished metal that catches the light.' : null,
    benefits: PITCHES[tier].benefits,
    visibleBenefitsCount: 3,
    footerLinks: [
      { label: 'Offer terms', url: OFFER_TERMS_URL },
      { label: 'Rewards terms', url: REWARDS_TERMS_URL },
    ],
    footerMarkdown:
      '¹ For new cardholders, subject to credit approval.\n\n² Terms and limits apply. The Zelk Card is issued with Cardless.',
  };
}

/**
 * `rest` is spread last, so a key in it that repeats one of the four named ones would win.
 */
const stage = (stageName: string, title: string, body: string, primaryCta: string, rest: object = {}) => ({
  stageName,
  title,
  body,
  primaryCta,
  ...rest,
});

/**
 * The three stages that the applicant fills in or reads through are numbered by hand, so one added
 * between them means renumbering the rest. Choosing the finish has a label but no number, and the
 * outcomes, from `APPROVED` on, have neither.
 */
const STAGES = [
  stage('DESIGN_SELECTION', 'Choose your finish', 'Both are metal, and both are included.', 'Continue', {
    stepLabel: 'Your card',
  }),
  stage('FINANCIAL_INFO', 'Tell us about your finances', 'This helps us find the right offer for you.', 'Continue', {
    step: 1,
    stepLabel: 'Finances',
    termsAboveCta:
      'You don’t need to include alimony, child support or separate maintenance unless you want it considered.',
  }),
  stage('PERSONAL_INFO', 'Confirm your details', 'They should match your government ID.', 'Continue', {
    step: 2,
    stepLabel: 'Your details',
  }),
  stage('VIEW_TERMS', 'Review the terms', 'You’ll see your offer before you commit to anything.', 'See my offer', {
    step: 3,
    stepLabel: 'Terms',
    termsBelowCta: 'Subject to credit approval.',
  }),
  stage('APPROVED', 'You’re approved!', 'Here’s your offer. Accept it to open your card.', 'Accept offer', {
    termsAboveCta:
      'By accepting, you agree to the [Cardholder Agreement](/cardholder-agreement). Accepting results in a hard credit inquiry, and any annual fee goes on your first statement.',
  }),
  stage(
    'COUNTEROFFER',
    'We have another offer',
    'We can’t approve the card you picked right now, but you qualify for this one.',
    'Review this offer',
  ),
  stage(
    'RESERVED',
    'Your card is ready to use',
    'Your virtual number is in your wallet. If your physical card is still in the mail, activate it there when it arrives.',
    'Go to my card',
  ),
  stage(
    'PENDING',
    'We’re reviewing your application',
    'This one needs a little more time. We’ll email you when there’s a decision, so feel free to leave this page.',
    'Done',
  ),
  stage(
    'DECLINED',
    'We can’t offer you a card right now',
    'We’ve emailed you the reasons. Your credit score wasn’t affected, and you can apply again 30 days after this decision.',
    'Done',
  ),
  stage(
    'IDENTITY_VERIFICATION',
    'We’re confirming your identity',
    'Some of your details didn’t match our records. This quick check keeps anyone else from applying in your name.',
    'Verify my identity',
  ),
  stage(
    'CREDIT_FROZEN',
    'Your credit file is frozen',
    'Lift the freeze or lock with the credit bureaus, then come back. We’ve saved your application.',
    'I’ve lifted the freeze',
  ),
];

/**
 * A function, so the product list is built from the edition data for each query.
 */
export const cardApplicationContent: ContentField[] = [
  { name: 'allZelkCardSelectorProducts', resolve: () => CARD_PRODUCTS.map(selectorProduct) },
  {
    name: 'cardlessApplicationVariant',
    // There is one variant, `default`. If the arguments match nothing, the first element is
    // `undefined` and the field answers null instead.
    resolve: ({ args }) => matching([{ variant: 'default', stages: STAGES }], args)[0] ?? null,
  },
];

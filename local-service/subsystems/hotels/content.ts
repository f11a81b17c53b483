// biome-ignore-all lint/suspicious/noTemplateCurlyInString: editors write placeholders this way
import { DAY_MS } from '../../kit/clock.ts';
import type { ContentField } from '../../kit/content.ts';
import type { World } from '../../kit/world.ts';
import { currentMemberDay, isMemberDay } from '../member-day/period.ts';
import { CITIES } from './cities.ts';
import { PROPERTIES, type Property } from './directory.ts';
import { DVRA_BENEFITS } from './rates.ts';
import { frontOf } from './search.ts';

const VELLORA_MODULE_ID = 'hotels-vellora';

/** Texts of the hotel screens. */
const hotelsConfiguration = {
  upgradeText: 'Upgrade to the next room category',
  upgradedText: 'Your room is upgraded',
  upgradeDescription: 'Pay with Zelk Cash when you book a Dovrena rate.',
  upgradeCta: 'Upgrade',
  upgradeDescriptionCashLocked: 'You need ${ZELK_CASH_REQUIRED} in Zelk Cash to upgrade a Dovrena stay.',
  upgradeCtaCashLocked: 'Locked',
  dvraBenefitsLockedText: 'Choose a Dovrena rate to get these benefits.',
  postPaidHotelCreditNotice:
    'Note: $CREDIT_AMOUNT credit will be applied as a statement credit to $PAYMENT_METHOD_TEXT after your stay. The hotel will charge the full amount shown here plus any additional taxes and fees.',
  cancelTitleFullyRefundable: 'Fully refundable',
  cancelContentFullyRefundable: 'You can still cancel for free. You won’t pay anything for this stay.',
  cancelTitlePartiallyRefundable: 'Partially refundable',
  cancelContentPartiallyRefundable: 'The hotel keeps part of the price when you cancel this late.',
  cancelTitleNonRefundable: 'Non-refundable',
  cancelContentNonRefundable: 'The hotel keeps the full price. No refund will be issued if you cancel.',
  velloraModule: { id: VELLORA_MODULE_ID },
};

/** A pen stroke, drawn for a light or a dark background. */
const signature = (ink: string) => {
  const stroke = `fill="none" stroke="${ink}" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"`;
  const line =
    'M8 44 20 10l10 26L42 8l6 34c4-8 12-16 16-10s-8 14-6 8 10-12 14-8-2 10 4 8 10-14 16-10-6 10 2 8c14-4 18-22 24-30-6 14-12 30-4 30s14-16 20-12-8 14 0 12 10-8 18-10';
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="176" height="56" viewBox="0 0 176 56"><path d="${line}" ${stroke}/></svg>`;
  return { url: `data:image/svg+xml,${encodeURIComponent(svg)}` };
};

/** The letter that comes with a stay of the curated program. */
const dvraConfiguration = {
  letterHeader: 'We’re glad you’re coming',
  letterBody:
    'Our hotel team has told the property to expect you. Your benefits are noted on the reservation, so there is nothing to show or ask for at check-in. If anything isn’t as it should be, message us and we’ll put it right.',
  letterAuthorName: 'Marisol Etienne',
  letterAuthorTitle: 'Head of Dovrena',
  letterSignatureLight: signature('#1f2a37'),
  letterSignatureDark: signature('#f2efe9'),
};

const toFeatured = (property: Property) => ({
  propertyCode: property.id,
  image: {
    url: frontOf(property, { width: 1200, height: 900 }),
    responsiveImage: {
      src: frontOf(property, { width: 780, height: 369 }),
      width: 780,
      height: 369,
      alt: property.name,
      base64: null,
    },
  },
  cmsTitle: property.name,
  description: `${property.area.name}, ${property.city.name}`,
  city: property.city.name,
  country: property.city.country.name,
  isDvra: property.isDvra,
  rating: property.stars,
  dvraCoverTitle: property.name,
  dvraCoverSubtitle: property.area.name,
});

const FEATURED_CITIES = ['nyc', 'par', 'hnl', 'lon', 'tyo', 'rom'];

const hotelSection = FEATURED_CITIES.flatMap((id) => {
  const city = CITIES.find((each) => each.id === id);
  const featured = PROPERTIES.filter((property) => property.city === city && property.isDvra);
  return city && featured.length > 0
    ? [
        {
          _modelApiKey: 'hotel_section',
          id: `featured-${id}`,
          title: city.name,
          featuredProperties: featured.map(toFeatured),
        },
      ]
    : [];
});

const dvraHighlights = {
  title: 'Stay a little better',
  subtitle: 'Hand-picked hotels with benefits that come with every stay.',
  benefits: DVRA_BENEFITS.slice(0, 3).map(({ benefit, icon }, index) => ({
    id: `dvra-benefit-${index + 1}`,
    title: benefit,
    iconLink: { derizName: icon },
  })),
  content: [{ _modelApiKey: 'hotel_section_group', id: 'dvra-featured', hotelSection }],
};

/** Shows from a week before the member day until it is over. */
function velloraModule(world: World) {
  const { velloraPeriodStart, velloraPeriodEnd } = currentMemberDay(world);
  return {
    _modelApiKey: 'vellora_module',
    id: VELLORA_MODULE_ID,
    ...(isMemberDay(world)
      ? { title: 'Vellora® is on', content: 'Choose a Vellora rate for a lower price, today only.' }
      : {
          title: 'Vellora® is coming to hotels',
          content: 'Members get a lower price on the first of the month.',
        }),
    displayStartDate: new Date(new Date(velloraPeriodStart).getTime() - 7 * DAY_MS).toISOString(),
    displayEndDate: velloraPeriodEnd,
    promoStartDate: velloraPeriodStart,
    promoEndDate: velloraPeriodEnd,
  };
}

export const hotelContent: ContentField[] = [
  { name: 'hotelsConfiguration', resolve: () => hotelsConfiguration },
  { name: 'dvraConfiguration', resolve: () => dvraConfiguration },
  { name: 'dvraHighlights', resolve: () => dvraHighlights },
  { name: 'velloraModule', resolve: ({ world }) => velloraModule(world) },
];

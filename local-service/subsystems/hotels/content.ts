// biome-ignore-all lint/suspicious/noTemplateCurlyInString: editors write placeholders this way
import type { ContentField } from '../../kit/content.ts';
import { memberDayPeriod } from '../member-day/period.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { CITIES } from './cities.ts';
import { PROPERTIES, type Property } from './directory.ts';
import { DVRA_BENEFITS } from './rates.ts';

const DAY_MS = 86_400_000;
const VELLORA_MODULE_ID = 'hotels-vellora';

/** Texts of the hotel screens. */
const hotelsConfiguration = {
  upgradeText: 'Upgrade to the next room category',
  upgradedText: 'Your room is upgraded',
  upgradeDescription: 'Use Zelk Cash to upgrade a Dovrena stay. You add it at checkout.',
  upgradeCta: 'See rooms',
  upgradeDescriptionCashLocked: 'You need ${ZELK_CASH_REQUIRED} in Zelk Cash to upgrade a Dovrena stay.',
  upgradeCtaCashLocked: 'Locked',
  dvraBenefitsLockedText: 'Choose a Dovrena rate to get these benefits.',
  velloraModule: { id: VELLORA_MODULE_ID },
};

const toFeatured = (property: Property) => ({
  propertyCode: property.id,
  image: {
    url: pictureUrl('hotel', 'front', property.name, { width: 1200, height: 900 }),
    responsiveImage: {
      src: pictureUrl('hotel', 'front', property.name, { width: 780, height: 369 }),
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
function velloraModule(now: Date) {
  const { velloraPeriodStart, velloraPeriodEnd } = memberDayPeriod(now);
  return {
    _modelApiKey: 'vellora_module',
    id: VELLORA_MODULE_ID,
    title: 'Vellora® is coming to hotels',
    content: 'Members get a lower price at many hotels on the first of the month.',
    displayStartDate: new Date(new Date(velloraPeriodStart).getTime() - 7 * DAY_MS).toISOString(),
    displayEndDate: velloraPeriodEnd,
    promoStartDate: velloraPeriodStart,
    promoEndDate: velloraPeriodEnd,
  };
}

export const hotelContent: ContentField[] = [
  { name: 'hotelsConfiguration', resolve: () => hotelsConfiguration },
  { name: 'dvraHighlights', resolve: () => dvraHighlights },
  { name: 'velloraModule', resolve: ({ now }) => velloraModule(now()) },
];

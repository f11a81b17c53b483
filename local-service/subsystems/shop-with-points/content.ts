import type { ContentField } from '../../kit/content.ts';
import { lineIcon, STATUS_LEVELS } from '../loyalty/status-levels.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { SHOP_PATHS } from './routes.ts';

const steps = (id: string, ...items: [icon: string, text: string][]) =>
  items.map(([icon, text], index) => ({
    _modelApiKey: 'icon_list_item',
    id: `${id}-${index}`,
    icon: lineIcon(icon),
    text,
  }));

const section = (tag: string, title: string, icon: string) => ({ id: tag, tag, title, icon: { name: icon } });

const merchant = (title: string, comingSoon = false) => ({
  id: title,
  title,
  comingSoon,
  image: { url: pictureUrl('logo', 'mark', title, { width: 120, height: 120 }) },
});

const shopWithPointsPage = {
  id: 'shop-with-points',
  sections: [
    section('amazon', 'Amazon', 'package-regular'),
    section('fis', 'Gas stations and stores', 'store-regular'),
    section('gift-cards', 'Gift cards', 'gift-regular'),
    section('collection', 'Zelk Collection', 'shopping-bag-regular'),
  ],
};

const fisShoppingScreen = {
  id: 'fis',
  title: 'Pay with points in stores',
  description: 'Take money off at the pump or the register with a Zelk Card.',
  fisTermsAndConditionsLabel: 'Terms and conditions',
  fisTermsAndConditionsLink: SHOP_PATHS.terms,
  fisIconListLinked: steps(
    'fis',
    ['map', 'Visit a participating store.'],
    ['card', 'Pay with a Zelk Card.'],
    ['star', 'Choose “Yes” when the terminal offers to use your points.'],
  ),
  merchants: [
    merchant('Northstar Fuel'),
    merchant('Greenleaf Market'),
    merchant('Corner Drug'),
    merchant('Roadrunner Gas'),
    merchant('Bolt Hardware', true),
    merchant('Paws Supply', true),
  ],
};

const amazonShopping = {
  title: 'Use points at Amazon',
  description: 'Put your points toward millions of items, right at checkout.',
  amazonValueAboveText: '1,000 points = $7',
  amazonValueBelowText: 'on eligible purchases',
  amazonCtaTextLinked: 'Shop at Amazon',
  amazonCtaTextUnlinked: 'Link your Amazon account',
  amazonCtaLinkLinked: SHOP_PATHS.amazon,
  amazonCtaLinkUnlinked: SHOP_PATHS.amazonLink,
  amazonIconListLinked: steps(
    'amazon-linked',
    ['bag', 'Add items to your cart as usual.'],
    ['card', 'Pick Zelk Points at checkout and choose how many to use.'],
  ),
  amazonIconListUnlinked: steps(
    'amazon-unlinked',
    ['link', 'Link your Zelk account at Amazon. You only do this once.'],
    ['bag', 'Add items to your cart as usual.'],
    ['card', 'Pick Zelk Points at checkout and choose how many to use.'],
  ),
  tierTable: {
    _modelApiKey: 'tier_benefit_table',
    id: 'amazon-limits',
    title: 'Monthly limits',
    tiers: STATUS_LEVELS.slice(0, 4).map((tier) => ({
      id: `amazon-${tier.order}`,
      tier,
      content: [{ text: `Up to ${tier.order * 25},000 points` }],
    })),
  },
  amazonTermsConditionsLabel: 'Terms and conditions',
  amazonTermsAndConditionsLink: SHOP_PATHS.terms,
};

export const shopWithPointsContent: ContentField[] = Object.entries({
  shopWithPointsPage,
  fisShoppingScreen,
  amazonShopping,
}).map(([name, record]) => ({
  name,
  resolve: () => record,
}));

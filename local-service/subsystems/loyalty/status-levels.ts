import { paragraph, route, sheet } from '../content-home/records.ts';

/** One of the content service's line icons, as an uploaded image. */
export function lineIcon(name: string) {
  const url = `/-/static/content/icons/${name}.svg`;
  return { url, responsiveImage: { src: url, width: 24 } };
}

interface BenefitFields {
  icon: string;
  name: string;
  text: string;
  /** Where the member uses it. */
  cta: [text: string, path: string];
  isNew?: boolean;
}

const benefit = (id: string, { icon, name, text, cta: [ctaText, path], isNew = false }: BenefitFields) => ({
  id,
  benefitName: name,
  sheetOrPage: 'sheet',
  icon: lineIcon(icon),
  sheet: sheet(`benefit-${id}`, {
    title: name,
    content: [paragraph(`benefit-${id}-text`, text)],
    ctaText,
    ctaRoute: route(path),
  }),
  showNewBadge: isNew,
});

const travelTab = (tab: string) => `travel?deepLinkTabId=BookTravel&tab=${tab}`;

/** The credits among the benefits come from `status-rewards.ts`. */
const BLUE_BENEFITS = [
  benefit('rent-points', {
    icon: 'house',
    name: 'Points on home payments',
    text: 'Earn points when you pay rent or a mortgage through Zelk. With a Zelk Card, Zelk Cash or housing rewards unlock them.',
    cta: ['Go to payments', 'rent'],
  }),
  benefit('transfers', {
    icon: 'map',
    name: 'Point transfers to partners',
    text: 'Transfer your points to airline and hotel programs.',
    cta: ['See partners', 'rewards/transfer'],
  }),
  benefit('dining-bonus', {
    icon: 'fork',
    name: 'Extra points on dining',
    text: 'With dining rewards on, earn extra points at participating neighborhood restaurants.',
    cta: ['Find a restaurant', 'neighborhood/dining'],
  }),
];
const SILVER_BENEFITS = [
  ...BLUE_BENEFITS,
  benefit('class-credit', {
    icon: 'bolt',
    name: 'A free class each month',
    text: 'Book one class a month at a participating studio, on us.',
    cta: ['Find a class', 'neighborhood/fitness'],
  }),
];
const GOLD_BENEFITS = [
  ...SILVER_BENEFITS,
  benefit('hotel-credit', {
    icon: 'key',
    name: 'Annual hotel credit',
    text: 'Get $200 toward a stay of two nights or more when you pay with your Zelk Card.',
    cta: ['Find a hotel', travelTab('hotels')],
  }),
  benefit('status-match', {
    icon: 'star',
    name: 'Partner status match',
    text: 'Bring your status to select travel programs.',
    cta: ['See programs', 'rewards/status-match'],
    isNew: true,
  }),
  benefit('blade-flight', {
    icon: 'plane',
    name: 'A free BLADE flight',
    text: 'Fly to the airport once a year, on us.',
    cta: ['Find a flight', travelTab('blade')],
  }),
];

const RODEDIZA_BENEFITS = [
  ...GOLD_BENEFITS.filter(({ id }) => id !== 'blade-flight'),
  benefit('blade-flights', {
    icon: 'plane',
    name: 'Two free BLADE flights',
    text: 'Fly to the airport and back once a year, on us.',
    cta: ['Find a flight', travelTab('blade')],
  }),
];

const level = (
  order: number,
  id: string,
  name: string,
  points: number,
  dollars: number,
  benefits: typeof BLUE_BENEFITS,
) => ({
  _modelApiKey: 'status_level',
  id,
  order,
  position: order,
  statusName: `${name} Tier`,
  displayName: name,
  statusThreshold: points,
  statusThresholdSpend: dollars,
  benefits,
});

const LOWEST_LEVEL = level(1, '57024459', 'Blue', 0, 0, BLUE_BENEFITS);

export const STATUS_LEVELS = [
  LOWEST_LEVEL,
  level(2, '57024460', 'Silver', 25_000, 10_000, SILVER_BENEFITS),
  level(3, '57024461', 'Gold', 50_000, 25_000, GOLD_BENEFITS),
  level(4, '57024465', 'Rodediza', 100_000, 50_000, RODEDIZA_BENEFITS),
];

/** Points or dollars of card spend: either one earns a level. */
export const levelFor = (points: number, spend: number) =>
  STATUS_LEVELS.findLast((it) => points >= it.statusThreshold || spend >= it.statusThresholdSpend) ?? LOWEST_LEVEL;

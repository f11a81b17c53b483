import { paragraph, sheet } from '../content-home/records.ts';

/** One of the content service's line icons, as an uploaded image. */
export function lineIcon(name: string) {
  const url = `/-/static/content/icons/${name}.svg`;
  return { url, responsiveImage: { src: url, width: 24 } };
}

function benefit(id: string, icon: string, benefitName: string, text: string, showNewBadge = false) {
  return {
    id,
    benefitName,
    sheetOrPage: 'sheet',
    icon: lineIcon(icon),
    sheet: sheet(`benefit-${id}`, {
      title: benefitName,
      content: [paragraph(`benefit-${id}-text`, text)],
      ctaText: 'Got it',
    }),
    showNewBadge,
  };
}

const BLUE_BENEFITS = [
  benefit(
    'rent-points',
    'house',
    'Points on rent',
    'Earn points when you pay rent through Zelk. With a Zelk Card, Zelk Cash or housing rewards unlock them.',
  ),
  benefit('transfers', 'map', 'Point transfers to partners', 'Transfer your points to airline and hotel programs.'),
];
const SILVER_BENEFITS = [
  ...BLUE_BENEFITS,
  benefit(
    'dining-bonus',
    'fork',
    'Double points on dining',
    'Earn extra points at participating neighborhood restaurants.',
  ),
  benefit(
    'class-credit',
    'bolt',
    'A free class each month',
    'Book one class a month at a participating studio, on us.',
  ),
];
const GOLD_BENEFITS = [
  ...SILVER_BENEFITS,
  benefit('hotel-credit', 'key', 'Annual hotel credit', 'Get $200 toward a stay of two nights or more.'),
  benefit('status-match', 'star', 'Partner status match', 'Bring your status to select travel programs.', true),
  benefit('blade-flight', 'plane', 'A free BLADE flight', 'Fly to the airport once a year, on us.'),
];

const RODEDIZA_BENEFITS = [
  ...GOLD_BENEFITS.filter(({ id }) => id !== 'blade-flight'),
  benefit('blade-flights', 'plane', 'Two free BLADE flights', 'Fly to the airport and back once a year, on us.'),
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

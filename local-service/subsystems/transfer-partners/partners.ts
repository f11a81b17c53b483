import type { PartnerType } from '@core/features/transfer-partners/types';
import { refuse } from '../../kit/answer.ts';
import { easternMonthStart } from '../../kit/clock.ts';
import type { Motif } from '../pictures/catalog.ts';

export interface Partner {
  lpid: string;
  slug: string;
  name: string;
  shortName: string;
  partnerType: PartnerType;
  currency: 'miles' | 'points' | 'Avios';
  motif: Motif;
  blurb: string;
  /** Partner points for one Zelk Point; 1 by default. */
  ratio?: number;
  /** The step in which points go there; 1,000 by default. */
  increment?: number;
  isHotel?: boolean;
  /** 0: a bonus runs all this month. 1: it starts next month. */
  bonusMonth?: 0 | 1;
}

const partner =
  (partnerType: PartnerType) =>
  (lpid: string, slug: string, name: string, shortName: string, motif: Motif, blurb: string, more?: Partial<Partner>) =>
    ({ lpid, slug, name, shortName, partnerType, motif, blurb, currency: 'miles', ...more }) satisfies Partner;

const [direct, viaPlatform] = [partner('ZELK'), partner('POINTS_DOT_COM')];

export const [UNITED, AEROPLAN, FLYING_BLUE, VIRGIN, JETBLUE, MARRIOTT, ACCOR, BRITISH_AIRWAYS] = [
  '5003',
  '0062',
  '5011',
  '5010',
  '5021',
  '7010',
  '2598',
  '5030',
] as const;

// biome-ignore format: one partner a line
export const PARTNERS: Partner[] = [
  direct(UNITED, 'united-mileageplus', 'United MileagePlus', 'United', 'travel/plane', 'Fly to more than 300 destinations with miles that never expire.'),
  viaPlatform(FLYING_BLUE, 'flying-blue', 'Air France/KLM Flying Blue', 'Flying Blue', 'destination/old-town', 'Reach Paris, Amsterdam and the rest of Europe, with new award deals every month.', { bonusMonth: 0 }),
  viaPlatform(AEROPLAN, 'aeroplan', 'Air Canada Aeroplan', 'Aeroplan', 'destination/mountains', 'Book any Air Canada seat, or add a stopover on a partner airline.', { currency: 'points' }),
  direct(MARRIOTT, 'marriott-bonvoy', 'Marriott Bonvoy', 'Marriott', 'hotel/pool', 'Turn points into free nights at hotels and resorts around the world.', { currency: 'points', isHotel: true }),
  viaPlatform('5001', 'alaska', 'Alaska Airlines', 'Alaska', 'destination/mountains', 'Explore the West Coast, Alaska and Hawaii for fewer points.', { currency: 'points' }),
  direct(VIRGIN, 'virgin-red-direct', 'Virgin Red', 'Virgin Red', 'travel/lounge', 'Spend on flights to London, cruises and once-in-a-lifetime experiences.', { currency: 'points', bonusMonth: 1 }),
  direct(BRITISH_AIRWAYS, 'british-airways-executive-club', 'The British Airways Club', 'British Airways', 'destination/city', 'Use Avios for short hops, long-haul flights and cabin upgrades.', { currency: 'Avios' }),
  direct(JETBLUE, 'jetblue', 'JetBlue TrueBlue', 'JetBlue', 'destination/beach', 'Head to the Caribbean or across the country with no blackout dates.', { currency: 'points' }),
  viaPlatform(ACCOR, 'all-accor', 'ALL Accor', 'ALL Accor', 'hotel/lobby', 'Take points off the bill at thousands of hotels in over 100 countries.', { currency: 'points', isHotel: true, ratio: 2 / 3 }),
  viaPlatform('4616', 'emirates-skywards', 'Emirates Skywards®', 'Emirates', 'destination/desert', 'Fly through Dubai to six continents, or upgrade to a suite.'),
  viaPlatform('2362', 'turkish-miles-and-smiles', 'Turkish Airlines Miles&Smiles', 'Turkish Airlines', 'destination/old-town', 'Connect through Istanbul to Europe, Africa and Asia.', { increment: 3000 }),
  direct('5040', 'etihad', 'Etihad Guest', 'Etihad', 'travel/plane', 'Travel to Abu Dhabi and beyond in award-winning cabins.'),
];

export function partnerOf(lpid: string | undefined): Partner {
  const found = PARTNERS.find((it) => it.lpid === lpid);
  if (!found) throw refuse({ status: 404, code: 'PARTNER_NOT_FOUND' });
  return found;
}

/** Percent, by the status level's order. */
export const tierBonusOf = (order: number) => order * 25;

/** From midnight Eastern on the first of the month. */
export function bonusPeriodOf({ bonusMonth }: Partner, now: Date) {
  if (bonusMonth === undefined) return undefined;
  const [start, end] = [bonusMonth, bonusMonth + 1].map((later) => easternMonthStart(now, later).toISOString());
  return { start, end, isActive: bonusMonth === 0 };
}

import { type Cents, convertCentsToDollarTyped, type DollarAmount, type Dollars } from '@core/services/format/money';
import { toCents } from '../../services/format/money';
import type {
  SelectedSpaService,
  SpaCatalog,
  SpaDurationOption,
  SpaEnhancement,
  SpaPractitioner,
  SpaService,
  SpaServiceGroup,
  SpaTime,
} from './types';

/** Groups by category, in the order in which the categories first appear. */
export function mapCatalogToServiceGroups(catalog?: SpaCatalog): SpaServiceGroup[] {
  const groups = new Map<string, SpaService[]>();
  for (const service of catalog?.services ?? []) {
    const group = groups.get(service.category);
    if (group) group.push(service);
    else groups.set(service.category, [service]);
  }
  return [...groups].map(([title, services]) => ({ title, services }));
}

export interface SpaPrice {
  /** Before the complimentary session and taxes. */
  subtotal: Dollars;
  /** What the complimentary session pays for. */
  complimentary: Dollars;
  taxes: Dollars;
  total: Dollars;
}

export function priceSpaService({
  option,
  enhancements,
  taxRate = 0,
  isComplimentary = false,
}: SelectedSpaService): SpaPrice {
  const subtotal = [option, ...enhancements].reduce((sum, { price }) => sum + toCents(price), 0);
  const complimentary = isComplimentary ? toCents(option.price) : 0;
  const taxes = Math.round((subtotal - complimentary) * taxRate);
  const toDollars = (cents: number) => convertCentsToDollarTyped(cents as Cents);
  return {
    subtotal: toDollars(subtotal),
    complimentary: toDollars(complimentary),
    taxes: toDollars(taxes),
    total: toDollars(subtotal - complimentary + taxes),
  };
}

export const getDurationOptions = ({ tiers = [] }: SpaService) =>
  tiers.flatMap(({ name, options }) => options.map((option) => ({ tierName: name, option })));

/** The shortest price to show for a treatment: what its cheapest length costs. */
export function getLowestPrice(service: SpaService): DollarAmount {
  const prices = getDurationOptions(service).map(({ option }) => option.price);
  return prices.length > 0 ? Math.min(...prices) : service.price;
}

export function selectSpaService(
  service: SpaService,
  optionId: number | undefined,
  enhancementIds: readonly number[],
): SelectedSpaService {
  const options = getDurationOptions(service);
  const chosen = options.find(({ option }) => option.id === optionId) ?? options[0];
  const option: SpaDurationOption = chosen?.option ?? service;
  return {
    service,
    option: { id: option.id, minutes: option.minutes, price: option.price },
    tierName: chosen?.tierName,
    enhancements: (service.enhancements ?? []).filter(({ id }: SpaEnhancement) => enhancementIds.includes(id)),
    taxRate: service.taxRate,
  };
}

/** The free times of one practitioner, or of all of them together. */
export function getTimeSlots(practitioners: readonly SpaPractitioner[], practitionerId?: string): SpaTime[] {
  const chosen = practitionerId ? practitioners.filter(({ id }) => id === practitionerId) : practitioners;
  return [...new Set(chosen.flatMap(({ timeSlots }) => timeSlots))].sort();
}

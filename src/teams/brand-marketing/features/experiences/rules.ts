import { isBookingAllowed, isExperienceSoldOut } from '@core/features/experiences/rules';
import type { ExperienceCheckoutData } from '@core/features/experiences/state';
import type {
  Experience,
  ExperienceCardType,
  ExperienceFilterDefinition,
  TicketOption,
} from '@core/features/experiences/types';
import { distanceBetween, type Point } from '@core/features/location/distance';
import type { TierType } from '@core/features/loyalty/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, asDollars, asPoints, type Cents, type Points } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { ownValue } from '@core/services/utilities/own-value';

/** On the venue's clock, or on the device's when its zone isn't known. */
export const formatInZone = (date: string, pattern: string, timeZone?: string): string =>
  timeZone ? parseInTimezone(date, timeZone).format(pattern) : formatDate(new Date(date), pattern);

/** Nearest first. Experiences without coordinates keep their order at the end. */
export function sortByDistance(experiences: readonly Experience[], origin?: Partial<Point> | null): Experience[] {
  const { latitude, longitude } = origin ?? {};
  if (latitude == null || longitude == null) return [...experiences];
  const distanceOf = ({ merchant }: Experience) =>
    merchant.latitude == null || merchant.longitude == null
      ? Number.MAX_VALUE
      : distanceBetween({ latitude, longitude }, { latitude: merchant.latitude, longitude: merchant.longitude });
  return experiences
    .map((experience) => ({ experience, distance: distanceOf(experience) }))
    .sort((a, b) => a.distance - b.distance)
    .map(({ experience }) => experience);
}

export const getOfferedFilters = (definitions: readonly ExperienceFilterDefinition[]) =>
  definitions
    .filter(({ filterType, filtersValues }) => filterType === 'string' && filtersValues.length > 0)
    .map(({ key, displayName, filtersValues }) => ({
      key,
      displayName,
      options: filtersValues.map(({ filterValue, displayValue }) => ({ id: filterValue, title: displayValue })),
    }));

export type PricedOption = Pick<TicketOption, 'costPoints' | 'costCents'>;

/** "1,500pts or $25": the price of the first ticket option. */
export const createCostFormatter =
  (formatCurrency: typeof toCurrencyString) =>
  (ticketOptions?: readonly PricedOption[] | null): string => {
    const first = ticketOptions?.[0];
    if (!first) return '';
    const { costPoints = 0, costCents = 0 } = first;
    if (!costPoints && !costCents) return 'Free';
    const points = costPoints > 0 && `${formatNumber(costPoints)}pts`;
    // Rounded, $27.25 would read as less than what is charged.
    const cash = costCents > 0 && formatCurrency(asDollars(costCents / 100), { onlyPreserveExistingDecimals: true });
    return [points, cash].filter(Boolean).join(' or ');
  };

const formatCost = createCostFormatter(toCurrencyString);

export const getTicketOptions = ({ occurrences }: Pick<Experience, 'occurrences'>): TicketOption[] =>
  occurrences.flatMap(({ ticketOptions }) => ticketOptions);

const FEW_SPOTS = 6;

/** What a member should know before opening the experience. */
export function getCardStatus(experience: Experience, tier?: TierType) {
  if (experience.claimStatus === 'PURCHASED') return { content: 'You’re going', color: 'success' } as const;
  const check = isBookingAllowed(experience, tier, experience.metadata?.bookingEndTime);
  if (!check.isAllowed && check.reason === 'booking_closed') {
    return { content: 'Booking closed', color: 'secondary' } as const;
  }
  if (isExperienceSoldOut(experience)) return { content: 'Sold out', color: 'secondary' } as const;
  if (!check.isAllowed) {
    const opening = 'bookingStartTime' in check && formatInZone(check.bookingStartTime, 'MMM D, h:mm A');
    return { content: opening ? `Opens ${opening}` : 'Coming soon', color: 'secondary' } as const;
  }
  const spots = getTicketOptions(experience).reduce((sum, { availability }) => sum + availability, 0);
  return spots <= FEW_SPOTS ? ({ content: 'Almost full', color: 'warning' } as const) : undefined;
}

const covers = ({ minQuantity, maxQuantity }: TicketOption, guests: number) =>
  minQuantity <= guests && guests <= maxQuantity;

export const getOptionsForGuests = (options: readonly TicketOption[], guestCount: string): TicketOption[] => {
  const guests = Number.parseInt(guestCount, 10);
  return options.filter((option) => covers(option, guests) && option.availability >= guests);
};

/** The numbers of guests to choose from. While everything is sold out, they say how many spots to wait for. */
export function getGuestCounts(experience: Pick<Experience, 'id' | 'quantities' | 'occurrences'>) {
  const isSoldOut = isExperienceSoldOut(experience);
  const options = getTicketOptions(experience);
  return Object.entries(experience.quantities ?? {}).map(([count, entry]) => ({
    count,
    isOffered: isSoldOut ? options.some((option) => covers(option, Number(count))) : entry?.isAvailable === true,
  }));
}

export interface TimeChipEntry extends Pick<TicketOption, 'ticketOptionId' | 'occurrenceId' | 'availability'> {
  /** When the occurrence starts. */
  time: string;
  ticketOption: TicketOption;
}

interface TimeChipChoices {
  /** As text; none until the member chooses. */
  guestCount?: string;
  optionsForGuests: readonly TicketOption[];
  allOptions: readonly TicketOption[];
  selectedOptionId?: string;
  /** By occurrence id. */
  timeZones: Readonly<Record<string, string | undefined>>;
}

function isSoldOutFor(occurrenceId: string, guestCount: string, options: readonly TicketOption[]) {
  const guests = Number.parseInt(guestCount, 10);
  return options.some(
    (option) => option.occurrenceId === occurrenceId && covers(option, guests) && option.availability <= 0,
  );
}

export function getTimeChip(
  { ticketOptionId, occurrenceId, time, availability, ticketOption }: TimeChipEntry,
  { guestCount, optionsForGuests, allOptions, selectedOptionId, timeZones }: TimeChipChoices,
) {
  const isBookable = guestCount
    ? optionsForGuests.some((option) => option.ticketOptionId === ticketOptionId)
    : availability > 0;

  function describe() {
    if (isBookable) return formatCost([ticketOption]) || undefined;
    return !guestCount || isSoldOutFor(occurrenceId, guestCount, allOptions) ? 'Sold Out' : 'Not Available';
  }

  return {
    label: formatInZone(time, 'h:mma', timeZones[occurrenceId]),
    note: describe(),
    isSelected: ticketOptionId === selectedOptionId,
    isDisabled: !isBookable,
  };
}

export interface CheckoutTotals {
  /** 0 when points aren't taken. */
  totalCostPoints: Points;
  /** 0 when only points are. */
  totalCostCents: Cents;
  isFree: boolean;
}

export const findOccurrence = (experience: Experience | undefined, ticketOptionId?: string) =>
  experience?.occurrences.find(({ ticketOptions }) =>
    ticketOptions.some((option) => option.ticketOptionId === ticketOptionId),
  );

/** 0 unless everything has a price of this kind, so that nothing is given away. */
function sumPrices(priced: readonly PricedOption[], kind: keyof PricedOption): number {
  const isComplete = priced.every((one) => one[kind] || !(one.costCents || one.costPoints));
  return isComplete ? priced.reduce((total, one) => total + (one[kind] ?? 0), 0) : 0;
}

/** Each guest pays for the spot and for every add-on. Undefined when the time is no longer offered. */
export function getCheckoutTotals(
  experience: Experience | undefined,
  { ticketOptionId, quantity = 1, selectedAddOnIds = [] }: ExperienceCheckoutData,
): CheckoutTotals | undefined {
  const option = experience && getTicketOptions(experience).find((known) => known.ticketOptionId === ticketOptionId);
  if (!option) return undefined;
  const priced = [option, ...(experience.addOns ?? []).filter(({ id }) => selectedAddOnIds.includes(id))];
  const totalCostPoints = asPoints(quantity * sumPrices(priced, 'costPoints'));
  const totalCostCents = asCents(quantity * sumPrices(priced, 'costCents'));
  return { totalCostPoints, totalCostCents, isFree: !priced.some((one) => one.costCents || one.costPoints) };
}

const PAYMENT_TYPE_BY_ISSUER: Readonly<Record<string, ExperienceCardType>> = {
  cardless: 'CARDLESS',
  duderovera: 'ZELK_CARD',
  thirdparty: 'THIRD_PARTY_CARD',
};

export const getPaymentType = (issuer: string): ExperienceCardType =>
  ownValue(PAYMENT_TYPE_BY_ISSUER, issuer) ?? 'THIRD_PARTY_CARD';

const USE_CASES: Readonly<Record<string, ZelkCashUseCase>> = {
  dining: ZelkCashUseCase.DINING_EXPERIENCE,
  comedy: ZelkCashUseCase.COMEDY_EXPERIENCE,
  entertainment: ZelkCashUseCase.ENTERTAINMENT_EXPERIENCE,
  fitness: ZelkCashUseCase.FITNESS_EXPERIENCE,
};

/** What Zelk Cash is asked to pay for, by `categoryLabel.category`. */
export const getExperienceUseCase = (category = ''): ZelkCashUseCase =>
  ownValue(USE_CASES, category.toLowerCase()) ?? ZelkCashUseCase.EXPERIENCE;

const STREAM_HOST = 'stream.mux.com/';
const THUMBNAIL_HOST = 'https://image.mux.com';

/** The address of a still picture of a streamed video, or null when the address is no stream. */
export function getMuxThumbnailUrl(
  url: string,
  { format = 'webp', width, height }: { format?: string; width?: number; height?: number } = {},
): string | null {
  const start = url.indexOf(STREAM_HOST);
  if (start < 0) return null;
  const rest = url.slice(start + STREAM_HOST.length);
  const playbackId = /^[^./]+/.exec(rest)?.[0] ?? /^(\.[^/]*)\//.exec(rest)?.[1];
  if (!playbackId) return null;
  const sizes = Object.entries({ width, height }).filter(([, size]) => size);
  const query = sizes.map(([name, size]) => `${name}=${size}`).join('&');
  return `${THUMBNAIL_HOST}/${playbackId}/thumbnail.${format}${query && `?${query}`}`;
}

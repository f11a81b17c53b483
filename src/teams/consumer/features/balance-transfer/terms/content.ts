import { formatCalendarDate } from '@core/services/time/calendar-date';
import { getCurrentIsoTime } from '@core/services/time/current-time';
import { getSummaryGoToAprMargin, getSummaryGoToAprPct } from '../rules';
import type { BalanceTransferOffer, BalanceTransferPreview, BalanceTransferSummary } from '../types';

export interface TermsRow {
  label: string;
  value?: string | null;
  /** May hold `*bold*` markers. */
  subtitle?: string;
  valueVariant?: 'heading' | 'paragraph';
  /** Opens a new section above the row. */
  sectionTitle?: string;
}

export interface TermsSheetContent {
  sheetTitle?: string;
  sheetSubtitle?: string;
  title: string;
  infoRows: TermsRow[];
  disclosures: { title?: string; body: string }[];
}

interface Sources {
  offer?: BalanceTransferOffer;
  summary?: BalanceTransferSummary;
  preview?: BalanceTransferPreview;
}

const twoDecimals = (rate: number) => (rate > 0 && rate < 1 ? rate * 100 : rate).toFixed(2);
const percentText = (rate?: number | null) => String(Number(twoDecimals(rate ?? 0)));
const dateText = (dateTime?: string) => (dateTime ? formatCalendarDate(dateTime, 'MM/DD/YY') : '');

function findRates({ offer, summary, preview }: Sources) {
  const details = preview?.planDetails;
  return {
    aprPct: details?.promoAprPct ?? offer?.aprPct,
    feePct: preview?.feePct ?? details?.feePct ?? offer?.feePct,
    durationMonths: details?.promoDurationMonths ?? offer?.durationMonths,
    goToAprPct: preview?.goToAprPct ?? getSummaryGoToAprPct(summary),
  };
}

export type RateName = keyof ReturnType<typeof findRates>;

/** The rates that no source names. Nobody may read, let alone accept, 0% in their place. */
export const findUnknownRates = (sources: Sources): RateName[] =>
  Object.entries(findRates(sources)).flatMap(([name, rate]) => (rate === undefined ? (name as RateName) : []));

export function buildTermsSheetValues({ offer, summary, preview }: Sources) {
  const { aprPct, feePct, durationMonths = 0, goToAprPct } = findRates({ offer, summary, preview });
  const margin = preview?.goToAprMargin ?? getSummaryGoToAprMargin(summary);
  return {
    aprPct: percentText(aprPct),
    feePct: percentText(feePct),
    durationMonths: String(durationMonths),
    goToAprPct: percentText(goToAprPct),
    createdAt: dateText(offer?.createdAt),
    expiresAt: dateText(offer?.expiresAt),
    goToAprMargin: typeof margin === 'number' ? twoDecimals(margin) : '',
    today: dateText(getCurrentIsoTime()),
  };
}

export type TermsSheetValues = ReturnType<typeof buildTermsSheetValues>;

export const substituteTermsTemplate = (template: string, values: TermsSheetValues) =>
  Object.entries(values).reduce((text, [key, value]) => text.split(`{${key}}`).join(value), template);

/** One sentence at a time, with the spaces behind it. The period in "1.5%" ends none. */
const SENTENCES = /[\s\S]+?(?:[.!?]\s+|$)/g;

const OPTIONAL_VALUES = ['createdAt', 'expiresAt', 'goToAprMargin'] as const;

export const findMissingValues = (values: TermsSheetValues) => OPTIONAL_VALUES.filter((name) => !values[name]);

/**
 * Leaves out the sentences about a missing date. A text about an unknown rate is left out as a whole: the rest could promise
 * a low rate without the one that follows it.
 */
export function fillOfferText(template: string, values: TermsSheetValues, unknownRates: RateName[]): string {
  const namesOneOf = (names: readonly string[], text: string) => names.some((name) => text.includes(`{${name}}`));
  if (namesOneOf(unknownRates, template)) return '';
  const missing = findMissingValues(values);
  const sentences = (template.match(SENTENCES) ?? []).filter((sentence) => !namesOneOf(missing, sentence));
  return substituteTermsTemplate(sentences.join('').trim(), values);
}

const LONGEST_HEADING = 39;

function variantOf({ valueVariant, subtitle, value }: TermsRow): TermsRow['valueVariant'] {
  const stored = value?.trim() ?? '';
  const isHeading = subtitle || /^(\$|\d+%)/.test(stored) || stored.length <= LONGEST_HEADING;
  return valueVariant ?? (isHeading ? 'heading' : 'paragraph');
}

/** Editors can leave out required texts and lists; those count as empty. */
export function resolveTermsSheetContent(content: TermsSheetContent | undefined, values: TermsSheetValues) {
  if (!content) return undefined;
  const fill = (text?: string | null) => (text ? substituteTermsTemplate(text, values) : undefined);
  return {
    sheetTitle: content.sheetTitle ?? 'Balance Transfer APR Terms',
    sheetSubtitle: fill(content.sheetSubtitle ?? "Your offer's terms and conditions"),
    title: fill(content.title) ?? '',
    infoRows: (content.infoRows ?? []).map((row) => ({
      label: fill(row.label) ?? '',
      value: fill(row.value) ?? null,
      subtitle: fill(row.subtitle),
      sectionTitle: fill(row.sectionTitle),
      valueVariant: variantOf(row),
    })),
    disclosures: (content.disclosures ?? []).map(({ title, body }) => ({ title: fill(title), body: fill(body) ?? '' })),
  } satisfies TermsSheetContent;
}

/** Text between single asterisks is bold. */
export const parseMarkdownBold = (text: string) =>
  text
    .split(/\*([^*]+)\*/)
    .map((piece, index) => ({ text: piece, bold: index % 2 === 1 }))
    .filter((segment) => segment.text !== '');

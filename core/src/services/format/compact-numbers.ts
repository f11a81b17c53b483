import { formatCurrencyIncludingCents, type PointAmount } from './money';

interface AbbreviationOptions {
  asCurrency?: boolean;
  roundDown?: boolean;
}

/** 1.5K, 2M, -$1.5K, 999; nothing for what is no number. The unit is never promoted: 999,950 is 1000K. */
export function formatNumberWithAbbreviation(
  value: number,
  { asCurrency = false, roundDown = false }: AbbreviationOptions = {},
): string {
  const magnitude = Math.abs(value);
  if (!Number.isFinite(magnitude)) return '';
  const sign = value < 0 ? '-' : '';
  if (magnitude < 1000) return asCurrency ? sign + formatCurrencyIncludingCents.format(magnitude) : String(value);

  const isMillions = magnitude >= 1_000_000;
  // One division by a tenth of the unit, so that halves are exact: 1950 has to give 2K.
  const tenths = magnitude / (isMillions ? 100_000 : 100);
  const shown = (roundDown ? Math.floor(tenths) : Math.round(tenths)) / 10;
  return `${sign}${asCurrency ? '$' : ''}${shown}${isMillions ? 'M' : 'K'}`;
}

/** Points where space is short, never more than there are: 12.3k, 150k, 1m. */
export function formatCompactPoints(points: PointAmount): string {
  const text = formatNumberWithAbbreviation(points, { roundDown: true });
  return (Math.abs(points) >= 99_900 ? text.replace(/\../, '') : text).toLowerCase();
}

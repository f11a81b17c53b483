/** Moves the decimal point in the number's own text: as a binary fraction, 1.005 × 100 would fall short of 100.5. */
function movePoint(value: number, places: number) {
  const [digits, exponent = '0'] = String(value).split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
}

/** Rounds to a count of decimals, halves away from zero. Never gives -0. */
export function roundTo(value: number, decimals = 0): number {
  const magnitude = movePoint(Math.round(movePoint(Math.abs(value), decimals)), -decimals);
  return value < 0 && magnitude !== 0 ? -magnitude : magnitude;
}

/** The digits of a whole number as it was typed or pasted: "$1,250.00" is "1250". */
export const wholeDigits = (text: string) => text.replace(/\.\d*|\D/g, '');

/** 1234.5 with two decimals is "1,234.50". */
export function groupedText(value: number, decimals = 0): string {
  const [whole = '', fraction] = roundTo(value, decimals).toFixed(decimals).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, ',');
  return fraction ? `${grouped}.${fraction}` : grouped;
}

/**
 * JEAN-LUC O'BRIEN is Jean-Luc O'Brien, ÁNGEL is Ángel, and ST MARY'S AVE is St Mary's Ave. The letter after the ʻokina of
 * ʻIolani begins the name.
 */
export function capitalizeName(name?: string | null): string {
  return (name ?? '').toLowerCase().replace(/(^|[ -]|'(?!s(?!\p{L})))ʻ?\p{Ll}/gu, (start) => start.toUpperCase());
}

/** A property's name, shortened when it is long, and the unit in it. */
export function buildTruncatedUnitName(
  name: string | null | undefined,
  unitName: string | null | undefined,
  maxLength: number,
): string {
  if (!name) return unitName ?? '';
  const shortName = name.length > maxLength ? `${name.slice(0, maxLength)}...` : name;
  return unitName ? `${shortName}, ${unitName}` : shortName;
}

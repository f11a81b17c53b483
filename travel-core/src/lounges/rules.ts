import type { Lounge } from './types';

export const sanitizeSearchInput = (value: unknown): string =>
  typeof value === 'string' ? value.replace(/[<>'"]/g, '').trim() : '';

const FACILITY_NAMES = new Map(
  Object.entries({
    AIRCON: 'Air conditioning',
    ALCOHOL: 'Alcoholic drinks',
    CONF: 'Meeting rooms',
    DISABLE: 'Wheelchair access',
    FAX: 'Fax',
    FLTINFO: 'Flight information',
    INTERNT: 'Internet',
    NEWSMAG: 'Newspapers',
    NOSMOKE: 'No smoking',
    REFRESH: 'Snacks and drinks',
    SHOWER: 'Showers',
    TEL: 'Telephone',
    TV: 'Television',
    WIFI: 'Wi-Fi',
  }),
);

/** A code that the app doesn't know yet is written as a word. */
export const getFacilityName = (code: string) =>
  FACILITY_NAMES.get(code) ?? code.charAt(0).toUpperCase() + code.slice(1).toLowerCase();

export type LoungeListItem = { type: 'terminal'; terminal: string } | { type: 'lounge'; lounge: Lounge };

/** The lounges under a header for each terminal, in the order in which the terminals first appear. */
export function groupByTerminal(lounges: Lounge[]): LoungeListItem[] {
  const terminals = [...new Set(lounges.map(({ terminal }) => terminal))];
  return terminals.flatMap((terminal): LoungeListItem[] => [
    ...(terminal ? [{ type: 'terminal' as const, terminal }] : []),
    ...lounges.filter((lounge) => lounge.terminal === terminal).map((lounge) => ({ type: 'lounge' as const, lounge })),
  ]);
}

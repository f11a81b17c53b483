import type { Lounge } from '@travel/lounges/types';
import { type Motif, motifUrl } from '../pictures/catalog.ts';

/** The terminals with a lounge at each airport. One that is listed twice has two. */
const TERMINALS: Record<string, string[]> = {
  JFK: ['Terminal 1', 'Terminal 4', 'Terminal 4', 'Terminal 8'],
  EWR: ['Terminal A', 'Terminal B'],
  BOS: ['Terminal B', 'Terminal E'],
  IAD: ['Concourse A', 'Concourse B'],
  ATL: ['Concourse E', 'International Terminal'],
  MIA: ['Concourse D', 'Concourse E', 'Concourse H'],
  ORD: ['Terminal 1', 'Terminal 5'],
  DFW: ['Terminal D', 'Terminal E'],
  LAX: ['Terminal 6', 'Tom Bradley International Terminal'],
  SFO: ['Harvey Milk Terminal 1', 'International Terminal'],
  SEA: ['Concourse A', 'South Satellite'],
  LHR: ['Terminal 2', 'Terminal 3', 'Terminal 4', 'Terminal 5'],
  LGW: ['North Terminal', 'South Terminal'],
  CDG: ['Terminal 1', 'Terminal 2'],
  AMS: ['Lounge 2', 'Lounge 3'],
  FRA: ['Terminal 1', 'Terminal 2'],
  MAD: ['Terminal 1', 'Terminal 4'],
  FCO: ['Terminal 1', 'Terminal 3'],
  LIS: ['Terminal 1'],
  IST: ['International Terminal'],
  DXB: ['Terminal 1', 'Terminal 3'],
  HND: ['Terminal 2', 'Terminal 3'],
  NRT: ['Terminal 1', 'Terminal 2'],
  ICN: ['Terminal 1', 'Terminal 2'],
  HKG: ['Terminal 1', 'Terminal 1'],
  SIN: ['Terminal 1', 'Terminal 3'],
  SYD: ['Terminal 1'],
};

interface Style extends Pick<Lounge, 'name' | 'openingHours' | 'guestPolicy' | 'conditions' | 'facilities'> {
  cover: Motif;
}

const STYLES: Style[] = [
  {
    name: 'Juniper Lounge',
    cover: 'travel/lounge',
    openingHours: [{ days: 'Daily', hours: '5:00 AM – 11:00 PM' }],
    guestPolicy: 'Up to two guests can join you. Children under 2 are free.',
    conditions: 'Stay for up to 3 hours before your flight.',
    facilities: ['WIFI', 'REFRESH', 'ALCOHOL', 'SHOWER', 'FLTINFO', 'TV', 'AIRCON', 'DISABLE'],
  },
  {
    name: 'The Reading Room',
    cover: 'home/living-room',
    openingHours: [
      { days: 'Mon – Fri', hours: '6:00 AM – 9:30 PM' },
      { days: 'Sat – Sun', hours: '7:00 AM – 8:00 PM' },
    ],
    guestPolicy: 'One guest can join you. Children count as guests.',
    conditions: 'Stay for up to 2 hours before your flight. Please take phone calls outside.',
    facilities: ['WIFI', 'REFRESH', 'NEWSMAG', 'FLTINFO', 'CONF', 'NOSMOKE', 'DISABLE'],
  },
  {
    name: 'Tailwind Club',
    cover: 'dining/bar',
    openingHours: [{ days: 'Daily', hours: 'Open 24 hours' }],
    guestPolicy: 'Up to two guests can join you. Children under 5 are free.',
    conditions: 'Stay for up to 3 hours before your flight. At busy times you may have to wait for a seat.',
    facilities: ['WIFI', 'REFRESH', 'ALCOHOL', 'TV', 'SHOWER', 'CONF', 'AIRCON'],
  },
  {
    name: 'Marigold Lounge',
    cover: 'hotel/lobby',
    openingHours: [{ days: 'Daily', hours: '6:30 AM – 10:00 PM' }],
    guestPolicy: 'Up to two guests can join you. Children under 2 are free.',
    conditions: 'Stay for up to 3 hours before your flight.',
    facilities: ['WIFI', 'REFRESH', 'ALCOHOL', 'NEWSMAG', 'FLTINFO', 'DISABLE'],
  },
];

const GATES = ['gate 4', 'gate 12', 'gate 22', 'gate 31'];

const SIZE = { width: 800, height: 800 };

function makeLounge(code: string, airportIndex: number, terminal: string, index: number): Lounge {
  const at = (airportIndex + index) % STYLES.length;
  const { cover, ...style } = STYLES[at] as Style;
  const motifs: Motif[] = [cover, 'travel/lounge', 'dish/pastry'];
  return {
    ...style,
    id: `${code.toLowerCase()}-${index + 1}`,
    terminal,
    directions: `After security, near ${GATES[at]}. Follow the signs for lounges.`,
    images: motifs.map((motif, picture) => ({ url: motifUrl(motif, `${style.name} ${code} ${picture}`, SIZE) })),
  };
}

const LOUNGES = new Map(
  Object.entries(TERMINALS).map(([code, terminals], airportIndex) => [
    code,
    terminals.map((terminal, index) => makeLounge(code, airportIndex, terminal, index)),
  ]),
);

export const loungesOf = (code: string): Lounge[] => LOUNGES.get(code) ?? [];

/** The lounge and the code of its airport. */
export function findLounge(id: string) {
  const code = id.slice(0, 3).toUpperCase();
  const lounge = loungesOf(code).find((candidate) => candidate.id === id);
  return lounge && { code, lounge };
}

import type { SpaDurationOption, SpaEnhancement, SpaService } from '@core/features/spa/types';
import { type Motif, motifUrl } from '../pictures/catalog.ts';

const TAX_RATE = 0.045;
const PICTURE = { width: 480, height: 320 };

const enhancement = (id: number, name: string, description: string, price: number): SpaEnhancement => ({
  id,
  name,
  description,
  price,
});

const HOT_STONES = enhancement(901, 'Hot stones', 'Warm basalt along the back and shoulders', 25);
const CBD_OIL = enhancement(902, 'CBD oil', 'A calming oil in place of our house blend', 30);
const CUPPING = enhancement(903, 'Cupping', 'Eases tight muscles after training', 35);
const EYE_TREATMENT = enhancement(904, 'Cooling eye treatment', 'For tired eyes', 20);
const SCALP_MASSAGE = enhancement(905, 'Scalp massage', 'Ten slow minutes', 20);
const LED = enhancement(906, 'LED light therapy', 'Calms and evens the skin', 40);

/** Two kinds of practitioner, each with the same lengths. The ids are those that the appointments carry. */
function tiersOf(id: number, prices: readonly [minutes: number, price: number][], masterExtra: number) {
  const options = (first: number, extra: number): SpaDurationOption[] =>
    prices.map(([minutes, price], index) => ({ id: first + index, minutes, price: price + extra }));
  return [
    { name: 'Therapist', options: options(id * 10 + 1, 0) },
    { name: 'Master therapist', options: options(id * 10 + 5, masterExtra) },
  ];
}

interface Treatment extends Pick<SpaService, 'id' | 'name' | 'description' | 'category' | 'enhancements'> {
  motif: Motif;
  lengths: readonly [minutes: number, price: number][];
  /** What a master therapist costs more. Without it the treatment has one length and no choice. */
  masterExtra?: number;
}

function toService({ motif, lengths, masterExtra, ...treatment }: Treatment): SpaService {
  const [minutes = 60, price = 0] = lengths[0] ?? [];
  return {
    ...treatment,
    minutes,
    price,
    taxRate: TAX_RATE,
    imageUrl: motifUrl(motif, treatment.name, PICTURE),
    ...(masterExtra === undefined ? {} : { tiers: tiersOf(treatment.id, lengths, masterExtra) }),
  };
}

const TREATMENTS: Treatment[] = [
  {
    id: 11,
    name: 'Deep tissue massage',
    description: 'Firm, slow pressure for muscles that have worked hard.',
    category: 'Massage',
    motif: 'fitness/spa',
    lengths: [
      [50, 165],
      [80, 235],
    ],
    masterExtra: 20,
    enhancements: [HOT_STONES, CBD_OIL, CUPPING],
  },
  {
    id: 12,
    name: 'Relaxation massage',
    description: 'Long, light strokes from head to toe.',
    category: 'Massage',
    motif: 'fitness/spa',
    lengths: [
      [50, 155],
      [80, 220],
    ],
    masterExtra: 20,
    enhancements: [HOT_STONES, SCALP_MASSAGE],
  },
  {
    id: 13,
    name: 'Assisted stretch',
    description: 'A coach moves you through what you can’t reach alone.',
    category: 'Massage',
    motif: 'fitness/yoga',
    lengths: [[30, 85]],
  },
  {
    id: 21,
    name: 'Signature facial',
    description: 'A deep cleanse, a mask and a massage, matched to your skin.',
    category: 'Skin care',
    motif: 'fitness/spa',
    lengths: [
      [50, 175],
      [80, 245],
    ],
    masterExtra: 25,
    enhancements: [LED, EYE_TREATMENT],
  },
  {
    id: 22,
    name: 'Express facial',
    description: 'Clean, bright skin on a lunch break.',
    category: 'Skin care',
    motif: 'fitness/spa',
    lengths: [[30, 95]],
    enhancements: [LED],
  },
  {
    id: 31,
    name: 'Sea salt body scrub',
    description: 'Smooths the skin, then seals it with warm oil.',
    category: 'Body',
    motif: 'fitness/spa',
    lengths: [[50, 160]],
    enhancements: [SCALP_MASSAGE],
  },
];

export const SPA_SERVICES = TREATMENTS.map(toService);

export interface BookableService {
  service: SpaService;
  option: SpaDurationOption;
  tierName?: string;
}

const BOOKABLE: BookableService[] = SPA_SERVICES.flatMap((service): BookableService[] =>
  service.tiers
    ? service.tiers.flatMap(({ name, options }) => options.map((option) => ({ service, option, tierName: name })))
    : [{ service, option: service }],
);

export const bookableService = (id: number) => BOOKABLE.find(({ option }) => option.id === id);

import type { AmenityCode } from '@travel/hotels/amenities';
import { noise, pick } from '../town/random.ts';
import { type Area, CITIES, type City } from './cities.ts';

export interface Property {
  id: string;
  name: string;
  city: City;
  area: Area;
  latitude: number;
  longitude: number;
  stars: number;
  /** A classic room on a quiet weekday, in dollars. */
  nightly: number;
  /** Part of the curated program. */
  isDvra: boolean;
  amenities: AmenityCode[];
}

type Row = [name: string, area: number, stars: number, nightly: number, mark?: 'curated'];

// biome-ignore format: one hotel a line
const HOTELS: Record<string, Row[]> = {
  nyc: [
    ['The Alder & Finch', 0, 5, 695, 'curated'],
    ['Hotel Marlowe Row', 1, 4, 329],
    ['The Lantern House', 2, 4, 289],
    ['Orchard Street Inn', 2, 3, 189],
    ['The Westbrook', 3, 4, 345],
    ['Park & Amsterdam', 3, 3, 219],
    ['Ferrymen’s Hotel', 4, 4, 309],
    ['The Copperline', 1, 5, 585, 'curated'],
    ['Canal Corner Hotel', 0, 3, 239],
    ['Stay Fortieth', 1, 2, 149],
    ['The Night Gardener', 4, 3, 199],
  ],
  mia: [
    ['The Coral Parlor', 0, 5, 620, 'curated'],
    ['Seagrape Hotel', 0, 4, 315],
    ['Hotel Flamboyant', 0, 3, 205],
    ['Brickell Bay Rooms', 1, 4, 275],
    ['The Saltwater Club', 0, 4, 365],
    ['Mural House', 2, 3, 185],
  ],
  chi: [
    ['The Lakeshore Exchange', 0, 5, 465, 'curated'],
    ['Hotel Prairie Line', 1, 4, 259],
    ['The Foundry Rooms', 1, 3, 179],
    ['Astor & Elm', 2, 4, 285],
    ['Riverbend Hotel', 0, 4, 245],
    ['The Elevated', 0, 2, 129],
  ],
  lax: [
    ['The Jacaranda', 0, 5, 710, 'curated'],
    ['Sunset Poppy Hotel', 0, 4, 355],
    ['The Broadway Arcade', 1, 4, 265],
    ['Hotel Marquee', 1, 3, 195],
    ['Canal & Sand', 2, 4, 385],
    ['The Boardwalk Motel', 2, 2, 169],
  ],
  sfo: [
    ['The Fog Room', 0, 5, 525, 'curated'],
    ['Hotel Switchback', 0, 4, 279],
    ['The Painted Bay', 1, 3, 205],
    ['Grove Street Hotel', 1, 4, 295],
    ['Columbus Lodge', 2, 3, 189],
    ['The Pier Keeper', 2, 4, 319],
  ],
  msy: [
    ['Maison Delphine', 0, 5, 445, 'curated'],
    ['The Iron Balcony', 0, 4, 259],
    ['Hotel Beau Chêne', 1, 4, 239],
    ['The Streetcar Inn', 1, 3, 155],
    ['Cotton Press Hotel', 2, 4, 225],
    ['Royal Court Rooms', 0, 3, 169],
  ],
  hnl: [
    ['The Plumeria Shore', 0, 5, 690, 'curated'],
    ['Hotel Kai Nani', 0, 4, 375],
    ['The Banyan Court', 0, 3, 245],
    ['Crater View House', 1, 4, 415],
    ['Harbor Palms Hotel', 2, 3, 219],
    ['The Longboard', 0, 3, 235],
  ],
  par: [
    ['Hôtel des Deux Cours', 0, 5, 690, 'curated'],
    ['Maison Violette', 0, 4, 345],
    ['Hôtel du Quai Vert', 1, 5, 580, 'curated'],
    ['Le Petit Atelier', 1, 3, 215],
    ['Hôtel Belle Butte', 2, 3, 179],
    ['La Maison du Moulin', 2, 4, 265],
    ['Hôtel de la Rue Claire', 3, 4, 289],
    ['Le Lit Bleu', 3, 2, 125],
    ['Hôtel Sainte-Odile', 0, 3, 205],
  ],
  lon: [
    ['The Penhallow', 0, 5, 720, 'curated'],
    ['Hotel Garrick Yard', 0, 4, 375],
    ['The Weaver’s Loft', 1, 4, 285],
    ['Brick & Boundary', 1, 3, 195],
    ['Queen’s Mews Hotel', 2, 4, 345],
    ['The Little Exhibition', 2, 3, 225],
  ],
  rom: [
    ['Palazzo Serafina', 1, 5, 610, 'curated'],
    ['Hotel Vicolo d’Oro', 0, 4, 285],
    ['Casa del Fico', 0, 3, 179],
    ['Albergo Monti Alti', 1, 3, 169],
    ['Hotel Ponte Chiaro', 2, 4, 265],
    ['La Terrazza di Prati', 2, 4, 295],
  ],
  bcn: [
    ['Casa Mirador', 1, 5, 495, 'curated'],
    ['Hotel Plaça Petita', 0, 4, 245],
    ['The Tile House', 1, 4, 235],
    ['Hostal del Pou', 0, 2, 99],
    ['Hotel Vila Clara', 2, 3, 155],
    ['Terrassa Gràcia', 2, 4, 215],
  ],
  lis: [
    ['Palácio do Limoeiro', 0, 5, 465, 'curated'],
    ['Hotel Azulejo', 1, 4, 235],
    ['Casa da Calçada Velha', 0, 3, 149],
    ['The Lemon Tram', 1, 3, 159],
    ['Jardim do Miradouro', 2, 4, 225],
  ],
  cun: [
    ['The Turquoise Reef', 0, 5, 485, 'curated'],
    ['Hotel Caracola', 0, 4, 275],
    ['Las Hamacas', 0, 3, 185],
    ['Casa Tamarindo', 1, 3, 105],
  ],
  tyo: [
    ['The Cedar Pavilion', 1, 5, 680, 'curated'],
    ['Hotel Sazanami', 0, 4, 265],
    ['The Crossing Rooms', 0, 3, 159],
    ['Ginza Corner House', 1, 4, 295],
    ['Ryokan Asagiri', 2, 4, 315],
    ['River Lantern Hotel', 2, 3, 135],
  ],
};

const BEACHES = new Set(['South Beach', 'Waikiki', 'Venice', 'Hotel Zone']);

function amenitiesOf(name: string, area: string, stars: number): AmenityCode[] {
  const has = (amenity: AmenityCode, chance: number) => (noise('amenity', name, amenity) < chance ? [amenity] : []);
  return [
    'wifi',
    'air_conditioning',
    ...(stars > 2 ? (['breakfast'] as const) : []),
    ...(stars > 3 ? (['gym', 'restaurant', 'bar'] as const) : has('bar', 0.5)),
    ...(stars > 4 ? (['spa'] as const) : has('spa', 0.15)),
    ...(BEACHES.has(area) ? (['beach', 'pool'] as const) : has('pool', stars > 3 ? 0.5 : 0.1)),
    ...has('parking', 0.6),
    ...has('pets', 0.5),
    ...has('accessible', 0.8),
  ];
}

export const slugOf = (text: string) =>
  text
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z0-9 -]/g, '')
    .trim()
    .replace(/[\s-]+/g, '-');

function toProperty(city: City, [name, areaIndex, stars, nightly, mark]: Row): Property {
  const area = city.areas[areaIndex] as Area;
  const shift = (axis: string) => (noise('hotel', name, axis) - 0.5) * 0.012;
  return {
    id: `${city.id}-${slugOf(name)}`,
    name,
    city,
    area,
    latitude: Number((area.latitude + shift('north')).toFixed(5)),
    longitude: Number((area.longitude + shift('east')).toFixed(5)),
    stars,
    nightly,
    isDvra: mark === 'curated',
    amenities: amenitiesOf(name, area.name, stars),
  };
}

export const PROPERTIES: Property[] = CITIES.flatMap((city) =>
  (HOTELS[city.id] ?? []).map((row) => toProperty(city, row)),
);

export const findProperty = (id: string): Property | undefined => PROPERTIES.find((property) => property.id === id);

const STREETS: Record<string, string[]> = {
  US: ['# Mercer Street', '# Orchard Street', '# Grand Avenue', '# Harbor Street', '# Magnolia Avenue'],
  FR: ['# rue des Lilas', '# rue du Vieux-Port', '# rue Sainte-Anne', '# quai des Tilleuls'],
  GB: ['# Garrick Lane', '# Weaver Street', '# Exhibition Gardens'],
  IT: ['Via dei Fienili #', 'Via del Boschetto #', 'Via della Luce #'],
  ES: ['Carrer de la Palla #', 'Carrer del Pi #', 'Carrer de Verdi #'],
  PT: ['Rua da Laranjeira #', 'Rua das Andorinhas #', 'Travessa do Poço #'],
  MX: ['Calle Caracol #', 'Avenida de las Palmas #'],
  JP: ['#-4 Hanamichi-dori', '#-12 Sakura-dori', '#-7 Kawabata-dori'],
};

export const streetOf = ({ id, city }: Property) =>
  pick(STREETS[city.country.code] ?? [], 'street', id).replace('#', String(2 + Math.floor(noise('number', id) * 90)));

export interface Coordinates {
  latitude?: number;
  longitude?: number;
}

/** The features that ask for a position; each keeps its own. */
export const LocationCategories = {
  default: '',
  dining: 'dining',
  zelkForYou: 'zelkForYou',
  test: 'test',
  experience: 'experience',
  fitness: 'fitness',
  buyAHome: 'buyAHome',
  rideshare: 'rideshare',
} as const;

export type LocationCategory = (typeof LocationCategories)[keyof typeof LocationCategories];

/** `home`: work from the home coordinates when they are known. `nearby`: work from the device's position. */
export type LocationMode = 'home' | 'nearby';

export interface Metro {
  title: string;
  id: number;
}

const AMENITIES = {
  wifi: { label: 'Free Wi-Fi', icon: 'wifi-high-regular' },
  pool: { label: 'Pool', icon: 'swimming-pool-regular' },
  spa: { label: 'Spa', icon: 'flower-lotus-regular' },
  gym: { label: 'Gym', icon: 'barbell-regular' },
  restaurant: { label: 'Restaurant', icon: 'fork-knife-regular' },
  bar: { label: 'Bar', icon: 'martini-regular' },
  breakfast: { label: 'Breakfast available', icon: 'coffee-regular' },
  parking: { label: 'Parking', icon: 'car-regular' },
  pets: { label: 'Pet friendly', icon: 'dog-regular' },
  beach: { label: 'Beach access', icon: 'umbrella-regular' },
  air_conditioning: { label: 'Air conditioning', icon: 'snowflake-regular' },
  business_center: { label: 'Business center', icon: 'briefcase-regular' },
  accessible: { label: 'Wheelchair accessible', icon: 'wheelchair-regular' },
} as const;

export type AmenityCode = keyof typeof AMENITIES;

const find = (code: string) => (Object.hasOwn(AMENITIES, code) ? AMENITIES[code as AmenityCode] : undefined);

/** A code that this version doesn't know reads as words: `roof_terrace` is "Roof terrace". */
export function getAmenityDescription(code: string): string {
  const words = code.replaceAll('_', ' ').trim();
  return find(code)?.label ?? words.charAt(0).toUpperCase() + words.slice(1).toLowerCase();
}

export const getDerizAmenityIcon = (code: string): string => find(code)?.icon ?? 'sparkle-regular';

// By the key that `mapVariantToCategory` gives.
export const categoryHeaderMap: Readonly<Record<string, string>> = {
  DINING: 'Dining',
  COMEDY: 'Comedy',
  CCOMEDY: 'Complimentary Comedy',
  FITNESS: 'Fitness',
  TRAVEL: 'Travel',
  AMENITY: 'Amenity',
  ENTERTAINMENT: 'Entertainment',
};

/**
 * Has the same seven keys as the map above, so a new category needs an entry in both. The compiler
 * won't point out a missing one: with `string` as the key type, an unknown key reads as `string`
 * but gives undefined at run time.
 */
export const categoryDescriptionMap: Readonly<Record<string, string>> = {
  DINING: 'Enjoy exclusive multi-course dining experiences at top spots in your neighborhood.',
  COMEDY: 'Discover intimate comedy shows at local venues and iconic clubs in your neighborhood.',
  CCOMEDY: 'Complimentary Comedy Experiences',
  FITNESS: 'Book a complimentary Vellora class at one of our neighborhood fitness partners.',
  TRAVEL: 'Book a Vellora Experience with one of our neighborhood partners.',
  AMENITY: 'Discover amenity spaces in your building.',
  ENTERTAINMENT: 'Discover exclusive entertainment experiences in your neighborhood.',
};

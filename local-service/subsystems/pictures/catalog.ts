/** Every picture the service can draw. A picture shows what its record is, so pick the closest kind or add one. */
export const PICTURE_KINDS = {
  dish: [
    'sushi',
    'ramen',
    'tacos',
    'pizza',
    'pasta',
    'burger',
    'steak',
    'barbecue',
    'seafood',
    'salad',
    'curry',
    'dumplings',
    'mezze',
    'brunch',
    'pastry',
    'dessert',
    'coffee',
    'cocktail',
    'wine',
  ],
  dining: ['bistro', 'bar', 'terrace', 'cafe'],
  fitness: ['yoga', 'pilates', 'cycling', 'boxing', 'strength', 'running', 'barre', 'spa'],
  hotel: ['front', 'seafront', 'room', 'pool', 'lobby'],
  destination: ['city', 'beach', 'mountains', 'old-town', 'desert'],
  travel: ['plane', 'lounge', 'helicopter'],
  home: ['building', 'house', 'townhouse', 'cottage', 'living-room', 'kitchen', 'bedroom', 'rooftop', 'elevator'],
  car: ['sedan', 'suv', 'van'],
  event: ['concert', 'theater', 'stadium', 'party', 'gallery'],
  shop: ['street', 'grocery', 'pharmacy', 'boutique', 'parking'],
  /** The seed names the item, noun last, such as `avocado` or `Whole milk`. One without an icon gets a labeled package. */
  product: ['grocery', 'health', 'merch'],
  /** The program's own store. The seed's first word names the color, as in `sage tee`. */
  goods: [
    'tee',
    'sweatshirt',
    'hoodie',
    'cap',
    'beanie',
    'socks',
    'tote',
    'mug',
    'tumbler',
    'candle',
    'blanket',
    'towels',
    'vase',
    'notebook',
    'apron',
    'umbrella',
    'keyring',
    'tray',
    'mat',
    'pins',
    'poster',
  ],
  /** The seed is the brand's name. A `mark` is a square emblem, a `wordmark` spells the name out. */
  logo: ['mark', 'wordmark'],
  /** The seed is the name on the card. */
  card: ['payment', 'gift'],
  /** `person` is either; a record with a name picks the one that fits it. */
  portrait: ['person', 'woman', 'man'],
  payment: ['check', 'transfer'],
  icon: ['sparkle', 'calendar'],
} as const;

export type PictureSubject = keyof typeof PICTURE_KINDS;
export type PictureKind<Subject extends PictureSubject> = (typeof PICTURE_KINDS)[Subject][number];

/** What a record's picture shows, such as `'dish/sushi'`; handy as one field of demo data. */
export type Motif = { [Subject in PictureSubject]: `${Subject}/${PictureKind<Subject>}` }[PictureSubject];

export const MOTIFS = Object.entries(PICTURE_KINDS).flatMap(([subject, kinds]) =>
  kinds.map((kind) => `${subject}/${kind}` as Motif),
);

export interface PictureSize {
  width: number;
  height: number;
}

/** The seed picks palette and details; the same address always gives the same picture. */
export function motifUrl(motif: Motif, seed: string, size?: PictureSize): string {
  const query = size ? `?w=${size.width}&h=${size.height}` : '';
  return `/-/pictures/${motif}/${encodeURIComponent(seed)}${query}`;
}

export function pictureUrl<Subject extends PictureSubject>(
  subject: Subject,
  kind: PictureKind<Subject>,
  seed: string,
  size?: PictureSize,
): string {
  return motifUrl(`${subject}/${kind}` as Motif, seed, size);
}

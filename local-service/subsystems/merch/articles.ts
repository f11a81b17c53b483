import type { SwagArtistNote } from '@core/features/merch/types';
import type { Motif, PictureKind } from '../pictures/catalog.ts';

export const COLORS = {
  Ink: '#2E3440',
  Charcoal: '#54555C',
  Bone: '#EFE6D6',
  Cream: '#F4EAD6',
  Natural: '#E6D8BD',
  Oat: '#D8C3A0',
  Sage: '#93A98D',
  Moss: '#66764F',
  Forest: '#2F5D49',
  Sky: '#8DB5CE',
  Navy: '#2F4569',
  Blue: '#4468AE',
  Butter: '#EBCB74',
  Brass: '#CFA04A',
  Clay: '#CB8160',
  Rust: '#B4553A',
  Plum: '#75415C',
  Walnut: '#8A5F43',
};
type Color = keyof typeof COLORS;

const SIZES = ['S', 'M', 'L', 'XL'];
const PAPER = ['11 × 14 in', '18 × 24 in'];
export interface Article {
  slug: string;
  title: string;
  collection: 'vellora' | 'essentials' | 'merch' | 'art';
  kind: PictureKind<'goods'>;
  colors: Color[];
  /** A second option, with a price for each value where they differ. */
  sizes?: string[];
  cents: number | number[];
  about: string;
  specs: [label: string, value: string][];
  scene?: Motif;
  limit?: number;
  isCashOnly?: boolean;
  artistNote?: SwagArtistNote;
  /** Units at the start, by the variant's name. The others have 40. */
  stock?: Record<string, number>;
}

const COTTON: Article['specs'] = [
  ['Material', '100% organic cotton'],
  ['Care', 'Machine wash cold, tumble dry low'],
];

const artist = (body: string): SwagArtistNote => ({ artist: 'Mira Solberg', body });

export const ARTICLES: Article[] = [
  {
    slug: 'vellora-crewneck',
    title: 'Vellora Crewneck',
    collection: 'vellora',
    kind: 'sweatshirt',
    colors: ['Plum', 'Oat'],
    sizes: SIZES,
    cents: 68_00,
    limit: 2,
    about: 'This season’s member-day sweatshirt. Brushed inside, roomy outside, and made once.',
    specs: [
      ['Material', '80% cotton, 20% recycled polyester'],
      ['Fit', 'Relaxed. Take your usual size.'],
    ],
    stock: { 'Plum / S': 0, 'Plum / XL': 3 },
  },
  {
    slug: 'first-of-the-month-candle',
    title: 'First of the Month Candle',
    collection: 'vellora',
    kind: 'candle',
    colors: ['Butter'],
    cents: 32_00,
    about: 'Fresh paint, warm radiators and coffee. Light it when the rent is paid.',
    specs: [
      ['Burn time', 'About 50 hours'],
      ['Wax', 'Soy and coconut'],
    ],
    stock: { Butter: 12 },
  },
  {
    slug: 'moving-day-pins',
    title: 'Moving Day Pins',
    collection: 'vellora',
    kind: 'pins',
    colors: ['Rust'],
    cents: 14_00,
    about: 'Four enamel pins for everyone who helped carry the couch.',
    specs: [['Size', 'About 1 in each']],
  },
  {
    slug: 'wool-throw',
    title: 'Corner Chair Throw',
    collection: 'essentials',
    kind: 'blanket',
    colors: ['Clay', 'Moss', 'Sky'],
    cents: 96_00,
    about: 'A heavy wool throw that makes any chair the good chair.',
    specs: [
      ['Material', 'Merino wool'],
      ['Size', '50 × 70 in'],
    ],
    scene: 'home/living-room',
  },
  {
    slug: 'stoneware-mug',
    title: 'Stoneware Mug',
    collection: 'essentials',
    kind: 'mug',
    colors: ['Cream', 'Blue', 'Rust'],
    cents: 18_00,
    about: 'Twelve ounces, a handle for three fingers, and a glaze that’s a little different every time.',
    specs: [
      ['Holds', '12 fl oz'],
      ['Care', 'Dishwasher and microwave safe'],
    ],
    scene: 'home/kitchen',
  },
  {
    slug: 'stem-vase',
    title: 'Stem Vase',
    collection: 'essentials',
    kind: 'vase',
    colors: ['Bone', 'Sage'],
    cents: 38_00,
    about: 'Made for three stems from the corner store.',
    specs: [['Height', '8 in']],
  },
  {
    slug: 'bath-towels',
    title: 'Bath Towel Set',
    collection: 'essentials',
    kind: 'towels',
    colors: ['Sage', 'Clay'],
    cents: 54_00,
    about: 'Two thick towels and a hand towel, tied up like a housewarming gift.',
    specs: COTTON,
  },
  {
    slug: 'linen-apron',
    title: 'Linen Apron',
    collection: 'essentials',
    kind: 'apron',
    colors: ['Navy', 'Natural'],
    cents: 44_00,
    about: 'Washed linen with a pocket that’s exactly one phone deep.',
    specs: [['Material', '100% linen']],
    scene: 'home/kitchen',
  },
  {
    slug: 'door-mat',
    title: 'Home Again Doormat',
    collection: 'essentials',
    kind: 'mat',
    colors: ['Oat'],
    cents: 36_00,
    about: 'Says what you’re thinking when you get there.',
    specs: [
      ['Material', 'Coir with a rubber back'],
      ['Size', '18 × 30 in'],
    ],
  },
  {
    slug: 'walnut-tray',
    title: 'Sunday Tray',
    collection: 'essentials',
    kind: 'tray',
    colors: ['Walnut'],
    cents: 62_00,
    about: 'A round walnut tray for breakfast in bed, or just the keys.',
    specs: [['Diameter', '14 in']],
    isCashOnly: true,
  },
  {
    slug: 'cedar-candle',
    title: 'Cedar Closet Candle',
    collection: 'essentials',
    kind: 'candle',
    colors: ['Forest'],
    cents: 28_00,
    about: 'Smells like an old closet, in the best way.',
    specs: [['Burn time', 'About 45 hours']],
  },
  {
    slug: 'everyday-tee',
    title: 'Everyday Tee',
    collection: 'merch',
    kind: 'tee',
    colors: ['Bone', 'Ink', 'Sage'],
    sizes: SIZES,
    cents: 34_00,
    about: 'Heavy cotton, a straight cut and a very small house.',
    specs: COTTON,
    stock: { 'Ink / M': 0, 'Ink / L': 2, 'Sage / S': 0 },
  },
  {
    slug: 'brushed-hoodie',
    title: 'Brushed Hoodie',
    collection: 'merch',
    kind: 'hoodie',
    colors: ['Moss', 'Oat', 'Charcoal'],
    sizes: SIZES,
    cents: 74_00,
    about: 'For the hallway, the laundry room and the fire drill.',
    specs: COTTON,
  },
  {
    slug: 'corduroy-cap',
    title: 'Corduroy Cap',
    collection: 'merch',
    kind: 'cap',
    colors: ['Rust', 'Navy'],
    cents: 30_00,
    about: 'Wide-wale corduroy with a brass buckle.',
    specs: [['Fit', 'Adjustable']],
  },
  {
    slug: 'ribbed-beanie',
    title: 'Ribbed Beanie',
    collection: 'merch',
    kind: 'beanie',
    colors: ['Forest', 'Butter'],
    cents: 26_00,
    about: 'Warm enough for the walk from the train.',
    specs: [['Material', 'Merino blend']],
  },
  {
    slug: 'house-socks',
    title: 'House Socks',
    collection: 'merch',
    kind: 'socks',
    colors: ['Oat', 'Navy'],
    sizes: ['S–M', 'L–XL'],
    cents: 16_00,
    about: 'Thick, striped, and quiet for the neighbors downstairs.',
    specs: [['Material', 'Merino blend']],
  },
  {
    slug: 'canvas-tote',
    title: 'Home Again Tote',
    collection: 'merch',
    kind: 'tote',
    colors: ['Natural', 'Ink'],
    cents: 24_00,
    about: 'Carries a week of groceries up four flights.',
    specs: [
      ['Material', 'Heavy cotton canvas'],
      ['Size', '15 × 16 in'],
    ],
  },
  {
    slug: 'travel-tumbler',
    title: 'Platform Tumbler',
    collection: 'merch',
    kind: 'tumbler',
    colors: ['Navy', 'Clay'],
    cents: 29_00,
    about: 'Keeps coffee hot until the train comes.',
    specs: [['Holds', '16 fl oz']],
  },
  {
    slug: 'brass-key-ring',
    title: 'Brass Key Ring',
    collection: 'merch',
    kind: 'keyring',
    colors: ['Brass'],
    cents: 14_40,
    about: 'A small brass house that gets better with pockets.',
    specs: [['Material', 'Solid brass']],
  },
  {
    slug: 'landlord-notebook',
    title: 'Measure Twice Notebook',
    collection: 'merch',
    kind: 'notebook',
    colors: ['Ink', 'Rust'],
    cents: 15_00,
    about: 'Grid paper, for floor plans and everything else that has to fit.',
    specs: [['Pages', '160, 5 mm grid']],
  },
  {
    slug: 'city-umbrella',
    title: 'Stoop Umbrella',
    collection: 'merch',
    kind: 'umbrella',
    colors: ['Butter', 'Forest'],
    cents: 48_00,
    about: 'Wide enough for two people and a bag of takeout.',
    specs: [['Span', '42 in']],
  },
  {
    slug: 'stoop-print',
    title: 'Stoop, 6 PM',
    collection: 'art',
    kind: 'poster',
    colors: ['Walnut', 'Ink'],
    sizes: PAPER,
    cents: [85_00, 140_00],
    about: 'A brownstone in the last of the light. Printed in an edition of 300 and framed by hand.',
    specs: [
      ['Paper', 'Cotton rag, matte'],
      ['Frame', 'Solid wood with glass'],
    ],
    artistNote: artist(
      'I drew this one from across the street, over five evenings.\n\nSomeone was always sitting on the second step. By Friday they waved first. I left them out in the end, so that there’s room for you.',
    ),
    stock: { 'Ink / 18 × 24 in': 1 },
  },
  {
    slug: 'rooftops-print',
    title: 'Rooftops After Rain',
    collection: 'art',
    kind: 'poster',
    colors: ['Ink', 'Walnut'],
    sizes: PAPER,
    cents: [85_00, 140_00],
    about: 'Water towers, wet tar and one window that never sleeps.',
    specs: [
      ['Paper', 'Cotton rag, matte'],
      ['Frame', 'Solid wood with glass'],
    ],
    artistNote: artist(
      'Every roof in this picture is a real one. I only moved them closer together.\n\nThe lit window is mine.',
    ),
  },
  {
    slug: 'corner-store-print',
    title: 'Corner Store',
    collection: 'art',
    kind: 'poster',
    colors: ['Walnut'],
    sizes: PAPER,
    cents: [85_00, 140_00],
    about: 'The place that has everything except what you came for.',
    specs: [['Paper', 'Cotton rag, matte']],
    artistNote: artist('He asked whether the oranges would be in it. Of course the oranges are in it.'),
    isCashOnly: true,
  },
];

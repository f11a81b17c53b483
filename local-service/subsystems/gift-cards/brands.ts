/*
 * Holds the fixed catalog of gift card brands that the shop sells and the content page shows. Each
 * entry goes through one builder, which turns a name, amounts and terms into a full record with an
 * id made from the name. The keys of the category and barcode tables double as types, so a
 * misspelled key in an entry fails type checking. Nothing here changes at run time: sales are
 * counted in cards.ts, which compares them with the stock given here.
 */
import { pictureUrl } from '../pictures/catalog.ts';

/**
 * The order of the keys matters: content.ts lists categories and their page sections in this
 * order. It also appends "-regular" to each icon name, so the names here go without a suffix.
 */
export const CATEGORIES = {
  food: { name: 'Food & drink', icon: 'fork-knife' },
  groceries: { name: 'Groceries', icon: 'shopping-basket' },
  home: { name: 'Home', icon: 'lamp' },
  style: { name: 'Style', icon: 'coat-hanger' },
  beauty: { name: 'Beauty', icon: 'flower-lotus' },
  fun: { name: 'Entertainment', icon: 'popcorn' },
  travel: { name: 'Travel', icon: 'suitcase-rolling' },
  outdoors: { name: 'Sports & outdoors', icon: 'sneaker' },
} as const;
/**
 * Derived from the table, so adding a category there is enough to make it valid for a brand.
 */
export type CategoryId = keyof typeof CATEGORIES;

/** The names that card processors use, with those of the barcode writer. */
export const BARCODES = {
  Aztec: 'azteccode',
  'Code 39': 'code39',
  'Code 93': 'code93',
  'Code-128': 'code128',
  'Data Matrix': 'datamatrix',
  'EAN-13': 'ean13',
  'Interleaved 2 of 5': 'interleaved2of5',
  PDF417: 'pdf417',
  'QR Code': 'qrcode',
  'UPC-A': 'upca',
} as const;

/**
 * INSTRUCTIONS in content.ts is indexed by these values, so a new one needs an entry there too.
 */
type Use = 'IN_STORE' | 'ONLINE' | 'APP' | 'RESTAURANT';

/**
 * One sellable brand. The amounts, PIN, barcode and stock steer how cards.ts sells and issues a
 * card; the name, category, description and uses feed the page in content.ts.
 */
export interface Brand {
  /**
   * Issued cards keep this as brandId, and the seeded cards and page sections name brands by it.
   * Because it normally comes from the name, renaming a brand changes its id and breaks those
   * references.
   */
  id: string;
  name: string;
  category: CategoryId;
  description: string;
  /** Whole dollars. A brand sells either a range or a few fixed amounts. */
  min: number;
  /**
   * For a brand with fixed amounts, min and max are the first and last of the list. They then
   * serve display only, since checkAmount reads the list instead.
   */
  max: number;
  /**
   * Step in dollars, counted from min and not from zero. Without it the step is 1, so any whole
   * amount in the range is sold.
   */
  increment?: number;
  /**
   * When set, only these exact amounts are sold. Keep them in ascending order, because the builder
   * takes the first as min and the last as max.
   */
  fixed?: number[];
  /**
   * Each use adds its own instruction text to the brand's details.
   */
  uses: Use[];
  /** Cards for online use have none. */
  barcodeType?: keyof typeof BARCODES;
  /**
   * Gives each issued card a four-digit PIN and adds a note about it to the brand's details.
   */
  hasPin?: boolean;
  /** Cards left. Most brands never run out. */
  stock?: number;
}

/**
 * What is left for an entry to state: uses, which is required, and the optional increment,
 * barcodeType, hasPin and stock. The amounts are left out because they are passed separately, as
 * Amounts.
 */
type Terms = Omit<Brand, 'id' | 'name' | 'category' | 'description' | 'min' | 'max' | 'fixed'>;
/**
 * Either a range as a pair or a list of fixed amounts. The builder tells them apart by the
 * presence of the "fixed" key.
 */
type Amounts = [min: number, max: number] | { fixed: number[] };

/**
 * Builds a catalog entry. It derives id, min and max, so an entry can't state them in a way that
 * disagrees with its name or amounts.
 */
const brand = (category: CategoryId, name: string, amounts: Amounts, description: string, terms: Terms): Brand => {
  // Stays undefined for a range, which is what sends checkAmount down its min, max and increment
  // path.
  const fixed = 'fixed' in amounts ? amounts.fixed : undefined;
  // A list of 12, 36 and 72 gives min 12 and max 72; a pair of 10 and 200 is used as it is. The
  // cast is needed because testing the separate variable "fixed" doesn't narrow the type of
  // amounts. The defaults of 0 cover an empty list, whose first and last items are undefined.
  const [min = 0, max = 0] = fixed ? [fixed[0], fixed.at(-1)] : (amounts as [number, number]);
  // Each run of other characters becomes a single hyphen, so "Slice & Ember" turns into
  // "slice-ember". The last step drops a hyphen left by a name that ends in punctuation.
  const id = name
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/-$/, '');
  return { id, name, category, description, min, max, fixed, ...terms };
};

/**
 * Many entries share this one array, so changing it through one brand would change it for all of
 * them. Treat it as read-only.
 */
const store: Use[] = ['IN_STORE', 'ONLINE'];

/**
 * Within a category section, brands appear in the order they have here. A stock of 0 makes a brand
 * sold out from the start, and a stock of 1 allows a single sale. One travel entry spreads the
 * builder's result and then sets its own id; the id must come after the spread, or the derived one
 * would win.
 */
export const BRANDS: readonly Brand[] = [
  brand(
    'food',
    'Copper Kettle Coffee',
    [5, 100],
    'Small-batch coffee, warm pastries, and a window seat for as long as you like. Good at every Copper Kettle café, and in the app when you order ahead.',
    { uses: ['IN_STORE', 'APP'], barcodeType: 'QR Code' },
  ),
  brand(
    'food',
    'Slice & Ember',
    [10, 200],
    'Wood-fired pizza with a crust that takes two days to make. Use your card at the table, at the counter, or for delivery.',
    { increment: 5, uses: ['RESTAURANT', 'ONLINE'], barcodeType: 'Code-128' },
  ),
  brand(
    'food',
    'Lantern Noodle House',
    [15, 150],
    'Hand-pulled noodles and slow broths in a room full of paper lanterns. Cards cover food, drinks, tax, and tip.',
    { increment: 5, uses: ['RESTAURANT'], barcodeType: 'PDF417', hasPin: true },
  ),
  brand(
    'food',
    'Big Sky Burgers',
    { fixed: [10, 25, 50] },
    'Smashed burgers, crinkle fries, and shakes so thick they come with a spoon. Good at the counter and the drive-through.',
    { uses: ['RESTAURANT', 'APP'], barcodeType: 'QR Code' },
  ),
  brand(
    'groceries',
    'Harvest Row Market',
    [10, 500],
    'Produce from nearby farms, a proper cheese counter, and dinner ideas for busy nights. Good in every store and for pickup.',
    { increment: 5, uses: store, barcodeType: 'Code-128', hasPin: true },
  ),
  brand(
    'groceries',
    'Pantry & Vine',
    [25, 300],
    'Olive oils, spices, and natural wines chosen by people who cook every day. Cards never expire.',
    { increment: 5, uses: store, barcodeType: 'UPC-A' },
  ),
  brand(
    'groceries',
    'Crate Day Delivery',
    { fixed: [30, 60, 120] },
    'A weekly crate of seasonal groceries at your door. Skip a week whenever you like; your balance stays put.',
    { uses: ['ONLINE'] },
  ),
  brand(
    'home',
    'Hearthside Home',
    [25, 1000],
    'Sofas, lamps, and everything soft that makes a place yours. Use your card online or with a designer in the showroom.',
    { increment: 25, uses: store, barcodeType: 'Code-128', hasPin: true },
  ),
  brand(
    'home',
    'Maplewood Hardware',
    [10, 500],
    'Paint, tools, and patient advice for projects of any size. Renters welcome: ask about hooks that leave no mark.',
    { increment: 5, uses: store, barcodeType: 'EAN-13' },
  ),
  brand(
    'home',
    'Fern & Pot',
    [15, 200],
    'House plants that are hard to lose, with pots that fit them. Every order comes with care notes for your light.',
    { increment: 5, uses: store, barcodeType: 'QR Code' },
  ),
  brand(
    'home',
    'Loomhouse Linens',
    { fixed: [50, 100, 200] },
    'Washed linen sheets, heavy towels, and blankets woven to last. Free returns within 60 nights.',
    { uses: ['ONLINE'] },
  ),
  brand(
    'style',
    'Northpine Apparel',
    [25, 500],
    'Everyday layers cut from recycled wool and organic cotton. Good in stores and online, including sale items.',
    { increment: 5, uses: store, barcodeType: 'Code-128', hasPin: true },
  ),
  brand(
    'style',
    'Stitchfield Denim',
    [25, 300],
    'Jeans in forty fits, with free repairs for life. Bring your card to any store, or enter it at checkout.',
    { increment: 5, uses: store, barcodeType: 'Interleaved 2 of 5' },
  ),
  brand(
    'style',
    'Blue Heron Shoes',
    { fixed: [50, 100, 150] },
    'Sneakers and boots made in small runs. Each pair can be resoled when the time comes.',
    { uses: store, barcodeType: 'Code-128', stock: 0 },
  ),
  brand('style', 'Marlow Lane', [20, 250], 'Jewelry and bags from independent makers. Gift wrapping is on the house.', {
    increment: 5,
    uses: store,
    barcodeType: 'Aztec',
  }),
  brand(
    'beauty',
    'Dewberry Beauty',
    [10, 250],
    'Skin care and color from more than a hundred brands, with samples in every order. Good in stores and online.',
    { increment: 5, uses: store, barcodeType: 'Code-128', hasPin: true },
  ),
  brand(
    'beauty',
    'Salt & Willow Spa',
    { fixed: [75, 150, 225] },
    'Massages, facials, and a quiet hour in the salt room. Book by phone or online, and show your card when you arrive.',
    { uses: ['IN_STORE'], barcodeType: 'QR Code' },
  ),
  brand(
    'beauty',
    'Clipper & Comb',
    [20, 150],
    'Cuts, shaves, and good conversation, no appointment needed. Cards cover tips, too.',
    { increment: 5, uses: ['IN_STORE'], barcodeType: 'Code 39' },
  ),
  brand(
    'fun',
    'Marquee Cinemas',
    { fixed: [15, 30, 50, 100] },
    'First-run films, reclining seats, and popcorn with real butter. Use your card for tickets and snacks.',
    { uses: ['IN_STORE', 'APP'], barcodeType: 'PDF417' },
  ),
  brand(
    'fun',
    'Pixel Harbor Games',
    [10, 200],
    'Games for every console, new and classic. Your code adds the full amount to your Pixel Harbor wallet.',
    { increment: 5, uses: ['ONLINE'] },
  ),
  brand(
    'fun',
    'Story Corner Books',
    [10, 200],
    'Shelves that go up to the ceiling, and staff who have read most of it. Good for books, games, and the café.',
    { increment: 5, uses: store, barcodeType: 'EAN-13' },
  ),
  brand(
    'fun',
    'Turntable Radio',
    { fixed: [12, 36, 72] },
    'Ad-free music, live sessions, and stations run by people. Each card covers one, three, or six months.',
    { uses: ['APP', 'ONLINE'] },
  ),
  brand(
    'travel',
    'Cloudline Air',
    [50, 500],
    'Direct flights to forty cities, with a checked bag in every fare. Use up to three cards for one booking.',
    { increment: 50, uses: ['ONLINE'], hasPin: true },
  ),
  brand(
    'travel',
    'Roadhouse Inns',
    [50, 500],
    'Restored motels on scenic routes, with strong coffee and late checkout. Good for rooms and anything you charge to them.',
    { increment: 25, uses: store, barcodeType: 'Code-128' },
  ),
  brand(
    'travel',
    'Wayfarer Luggage',
    [25, 400],
    'Carry-ons with wheels that don’t quit, guaranteed for ten years. Good in stores and online.',
    { increment: 25, uses: store, barcodeType: 'UPC-A' },
  ),
  brand(
    'travel',
    'Harbor Line Ferries',
    { fixed: [20, 40] },
    'Island trips from the city pier, bikes and dogs included. Show your card at the gate.',
    { uses: ['IN_STORE'], barcodeType: 'Aztec', stock: 1 },
  ),
  {
    ...brand(
      'travel',
      'Lyft',
      [15, 200],
      'Rides across town or to the airport. Add the card in the Lyft app, and it pays for your next rides.',
      { increment: 5, uses: ['APP'] },
    ),
    // The Rideshare category links to it.
    id: 'eaafb8cc-c5a2-42c1-b3e8-95f3e8a73823',
  },
  brand(
    'outdoors',
    'Ridgeway Outfitters',
    [25, 500],
    'Tents, packs, and boots, with a rental counter for the weekend. Good in stores and online.',
    { increment: 5, uses: store, barcodeType: 'Code-128', hasPin: true },
  ),
  brand(
    'outdoors',
    'Sprint Lab Running',
    [20, 250],
    'Shoes fitted on a treadmill, and group runs every Saturday. Try a pair for 30 days.',
    { increment: 5, uses: store, barcodeType: 'Data Matrix' },
  ),
  brand(
    'outdoors',
    'Lakeside Bikes',
    [25, 500],
    'City bikes, trail bikes, and tune-ups while you wait. Cards work for repairs, too.',
    { increment: 25, uses: ['IN_STORE'], barcodeType: 'Code 93' },
  ),
  brand(
    'outdoors',
    'Wag & Whisker',
    [10, 150],
    'Food, toys, and leashes for the outdoors crew with four legs. Good in stores and for auto-ship.',
    { increment: 5, uses: store, barcodeType: 'QR Code' },
  ),
];

/**
 * Matches the id exactly and gives undefined for an unknown one, so callers must handle that:
 * redeem answers with a 404, and the seeding code throws.
 */
export const findBrand = (id: string) => BRANDS.find((known) => known.id === id);

/**
 * The picture is asked for by name, not by id, so an entry with its own id needs no special case,
 * while renaming a brand changes the request.
 */
export const faceplateUrl = ({ name }: Brand) => pictureUrl('card', 'gift', name, { width: 800, height: 504 });

/*
 * Holds static tables that describe the businesses of a town: what merchants of one kind have in
 * common, and the trades within each kind with the names of their businesses. The two tables meet
 * in `kind`: "Osteria Lina" stands in a trade of kind "restaurant", and `KINDS.restaurant` then
 * supplies its category "DINING", its possible hours and its amenities. Lists are written as
 * comma-separated text and split once, when the module loads, so the helpers have to be defined
 * above the tables that call them. The exported arrays are shared by all importers, so code that
 * needs a changed list should copy it first.
 */
import type { MerchantCategoryWord } from '@core/features/merchants/types';
import type { Motif } from '../pictures/catalog.ts';

/**
 * These words are the keys of `KINDS`, whose `Record` type demands an entry for each one, so a new
 * kind does not compile until its facts are filled in. Kinds are finer than categories:
 * restaurant, cafe and bar are all "DINING", and studio, gym and spa are all "FITNESS". A kind
 * therefore cannot be worked out from a category.
 */
export type MerchantKind =
  | 'restaurant'
  | 'cafe'
  | 'bar'
  | 'studio'
  | 'gym'
  | 'spa'
  | 'pharmacy'
  | 'grocery'
  | 'shop'
  | 'parking'
  | 'hotel'
  | 'home-service'
  | 'car-service';

/** Times of day in the merchant's zone, "HH:mm". A `closes` at or before `opens` is on the next day. */
export interface DailyHours {
  /**
   * The hour has two digits so that comparing the texts also compares the times: "09:00" sorts
   * before "11:30", whereas "9:00" would sort after it.
   */
  opens: string;
  /**
   * A bar open from "17:00" to "02:00" closes nine hours later, on the next day. "16:00" to
   * "00:00" ends at midnight, and equal times mean a full 24 hours, not zero. Code that subtracts
   * the two has to add a day whenever `closes` is not the later one.
   */
  closes: string;
}

/**
 * What applies to a kind as a whole, whatever the specialty. Anything that differs between, say, a
 * ramen bar and a steakhouse belongs in `Trade` instead.
 */
interface KindFacts {
  /**
   * This also decides how the specialty is presented: `toMerchantEntity` sends it as the cuisine
   * for "DINING" and as the subcategory otherwise. Because bars count as dining, "Wine bar" goes
   * out as a cuisine.
   */
  category: MerchantCategoryWord;
  /**
   * Each pair is a complete day and an alternative to the others, not one of several shifts. The
   * entries overlap, which shifts could not: a gym has "05:00" to "23:00" as well as round the
   * clock. The list needs at least one pair for a merchant of the kind to have hours at all.
   */
  hours: [opens: string, closes: string][];
  /**
   * Wording meant for display. No entry may contain a comma, since `list` would break it into two
   * amenities.
   */
  amenities: string[];
  /** Further pictures for the merchant's gallery. */
  gallery: Motif[];
  /** Offered by some merchants of this kind in addition to points. */
  perk: string;
}

/**
 * Splits comma-separated text and removes the white space around each comma, line breaks included.
 * That is why the longer name lists can run over two lines in a template string: "Tavola Nove,"
 * followed by an indented "Piccolo Faro" gives two tidy names. A comma cannot be part of an entry,
 * a trailing comma would add an empty entry at the end, and an empty text gives a list with one
 * empty entry rather than an empty list.
 */
const list = (text: string) => text.trim().split(/\s*,\s*/);
/**
 * Closing at the opening time counts as the next day, so this pair spans 24 hours. The type is
 * spelled out because the literal would otherwise be inferred as `string[]`, which does not fit a
 * pair. Several kinds hold this very array, so changing it in place would change the hours of them
 * all.
 */
const ALL_DAY: [string, string] = ['00:00', '00:00'];

/**
 * The declared type checks more than the keys: a misspelled category or picture name is a compile
 * error too. Hours, amenities and perks are free text that the compiler cannot check, so a time
 * such as "24:00" would slip through; midnight is written "00:00", as in the parking hours "06:00"
 * to "00:00", which last 18 hours.
 */
export const KINDS: Record<MerchantKind, KindFacts> = {
  restaurant: {
    category: 'DINING',
    hours: [
      ['11:30', '22:00'],
      ['12:00', '23:00'],
      ['17:00', '22:30'],
    ],
    amenities: list('Outdoor seating, Full bar, Vegetarian options, Good for groups, Takeout, Wheelchair accessible'),
    gallery: ['dining/bistro', 'dining/terrace', 'dish/dessert'],
    perk: 'Free dessert',
  },
  cafe: {
    category: 'DINING',
    hours: [
      ['07:00', '17:00'],
      ['08:00', '19:00'],
    ],
    amenities: list('Free Wi-Fi, Outdoor seating, Dog friendly, Takeout, Vegan options'),
    gallery: ['dining/cafe', 'dining/terrace'],
    perk: 'Free coffee',
  },
  bar: {
    category: 'DINING',
    hours: [
      ['16:00', '00:00'],
      ['17:00', '02:00'],
    ],
    amenities: list('Happy hour, Live music, Outdoor seating, Late-night menu, Zero-proof drinks'),
    gallery: ['dining/bar', 'dining/terrace'],
    perk: 'Welcome drink',
  },
  studio: {
    category: 'FITNESS',
    hours: [
      ['06:00', '21:00'],
      ['06:30', '20:30'],
    ],
    amenities: list('Showers, Lockers, Towel service, Equipment provided, Beginner friendly'),
    gallery: ['fitness/spa'],
    perk: 'Free guest pass',
  },
  gym: {
    category: 'FITNESS',
    hours: [['05:00', '23:00'], ALL_DAY],
    amenities: list('Sauna, Pool, Personal training, Showers, Towel service, Child care'),
    gallery: ['fitness/running', 'fitness/cycling', 'fitness/spa'],
    perk: 'Free day pass',
  },
  spa: {
    category: 'FITNESS',
    hours: [['09:00', '21:00']],
    amenities: list('Steam room, Cold plunge, Robes provided, Couples rooms'),
    gallery: ['hotel/pool'],
    perk: 'Free sauna session',
  },
  pharmacy: {
    category: 'PHARMACY',
    hours: [['08:00', '21:00'], ['09:00', '19:00'], ALL_DAY],
    amenities: list('HSA/FSA accepted, Vaccinations, Same-day delivery, Prescription transfers'),
    gallery: ['shop/street'],
    perk: 'Free delivery',
  },
  grocery: {
    category: 'SHOPPING',
    hours: [
      ['07:00', '22:00'],
      ['08:00', '21:00'],
    ],
    amenities: list('Delivery, Curbside pickup, Prepared foods, Local produce'),
    gallery: ['shop/street'],
    perk: 'Free delivery',
  },
  shop: {
    category: 'SHOPPING',
    hours: [
      ['10:00', '19:00'],
      ['11:00', '20:00'],
    ],
    amenities: list('In-store pickup, Easy returns, Locally made, Dog friendly'),
    gallery: ['shop/street'],
    perk: 'Free gift wrapping',
  },
  parking: {
    category: 'TRANSPORTATION',
    hours: [ALL_DAY, ['06:00', '00:00']],
    amenities: list('Covered, EV charging, Valet, Attendant on site'),
    gallery: ['car/sedan'],
    perk: 'First hour free',
  },
  hotel: {
    category: 'TRAVEL',
    hours: [ALL_DAY],
    amenities: list('Rooftop pool, Free Wi-Fi, Pet friendly, Fitness center, Room service'),
    gallery: ['hotel/room', 'hotel/lobby', 'hotel/pool'],
    perk: 'Late checkout',
  },
  'home-service': {
    category: 'HOME',
    hours: [['08:00', '18:00']],
    amenities: list('Online booking, Weekend appointments, Licensed and insured, Free estimates'),
    gallery: ['home/kitchen', 'home/bedroom'],
    perk: 'No booking fee',
  },
  'car-service': {
    category: 'RIDESHARE',
    hours: [ALL_DAY],
    amenities: list('Airport transfers, Child seats, Flight tracking, Electric cars'),
    gallery: ['car/suv', 'car/van'],
    perk: 'Free upgrade',
  },
};

/**
 * One line of business with all the merchants that practice it. Kind and specialty together are
 * not a unique key: "studio" with "Yoga" occurs twice in `TRADES`, with different blurbs and
 * names, and "Gym" is a specialty of both "studio" and "gym". Look a trade up by one of its names,
 * or go through all entries, instead of stopping at the first with a matching specialty.
 */
export interface Trade {
  /**
   * Leads to the shared facts in `KINDS`. Moving a trade to another kind therefore changes its
   * category, hours, amenities, gallery and perk in one go.
   */
  kind: MerchantKind;
  /** The cuisine, discipline or line of goods. */
  specialty: string;
  /**
   * Not unique to a trade: Indian and Thai both use "dish/curry". It can also repeat a picture of
   * the kind's gallery, as "dining/bistro" does for French restaurants.
   */
  motif: Motif;
  /** The lower of the two price levels (1 to 4) that its merchants have. */
  priceLevel: number;
  /**
   * Has to be true of each business in `names`, since the trade has just this one text. It is
   * written without a closing period.
   */
  blurb: string;
  /**
   * Each name stands for one business. Branches of a chain are told apart by a suffix, as in
   * "Equinox" and "Equinox Parkside", because a repeated name would leave two merchants that look
   * alike.
   */
  names: string[];
}

/**
 * Takes its values by position so that the table below stays compact, and turns the text of names
 * into a list. The compiler cannot tell `blurb` from `names`, as both are strings: swapped,
 * "Seasonal sushi, served piece by piece" would become two businesses called "Seasonal sushi" and
 * "served piece by piece". `priceLevel` is the lower of two levels on a scale that ends at 4, so 3
 * is the highest value that leaves room for the upper one.
 */
const trade = (
  kind: MerchantKind,
  specialty: string,
  motif: Motif,
  priceLevel: number,
  blurb: string,
  names: string,
): Trade => ({ kind, specialty, motif, priceLevel, blurb, names: list(names) });

// biome-ignore format: one trade on two or three lines reads as a table
export const TRADES: Trade[] = [
  trade('restaurant', 'Italian', 'dish/pasta', 2, 'Handmade pasta and a short, thoughtful wine list',
    `Osteria Lina, Trattoria Bellandi, Nonna Pia, Sfoglia Rossa, Casa Verani, Il Fienile, Due Sorelle, Tavola Nove,
     Piccolo Faro, Vico Stretto, Marcellina`),
  trade('restaurant', 'Japanese', 'dish/sushi', 3, 'Seasonal sushi, served piece by piece',
    'Sora Table, Sushi Kanade, Hinoki Counter, Umi no Ko, Tsubame, Izakaya Roku, Shiro Nami, Yuzu & Ash, Koharu'),
  trade('restaurant', 'Ramen', 'dish/ramen', 1, 'Slow-simmered broths and noodles made every morning',
    'Menya Hoshi, Tanuki Noodle Bar, Slow Broth, Ramen Kumo, Red Lantern Ramen, Noodle Moon, Miso Alley'),
  trade('restaurant', 'Mexican', 'dish/tacos', 1, 'Tacos on fresh masa, with salsas from mild to brave',
    `Taquería Paloma, El Nopalito Azul, Masa Madre, Tres Limones, La Comalera, Cantina Solana, Doña Chela, Maíz y Mar,
     Casa Xóchitl`),
  trade('restaurant', 'Pizza', 'dish/pizza', 1, 'Wood-fired pies, whole or by the slice',
    'Forno Otto, Sal & Dot’s, Ember Pie Co., Little Vesuvio, Corner Slice Club, Pizzeria Tonino, Crust & Basil, Bruna’s'),
  trade('restaurant', 'American', 'dish/burger', 1, 'Griddled burgers, crisp fries and thick shakes',
    'Hank’s Griddle, Patty & June, The Blue Booth, Double Stack, Marty’s Lunch Counter, Short Order, Brass Spatula, Dot’s Diner'),
  trade('restaurant', 'Steakhouse', 'dish/steak', 3, 'Dry-aged cuts grilled over oak',
    'Ashby & Stone, The Drover’s Room, Coal & Cleaver, Parrilla Ocampo, Halloran’s Chophouse, Iron Oak'),
  trade('restaurant', 'Seafood', 'dish/seafood', 2, 'Oysters and the day’s catch, simply cooked',
    'The Salt Line, Brine & Buoy, Little Skiff, Pearl Diver, Low Tide Oyster Bar, Marisol del Mar, Netmender, Gull & Anchor'),
  trade('restaurant', 'Vegetarian', 'dish/salad', 1, 'Bright bowls and salads from nearby farms',
    'Sprig & Stem, Good Roots, Radish Room, Field Day Kitchen, Tender Leaf, Sunchoke, The Green Ladle'),
  trade('restaurant', 'Indian', 'dish/curry', 2, 'Regional curries and breads hot from the tandoor',
    'Saffron Door, Tiffin Lane, Amma’s Table, Cardamom House, Malabar Porch, Chaat Corner, Neem & Clove'),
  trade('restaurant', 'Thai', 'dish/curry', 1, 'Fragrant curries and street-style noodles',
    'Baan Mali, Lime Leaf Kitchen, Soi Nine, Khao Hom, Little Chiang Rai, Galangal Garden'),
  trade('restaurant', 'Chinese', 'dish/dumplings', 1, 'Hand-folded dumplings and family-style plates',
    'Eighteen Folds, Auntie Mei’s, Jade Steamer, Lucky Pleat, Pepper & Plum, Golden Ladle, Bao Garden, Lantern Wok'),
  trade('restaurant', 'Korean', 'dish/barbecue', 2, 'Tabletop barbecue with a dozen side dishes',
    'Bori House, Sut Grill, Halmoni’s Kitchen, Onggi Table, Seoul Ember'),
  trade('restaurant', 'Mediterranean', 'dish/mezze', 2, 'Mezze, warm flatbread and charcoal skewers',
    'Sumac & Salt, Taverna Eleni, Olive & Fig, Beit Nura, Little Cyclades, Za’atar Yard, Meze Deniz, Cedar & Thyme'),
  trade('restaurant', 'French', 'dining/bistro', 3, 'Bistro classics by candlelight',
    'Chez Odile, Le Petit Merle, Bistro Maribel, La Girouette, Maison Aubin, Brasserie Colline, L’Ardoise Bleue'),
  trade('cafe', 'Brunch', 'dish/brunch', 1, 'Eggs, pancakes and bottomless coffee all day',
    'Sunny Side Social, Early Wren, Butter & Jam, The Late Riser, Skillet & Spoon, Marmalade Room, Sunday Best'),
  trade('cafe', 'Coffee', 'dish/coffee', 1, 'Small-batch roasts and a seat by the window',
    `Corner Cup, Second Pour, Kestrel Coffee, Slow Drip, Paper Filter, Café Almendra, Morning Ledger, Tamp & Tell,
     Half Past Bean, Stoop Coffee, Little Kettle, Daybreak Roasters`),
  trade('cafe', 'Bakery', 'dish/pastry', 1, 'Sourdough and pastries, out of the oven by seven',
    'Flour & Feather, Crumb Street, Rye Society, Madame Brioche, Proof Box, Golden Knot, Warm Loaf, Panadería Luz'),
  trade('cafe', 'Desserts', 'dish/dessert', 1, 'Cakes, tarts and scoops worth the walk',
    'Sugar Finch, Two Spoons, Gelato Nuvola, Cocoa Parlor, Sweet Juniper'),
  trade('bar', 'Cocktails', 'dish/cocktail', 2, 'Classic cocktails in a low-lit room',
    'The Velvet Hour, Night Heron, Bitter & Twist, Parlor No. 9, The Copper Jigger, Last Ferry, Moth & Lamp, Quiet Neighbor'),
  trade('bar', 'Wine bar', 'dish/wine', 2, 'Natural wines by the glass, with small plates',
    'Cork & Candle, Vin Voisin, Little Cellar, Enoteca Bruno, Stem & Skin, The Decanter Room'),
  trade('studio', 'Pilates', 'fitness/pilates', 2, 'Small reformer classes for every level',
    'Form Pilates, Long Line Pilates, Spring & Carriage, Centerline Studio, Hundred Pilates, Align Room'),
  trade('studio', 'Yoga', 'fitness/yoga', 2, 'Vinyasa, yin and candlelit evening flows',
    'Still Water Yoga, Open Sky Yoga, Heron Pose, Warm Room Yoga, Exhale Loft, Lotus & Pine, Common Ground Yoga'),
  trade('studio', 'Cycling', 'fitness/cycling', 2, 'Forty-five minutes on the beat',
    'Cadence Club, Uphill Cycle, Night Ride Studio, Big Ring, Spoke & Tempo'),
  trade('studio', 'Boxing', 'fitness/boxing', 2, 'Bag work and footwork with patient coaches',
    'Southpaw Social, Twelve Rounds, Canvas Boxing, Jab House'),
  trade('studio', 'Barre', 'fitness/barre', 2, 'Low-impact classes that leave your legs shaking',
    'Relevé Room, Barre Atelier, First Position, Tuck & Lift'),
  trade('studio', 'Running', 'fitness/running', 1, 'Coached intervals, indoors and along the river',
    'Negative Split, Riverside Run Lab, Pace House'),
  trade('gym', 'Gym', 'fitness/strength', 2, 'Free weights, classes and room to train',
    `Foundry Athletic Club, Ironwood Strength, Keystone Fitness, The Rack Room, Northlight Athletic, Chalk & Plate,
     Baseline Gym, Anvil Training`),
  trade('spa', 'Spa', 'fitness/spa', 3, 'Massages, facials and a long, quiet soak',
    'Cedar Bathhouse, Salt & Steam, Slow Sunday Spa, Willow Day Spa'),
  trade('pharmacy', 'Pharmacy', 'shop/pharmacy', 1, 'Prescriptions, vaccines and everyday essentials',
    `Alder Pharmacy, Goodwell Drugs, Mortar & Mint, Hartley Apothecary, Neighbor Rx, Bellamy Chemists, Evergreen Drug Co.,
     Patel Family Pharmacy, Brightside Pharmacy, Lindqvist Drugs, Wellspring Rx, Blue Door Pharmacy`),
  trade('grocery', 'Grocery', 'shop/grocery', 1, 'Fresh produce, pantry staples and dinner to go',
    `Lina’s Pantry, Harvest Basket, Greenleaf Grocer, Kim’s Corner Market, The Daily Crate, Mercado Flores, Fig & Barley,
     Orchard Co-op, Peck & Bushel, Good Measure Foods, Night Owl Deli, Russo Provisions`),
  trade('shop', 'Clothing', 'shop/boutique', 2, 'Well-made basics and a few standouts',
    'Hem & Thread, Marlow Supply, Second Story Vintage, Linen Standard, Selvedge & Sons, Odette Boutique'),
  trade('shop', 'Books', 'shop/street', 1, 'New and used books, with staff picks you can trust',
    'Dog-Ear Books, Margin Notes, The Reading Nook, Chapter & Wren'),
  trade('shop', 'Gifts', 'shop/boutique', 2, 'Flowers, cards and things made nearby',
    'Posy & Twine, Paper Lark, Small Wonders, Wick & Clay, Fern Room'),
  trade('parking', 'Parking', 'shop/parking', 1, 'Secure parking by the hour, day or month',
    `Keystone Garage, Easy Deck Parking, Lantern Garage, Park & Stroll, Midblock Parking, Old Depot Garage,
     Blue Ramp Parking, Gateway Garage, Townline Parking, Coach House Garage, Brickyard Parking, Anchor Valet`),
  trade('hotel', 'Hotel', 'hotel/front', 3, 'A small hotel with a lively lobby and quiet rooms',
    'The Larkin, Hotel Marisette, The Wren House, Ferryman Inn, The Calloway, Hotel Juniper, Foundry Lofts Hotel'),
  trade('home-service', 'Home services', 'home/living-room', 2, 'Help around the home, booked in a minute',
    'Tidy Home, Fold & Fluff Laundry, Handy Neighbor, Two Flights Movers, Bright Pane Cleaning, Spare Key Locksmith'),
  trade('car-service', 'Car service', 'car/sedan', 2, 'Professional drivers, across town or to the airport',
    'Bluebird Car Service, Curbside Black Car, Evening Star Rides'),
  // The fitness partners' own studios.
  trade('studio', 'Running', 'fitness/running', 3, 'Treadmill intervals and floor work, with a coach on the mic', 'Barry’s, Stride'),
  trade('studio', 'Cycling', 'fitness/cycling', 3, 'High-energy rides with the lights down low', 'SoulCycle, CycleBar'),
  trade('studio', 'Yoga', 'fitness/yoga', 2, 'Heated flows and sculpt classes', 'CorePower Yoga, Y7 Studio, YogaSix'),
  trade('studio', 'Boxing', 'fitness/boxing', 3, 'Ten rounds of boxing and strength', 'Rumble Boxing'),
  trade('studio', 'Barre', 'fitness/barre', 2, 'Small moves and dance cardio, set to music', 'Pure Barre, AKT'),
  trade('studio', 'Pilates', 'fitness/pilates', 3, 'Slow, intense resistance training', '[solidcore]'),
  trade('studio', 'Gym', 'fitness/strength', 2, 'Coached strength and conditioning in a group', 'BFT, Row House'),
  trade('gym', 'Gym', 'fitness/strength', 3, 'A full-service club with classes all day',
    'Equinox, Equinox Parkside, Equinox Riverside, Equinox Printworks, Equinox Lakeside, Equinox Union Hall'),
  trade('pharmacy', 'Pharmacy', 'shop/pharmacy', 1, 'Prescriptions, photo prints and everyday essentials',
    'Walgreens, Walgreens Bridge Plaza, Walgreens Riverside, Walgreens Market Hall, Walgreens Lakeside'),
];

import { toCents } from '@core/services/format/money';
import { pointsForCents } from '../loyalty/rates.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { slugOf } from '../town/names.ts';

export interface Subcategory {
  id: string;
  displayName: string;
  /** Title of the program's category, upper-case, with underscores. */
  zelkCategory: string;
}

export interface CatalogProduct {
  id: string;
  name: string;
  size: string;
  priceCents: number;
  points: number;
  subcategory: Subcategory;
  description: string;
  isAlcohol: boolean;
  /** Unprepared food isn't taxed. */
  isTaxed: boolean;
  tags: string[];
  /** What shoppers also search it by. */
  otherNames: string;
  imageUrl: string;
}

/** The picture shows what the name says, or what `picture` says in its place. */
type Row = [name: string, size: string, dollars: number, picture?: string];

// biome-ignore format: a table
const SHELVES: [title: string, subcategory: string, rows: Row[]][] = [
  ['Produce', 'Fruit', [
    ['Bananas', 'Bunch of 5', 1.79], ['Red Apples', '4 ct', 3.99], ['Strawberries', '16 oz', 4.99], ['Blueberries', '11 oz', 4.49],
    ['Green Grapes', '1 lb', 3.79], ['Mangoes', '2 ct', 3.49], ['Lemons', '4 ct', 2.49], ['Pineapple', '1 ct', 4.29],
    ['Peaches', '4 ct', 4.59], ['Watermelon', 'Half', 5.49], ['Kiwis', '6 ct', 3.29, 'kiwi fruit'], ['Cherries', '12 oz', 5.99], ['Pears', '4 ct', 4.29]]],
  ['Produce', 'Vegetables', [
    ['Avocados', '3 ct', 4.49], ['Cherry Tomatoes', '10 oz', 3.49], ['Baby Spinach', '5 oz', 3.29], ['Carrots', '1 lb', 1.69],
    ['Broccoli', '12 oz', 2.79], ['Cucumber', '1 ct', 0.99], ['Bell Pepper', '1 ct', 1.29], ['Garlic', '3 ct', 1.49],
    ['Yellow Onions', '3 ct', 2.19], ['Potatoes', '2 lb', 3.19], ['Mushrooms', '8 oz', 2.99], ['Eggplant', '1 ct', 1.99], ['Sweet Corn', '4 ct', 3.49], ['Sweet Potatoes', '2 lb', 3.49], ['Romaine Lettuce', '2 ct', 3.99], ['Ginger', '4 oz', 1.49, 'ginger root'], ['Jalapeños', '4 oz', 1.29, 'hot pepper']]],
  ['Dairy and Eggs', 'Milk and eggs', [
    ['Whole Milk', 'Half gallon', 3.29], ['Oat Milk', '32 oz', 4.79], ['Almond Milk', '32 oz', 4.29], ['Large Eggs', '12 ct', 4.99],
    ['Salted Butter', '8 oz', 4.59], ['Half and Half', '16 oz', 2.89, 'milk'], ['Brown Eggs', '6 ct', 3.49]]],
  ['Dairy and Eggs', 'Cheese and yogurt', [
    ['Sharp Cheddar', '8 oz', 4.99], ['Parmesan', '6 oz', 6.49], ['Fresh Mozzarella Cheese', '8 oz', 5.29], ['Greek Yogurt', '16 oz', 3.99],
    ['Strawberry Yogurt', '5.3 oz', 1.49], ['Cream Cheese', '8 oz', 3.49], ['Goat Cheese', '4 oz', 4.99], ['Vanilla Yogurt', '32 oz', 5.29]]],
  ['Bakery', 'Bread', [
    ['Sourdough Loaf', '24 oz', 6.49], ['Baguette', '1 ct', 2.99], ['Plain Bagels', '5 ct', 4.29], ['Flatbread', '6 ct', 3.99],
    ['Corn Tortillas', '12 ct', 2.79, 'flatbread'], ['Brioche Buns', '6 ct', 5.49, 'bread'], ['Seeded Rye Bread', '20 oz', 5.99]]],
  ['Bakery', 'Pastries', [
    ['Butter Croissants', '4 ct', 5.99], ['Glazed Doughnuts', '6 ct', 5.49], ['Birthday Cake', '6 in', 14.99], ['Blueberry Pie', '8 in', 9.99],
    ['Vanilla Cupcakes', '4 ct', 6.49], ['Belgian Waffles', '6 ct', 4.79]]],
  ['Meat and Fish', 'Meat', [
    ['Chicken Breast', '1 lb', 7.99, 'poultry leg'], ['Ground Beef', '1 lb', 8.49], ['Ribeye Steak', '12 oz', 16.99], ['Smoked Bacon', '12 oz', 7.49],
    ['Turkey', '8 oz', 5.99], ['Beef Hot Dogs', '8 ct', 5.79], ['Meatballs', '12 oz', 6.99, 'meat on bone'], ['Pork Chops', '1 lb', 8.99, 'pork']]],
  ['Meat and Fish', 'Fish', [
    ['Atlantic Salmon', '8 oz', 10.99], ['Cooked Shrimp', '12 oz', 11.49], ['Lobster', '2 ct', 24.99], ['Yellowfin Tuna', '5 oz', 3.29], ['Oysters', '6 ct', 13.99, 'oyster']]],
  ['Pantry', 'Pasta and rice', [
    ['Spaghetti', '16 oz', 2.29], ['Fresh Tagliatelle', '9 oz', 4.99], ['Jasmine Rice', '2 lb', 4.49], ['Ramen Noodles', '5 ct', 4.99, 'steaming bowl'],
    ['Rolled Oats', '18 oz', 3.99], ['Honey Granola', '12 oz', 5.49], ['Corn Cereal', '13 oz', 4.99], ['Rice Noodles', '14 oz', 3.29, 'steaming bowl']]],
  ['Pantry', 'Cans and jars', [
    ['Tomato Soup', '15 oz', 2.49], ['Black Beans', '15 oz', 1.49], ['Marinara Sauce', '24 oz', 4.79], ['Mild Salsa', '16 oz', 3.99],
    ['Peanut Butter', '16 oz', 4.29], ['Strawberry Jam', '12 oz', 4.49], ['Kalamata Olives', '10 oz', 4.99, 'olive'], ['Chicken Soup', '15 oz', 3.29], ['Sweet Corn Cans', '15 oz', 1.79, 'canned food']]],
  ['Pantry', 'Oils and baking', [
    ['Extra Virgin Olive Oil', '16 oz', 11.99], ['Balsamic Vinegar', '8 oz', 5.99], ['Sea Salt', '8 oz', 2.99], ['Maple Syrup', '8 oz', 7.99],
    ['Wildflower Honey', '12 oz', 7.49], ['Pancake Mix', '32 oz', 4.49]]],
  ['Snacks', 'Salty', [
    ['Sea Salt Potato Chips', '8 oz', 4.29], ['Tortilla Chips', '11 oz', 3.99], ['Butter Popcorn', '6 oz', 3.49], ['Soft Pretzel', '4 ct', 4.99],
    ['Roasted Almonds', '6 oz', 5.99], ['Salted Peanuts', '12 oz', 3.79], ['Trail Mix', '9 oz', 5.49], ['Rice Crackers', '4 oz', 2.99, 'rice cracker'], ['Cashew Nuts', '6 oz', 6.49], ['Pita Chips', '7 oz', 3.99]]],
  ['Snacks', 'Fresh and ready', [
    ['Turkey Sandwich', '1 ct', 7.49], ['Garden Salad', '10 oz', 6.99], ['Salmon Sushi', '8 ct', 11.99], ['Chickpea Hummus', '10 oz', 3.99],
    ['Beef Burrito', '1 ct', 6.49], ['Guacamole', '8 oz', 5.49, 'avocado'], ['Falafel Wrap', '1 ct', 7.99, 'stuffed flatbread'], ['Bento Box', '1 ct', 12.49]]],
  ['Sweets', 'Chocolate and candy', [
    ['Dark Chocolate', '3.5 oz', 3.99], ['Milk Chocolate', '3.5 oz', 3.49], ['Sour Candy', '5 oz', 2.99], ['Cherry Lollipop', '10 ct', 2.79],
    ['Salted Caramels', '6 oz', 5.49, 'candy'], ['Egg Custard', '2 ct', 3.99, 'custard']]],
  ['Sweets', 'Cookies', [
    ['Chocolate Chip Cookies', '13 oz', 4.49], ['Oatmeal Cookies', '12 oz', 4.29], ['Fortune Cookies', '12 ct', 3.49], ['Fudge Brownies', '8 ct', 4.99, 'chocolate bar'], ['Red Bean Mooncake', '2 ct', 5.99, 'moon cake']]],
  ['Frozen', 'Ice cream', [
    ['Vanilla Ice Cream', 'Pint', 5.99], ['Mint Chip Ice Cream', 'Pint', 5.99], ['Strawberry Cones', '4 ct', 5.49, 'soft ice cream'], ['Mango Pops', '6 ct', 4.99, 'shaved ice']]],
  ['Frozen', 'Frozen meals', [
    ['Margherita Pizza', '14 oz', 7.49], ['Pepperoni Pizza', '15 oz', 7.99], ['Pork Dumplings', '16 oz', 6.99], ['French Fries', '24 oz', 4.29],
    ['Chicken Curry', '10 oz', 5.99, 'curry rice'], ['Cheese Pierogi', '16 oz', 5.49, 'dumpling']]],
  ['Drinks', 'Water and soda', [
    ['Spring Water', '1 L', 1.99], ['Sparkling Water', '8 ct', 5.49], ['Cola Soda', '6 ct', 5.99], ['Ginger Soda', '4 ct', 5.49],
    ['Lemon Soda', '4 ct', 5.29], ['Coconut Water', '16 oz', 3.29, 'coconut'], ['Iced Lemonade', '52 oz', 3.99, 'cup with straw']]],
  ['Drinks', 'Juice and smoothies', [
    ['Orange Juice', '52 oz', 4.99], ['Apple Juice', '64 oz', 3.99], ['Green Smoothie', '15 oz', 4.99], ['Berry Smoothie', '15 oz', 4.99],
    ['Bubble Tea', '16 oz', 5.49]]],
  ['Coffee and Tea', 'Coffee', [
    ['House Blend Coffee', '12 oz', 10.99], ['Dark Roast Espresso', '12 oz', 12.49], ['Oat Latte', '11 oz', 3.99], ['Cold Brew Coffee', '32 oz', 5.99], ['Decaf Coffee', '12 oz', 10.99]]],
  ['Coffee and Tea', 'Tea', [
    ['Matcha', '1 oz', 13.99], ['Chamomile Tea', '20 ct', 4.49], ['Earl Grey Tea', '20 ct', 4.49], ['Yerba Mate', '16 oz', 7.99], ['Peppermint Tea', '20 ct', 4.29]]],
  ['Beer and Wine', 'Beer', [
    ['Pale Lager Beer', '6 ct', 11.99], ['Hazy IPA Beer', '4 ct', 14.99], ['Wheat Beer', '6 ct', 12.49]]],
  ['Beer and Wine', 'Wine', [
    ['Pinot Noir Wine', '750 ml', 16.99], ['Sauvignon Blanc Wine', '750 ml', 14.99], ['Dry Prosecco', '750 ml', 15.99, 'bottle with popping cork'], ['Provence Rosé', '750 ml', 17.49, 'wine']]],
  ['Household', 'Cleaning', [
    ['Dish Soap', '16 oz', 3.99], ['Kitchen Sponge', '3 ct', 3.49], ['Laundry Basket', '1 ct', 12.99], ['Hand Soap', '12 oz', 4.99, 'lotion bottle'],
    ['Corn Broom', '1 ct', 11.99], ['Mop Bucket', '1 ct', 6.99]]],
  ['Household', 'Paper and basics', [
    ['Paper Towels', '2 ct', 5.49, 'roll of paper'], ['Toilet Paper', '6 ct', 7.99, 'roll of paper'], ['Facial Tissue', '120 ct', 2.49], ['Batteries', 'AA, 8 ct', 8.99], ['LED Bulbs', '2 ct', 6.49, 'light bulb'],
    ['Beeswax Candle', '8 oz', 9.99]]],
  ['Personal Care', 'Bath and body', [
    ['Mint Toothpaste', '4 oz', 4.49], ['Soft Toothbrush', '2 ct', 4.99], ['Daily Shampoo', '12 oz', 7.99], ['Hand Sanitizer', '8 oz', 3.99],
    ['Mineral Sunscreen', '3 oz', 11.99], ['Razor', '3 ct', 8.99]]],
  ['Pets', 'Dogs and cats', [
    ['Chicken Dog Food', '4 lb', 12.99, 'dog'], ['Salmon Cat Food', '12 ct', 11.49, 'cat'], ['Dog Treats', '8 oz', 5.99, 'bone'], ['Cat Litter', '14 lb', 12.49, 'paw prints'],
    ['Rope Toy', '1 ct', 6.99, 'knot']]],
  ['Baby', 'Baby', [
    ['Baby Formula', '12 oz', 18.99, 'baby bottle'], ['Apple Purée', '4 oz', 1.79, 'apple'], ['Teddy Bear', '1 ct', 14.99], ['Baby Lotion', '13 oz', 6.99]]],
  ['Personal Care', 'Health', [
    ['Bandages', '30 ct', 4.29], ['Thermometer', '1 ct', 9.99], ['Throat Lozenges', '20 ct', 3.99, 'candy'], ['Vitamin C', '60 ct', 9.49, 'pill']]],
];

const UNTAXED = ['Produce', 'Dairy and Eggs', 'Bakery', 'Meat and Fish', 'Pantry', 'Frozen', 'Coffee and Tea', 'Baby'];

const POPULAR = [
  'Avocados',
  'Strawberries',
  'Sourdough Loaf',
  'Large Eggs',
  'Whole Milk',
  'Sea Salt Potato Chips',
  'Chocolate Chip Cookies',
  'Margherita Pizza',
  'Sparkling Water',
  'Bananas',
];
const TONIGHT = [
  'Atlantic Salmon',
  'Fresh Tagliatelle',
  'Marinara Sauce',
  'Baguette',
  'Garden Salad',
  'Pork Dumplings',
  'Salmon Sushi',
  'Parmesan',
];

const OTHER_NAMES: Record<string, string> = {
  Bandages: 'band-aids',
  'Half and Half': 'creamer',
  'LED Bulbs': 'light bulbs',
  'Orange Juice': 'OJ',
  'Pinot Noir Wine': 'red',
  'Sauvignon Blanc Wine': 'white',
  'Sparkling Water': 'seltzer',
  'Spring Water': 'bottled',
  'Throat Lozenges': 'cough drops',
};

export const toKey = (title: string) => title.toUpperCase().replaceAll(' ', '_');

/** How the shelf's things are kept, as a shopper would ask. */
const KEEPING: Record<string, string> = {
  Produce: 'Picked ripe and checked by hand.',
  'Dairy and Eggs': 'Kept cold from the store to your door.',
  Bakery: 'Baked this morning. Best today, good toasted tomorrow.',
  'Meat and Fish': 'Packed on ice. Cook or freeze it within two days.',
  Pantry: 'A staple to keep on the shelf.',
  Snacks: 'For the couch, the desk and everywhere in between.',
  Sweets: 'Something sweet for after dinner, or before.',
  Frozen: 'Travels in a freezer bag. Put it away when it arrives.',
  Drinks: 'Delivered chilled.',
  'Coffee and Tea': 'For slow mornings and long afternoons.',
  'Beer and Wine': 'Delivered chilled. For adults 21 and over.',
  Pets: 'For the one who waits at the door.',
  Baby: 'Gentle basics for small people.',
  Household: 'What you notice once it runs out.',
  'Personal Care': 'The bathroom shelf, restocked.',
};

const SUBCATEGORY_LIST: Subcategory[] = SHELVES.map(([title, displayName]) => ({
  id: slugOf(displayName),
  displayName,
  zelkCategory: toKey(title),
}));

export const SUBCATEGORIES: readonly Subcategory[] = SUBCATEGORY_LIST;

export const PRODUCTS: readonly CatalogProduct[] = SHELVES.flatMap(([title, , rows], shelf) =>
  rows.map(([name, size, dollars, picture = name]) => {
    const priceCents = toCents(dollars);
    return {
      id: slugOf(name),
      name,
      size,
      priceCents,
      points: pointsForCents(priceCents, 'STOREFRONT'),
      subcategory: SUBCATEGORY_LIST[shelf] as Subcategory,
      description: `<p>${name}, ${size.toLowerCase()}. ${KEEPING[title]}</p>`,
      isAlcohol: title === 'Beer and Wine',
      isTaxed: !UNTAXED.includes(title),
      tags: [...(POPULAR.includes(name) ? ['popular'] : []), ...(TONIGHT.includes(name) ? ['tonight'] : [])],
      otherNames: OTHER_NAMES[name] ?? '',
      imageUrl: pictureUrl('product', 'grocery', picture),
    };
  }),
);

export const productNamed = (name: string): CatalogProduct => {
  const found = PRODUCTS.find((product) => product.name === name);
  if (!found) throw new Error(`No product is called ${name}`);
  return found;
};

export const CATEGORY_TITLES = [...new Set(SHELVES.map(([title]) => title))];

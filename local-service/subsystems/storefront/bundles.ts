import { pictureUrl } from '../pictures/catalog.ts';
import { type CatalogProduct, productNamed } from './products.ts';

export interface Bundle {
  id: string;
  title: string;
  description: string;
  imageUrl: string;
  items: [CatalogProduct, quantity: number][];
}

const WIDE = { width: 800, height: 500 };

const bundle = (
  id: string,
  title: string,
  description: string,
  imageUrl: string,
  items: Record<string, number>,
): Bundle => ({
  id,
  title,
  description,
  imageUrl,
  items: Object.entries(items).map(([name, quantity]) => [productNamed(name), quantity]),
});

export const BUNDLES: readonly Bundle[] = [
  bundle(
    'taco-night',
    'Taco night',
    'Everything for four hungry people, minus the mess.',
    pictureUrl('dish', 'tacos', 'taco night', WIDE),
    { 'Corn Tortillas': 2, 'Ground Beef': 1, Avocados: 1, 'Mild Salsa': 1, 'Sharp Cheddar': 1, Lemons: 1 },
  ),
  bundle(
    'pasta-for-two',
    'Pasta for two',
    'Fresh tagliatelle, good cheese and bread for the sauce.',
    pictureUrl('dish', 'pasta', 'pasta for two', WIDE),
    { 'Fresh Tagliatelle': 1, 'Marinara Sauce': 1, Parmesan: 1, Baguette: 1 },
  ),
  bundle(
    'slow-sunday',
    'Slow Sunday',
    'Pancakes, berries and coffee. No alarm.',
    pictureUrl('dish', 'brunch', 'slow sunday', WIDE),
    { 'Pancake Mix': 1, 'Large Eggs': 1, Blueberries: 2, 'Maple Syrup': 1, 'House Blend Coffee': 1 },
  ),
  bundle(
    'big-salad',
    'The big salad',
    'Crisp, green and ready in ten minutes.',
    pictureUrl('dish', 'salad', 'big salad', WIDE),
    { 'Baby Spinach': 1, 'Cherry Tomatoes': 1, Cucumber: 2, Avocados: 1, 'Kalamata Olives': 1 },
  ),
];

/*
 * Builds the orders that a world starts with: three for one member and one for a guest. Each
 * spreads the shared defaults and overrides what differs. `findOrder` stores them by id when the
 * order list is still empty, and the checkout functions then change these very objects.
 */
import type { World } from '../../kit/world.ts';
import { ADA_ID, members } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import type { Order, OrderLine } from './orders.ts';

/**
 * Version 1 with `shownVersion` 0 means that an order can't be paid before it has been shown. The
 * spread copies only the reference to `linePoints`, so these orders share one array at first:
 * replace it, as `applyPoints` does, and never push to it.
 */
const usual = {
  category: 'DINING' as const,
  useCase: 'DINING',
  pointsUseCase: 'MOBILE_DINING_CHECKOUT',
  allowsOneRewardOnly: false,
  takesCredit: false,
  shippingFeeCents: 0,
  taxRate: 0,
  status: 'OPEN' as const,
  version: 1,
  shownVersion: 0,
  linePoints: [],
  zelkCashCents: 0,
};

/**
 * Applies to the sum of the lines, without shipping, and the tax is rounded to whole cents: 5400 ×
 * 0.08875 = 479.25 gives 479.
 */
const NEW_YORK_TAX = 0.08875;

/**
 * Amounts are in cents, so `26_00` is 26 dollars. Lines take points unless the last argument is
 * false, as for the wine and the coffee.
 */
const line = (skuId: string, name: string, details: string, amountCents: number, takesPoints = true): OrderLine => ({
  skuId,
  name,
  details,
  quantity: 1,
  amountCents,
  takesPoints,
});

const osteriaLina = {
  id: 'osteria-lina',
  name: getMerchant('osteria-lina').name,
  details: 'Tonight, 7:30 PM · 2 people',
  motif: getMerchant('osteria-lina').motif,
};

/** What lies in the baskets when the world begins. Features that sell open others. */
export function demoOrders(world: World): Order[] {
  // Without a home, the pantry order gets a null address, and `confirm` refuses it until one is
  // chosen.
  const home = members(world).find(({ id }) => id === ADA_ID)?.home;
  return [
    {
      ...usual,
      id: 'osteria-lina-dinner',
      memberId: ADA_ID,
      merchant: osteriaLina,
      pointsMode: 'FULL',
      takesCredit: true,
      taxRate: NEW_YORK_TAX,
      lines: [
        { ...line('tagliatelle', 'Tagliatelle al ragù', 'Beef, pork, parmesan', 26_00), motif: 'dish/pasta' },
        { ...line('branzino', 'Branzino', 'Fennel, lemon, olives', 34_00), motif: 'dish/seafood' },
        { ...line('vermentino', 'Vermentino', 'Two glasses', 24_00, false), motif: 'dish/wine' },
      ],
    },
    {
      ...usual,
      id: 'osteria-lina-dessert',
      memberId: ADA_ID,
      merchant: { ...osteriaLina, details: 'At your table · 2 people' },
      pointsMode: 'PARTIAL',
      lines: [
        { ...line('tiramisu', 'Tiramisù', 'With two spoons', 5_50), motif: 'dish/dessert' },
        { ...line('espresso', 'Espresso', 'Two cups', 4_50, false), motif: 'dish/coffee' },
      ],
    },
    {
      ...usual,
      id: 'osteria-lina-pantry',
      memberId: ADA_ID,
      merchant: {
        id: 'linas-pantry',
        name: getMerchant('linas-pantry').name,
        details: `By ${osteriaLina.name}`,
        motif: getMerchant('linas-pantry').motif,
      },
      category: 'GROCERY',
      useCase: 'GROCERY',
      pointsUseCase: 'STOREFRONT',
      pointsMode: 'FULL',
      allowsOneRewardOnly: true,
      shippingFeeCents: 5_95,
      taxRate: NEW_YORK_TAX,
      lines: [
        line('olive-oil', 'Olive oil', '500 ml, from Liguria', 22_00),
        line('dried-tagliatelle', 'Dried tagliatelle', '500 g', 7_00),
        line('ragu', 'Ragù', 'Serves four', 14_00),
        line('honey', 'Chestnut honey', '250 g', 11_00),
      ],
      deliveryAddress: home
        ? { lineOne: home.street, lineTwo: home.unit, city: home.city, state: home.state, zip: home.zipCode }
        : null,
    },
    {
      ...usual,
      id: 'osteria-lina-guest',
      memberId: '',
      clientSecret: 'guest-of-osteria-lina',
      merchant: osteriaLina,
      pointsMode: 'FULL',
      lines: [line('tasting-menu', 'Tasting menu', 'Five courses', 78_00)],
    },
  ];
}

/*
 * Holds the feature flags of each world as a mutable list and answers questions about them. The
 * service's own rules ask by name and get a boolean or a variant's parsed payload, while the flag
 * client gets a filtered list shaped for it. Both read the same objects, so a switched flag takes
 * effect at the next question. Only the client's list takes onlyFor into account; the lookups by
 * name have no context to compare it with.
 */
import { piece, type World } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';

export interface Flag {
  /** Words joined by "." and "-". */
  name: string;
  /**
   * The main switch. While it is false, neither the variant nor onlyFor can turn anything on.
   */
  enabled: boolean;
  /**
   * The variant has a switch of its own beside the flag's. A payload's value is text in both
   * types, so JSON has to be stored in serialized form.
   */
  variant?: { name: string; enabled: boolean; payload?: { type: 'json' | 'string'; value: string } };
  /** The app reports who got which variant. */
  impressionData?: boolean;
  /** On only where this property of the asking context has one of these values. */
  onlyFor?: { property: string; values: string[] };
}

/** How the flags stand when the service starts. A subsystem adds those that its screens need. */
export const flags = piece('flags', (): Flag[] => [
  { name: 'app.enable-zelk-sheet', enabled: true },
  { name: 'app.enable-flex-checkout-inn', enabled: true },
  { name: 'app.enable-livble-checkout-inn', enabled: true },
  { name: 'app.enable-afterpay-checkout-inn', enabled: true },
  { name: 'app.mortgage-autopay-sheets', enabled: true },
  { name: 'app.local-merchants.feature.rebill-pharmacy', enabled: true },
  { name: 'local-merchants.pharmacy.knot-receipt-link', enabled: true },
  { name: 'guest.time-windows', enabled: true },
  { name: 'app.travel-blade', enabled: true },
  { name: 'app.travel-animation-enabled', enabled: true },
  { name: 'app.ai-search', enabled: true },
  { name: 'app.zorav-calls-enabled', enabled: true },
  { name: 'app.rewards-network-enabled', enabled: true },
  { name: 'app.balance-transfer', enabled: true },
  { name: 'app.dining-restaurant-rewards', enabled: true },
  { name: 'app.qzt-google-review', enabled: true },
  { name: 'app.lyft-concierge', enabled: true },
  { name: 'app.local-merchants.campaign.zelk-car-service-discount', enabled: true },
  { name: 'app.local-merchants.feature.rakuten-hero-earn-ratio', enabled: true },
  { name: 'app.local-merchants.feature.rakuten-new-user-offer', enabled: true },
  { name: 'card.transactions-v2', enabled: true },
  { name: 'travel.itinerary-builder', enabled: true },
  { name: 'local.merchants.feature.mindbody', enabled: true },
  { name: 'privacy.neighborhood-benefits', enabled: true },
  { name: 'local-merchants.campaign.home-delivery-credit', enabled: true },
  {
    name: 'local-merchants.campaign.storefront-promo',
    enabled: true,
    variant: {
      name: 'ice-cream',
      enabled: true,
      payload: {
        type: 'json',
        value: JSON.stringify({
          title: 'Ice cream emergency?',
          text: 'Pints and pops at your door before they melt.',
          category: 'FROZEN',
          imageUrl: pictureUrl('product', 'grocery', 'ice cream'),
        }),
      },
    },
  },
  { name: 'web.resident-application-my-home', enabled: true },
  {
    name: 'local-merchants.feature.zelk-car-service-for-mobile-checkout',
    enabled: true,
    onlyFor: { property: 'merchantId', values: ['osteria-lina', 'chez-odile'] },
  },
  {
    name: 'local-merchants.feature.zelk-car-service-pin-selection-sheet',
    enabled: true,
    variant: {
      name: 'surfaces',
      enabled: true,
      payload: { type: 'json', value: '{"rideShareTab": true, "diningCheckout": true}' },
    },
  },
]);

/** For rules that the service applies as well. */
export const isFlagOn = (world: World, name: string): boolean =>
  flags(world).some((flag) => flag.name === name && flag.enabled);

/** The parsed payload of a flag's variant, while both are on. */
export function payloadOf<Payload>(world: World, name: string): Payload | undefined {
  // Names are expected to be unique, since the first match wins here.
  const flag = flags(world).find((each) => each.name === name);
  // An unknown flag or one without a variant falls back to an empty object, which leaves both
  // values undefined and the result undefined.
  const { enabled, payload } = flag?.variant ?? {};
  // A payload of type string also gives undefined, as only JSON is parsed. The caller chooses the
  // Payload type and must know what the flag holds.
  return flag?.enabled && enabled && payload?.type === 'json' ? JSON.parse(payload.value) : undefined;
}

/**
 * Decides for one asking context, for example a query with properties[merchantId]=osteria-lina,
 * which turns on a flag limited to that merchant.
 */
function isOn({ enabled, onlyFor }: Flag, context: URLSearchParams) {
  if (!enabled || !onlyFor) return enabled;
  // The nested form of the property wins, and the plain parameter is read only when the nested one
  // is absent.
  const value = context.get(`properties[${onlyFor.property}]`) ?? context.get(onlyFor.property);
  // A context that doesn't mention the property gets null, so a limited flag stays off for it.
  return value !== null && onlyFor.values.includes(value);
}

/** What the flag client is told: only the flags that are on for its context. */
export const togglesFor = (all: Flag[], context: URLSearchParams) =>
  all
    .filter((flag) => isOn(flag, context))
    .map(({ name, variant, impressionData = false }) => ({
      name,
      enabled: true,
      variant: variant ?? { name: 'disabled', enabled: false },
      impressionData,
      impression_data: impressionData,
    }));

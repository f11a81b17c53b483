/*
 * Turns a ride offer from the service into what the ride forms need: whether it still counts, its
 * discount in words, and which fields are locked, hidden, optional or prefilled.
 * `RideShareOfferData` keeps the raw offer and derives everything on reading, much of it from the
 * current time, so two reads may differ. `isExpired` gates `offer`, and `getConfig` gathers the
 * form settings from the other methods. Pickup limits come from the rules of the provider, and
 * places from `toPlace`.
 */
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { toInstant } from '@core/services/time/date-time';
import {
  isRideShareFixedDiscountOffer,
  isRideShareFullyCompedOffer,
  isRideShareNoDiscountOffer,
  isRideSharePercentageDiscountOffer,
  OfferType,
  type RideOffer,
  RideShareOfferFormActions,
} from './offers';
import {
  enforceBlacklaneMaximumDepartureTime,
  enforceBlacklaneMinimumDepartureTime,
  enforceLyftMaximumPickupTime,
  enforceLyftMinimumPickupTime,
  getBlacklaneClampedDefaultPickupTime,
  getLyftClampedDefaultPickupTime,
  isTooSoonToPlan,
} from './pickup-times';
import { InvitationStatusEnum, type RidePlace, type RideShareOffer } from './types';

type RideField = 'origin' | 'destination' | 'pickupTime';

interface Copy {
  title: string;
  subtitle?: string;
}

/** What a ride form shows, fixes and starts with. */
export interface CarServiceConfig {
  lockedFields?: Partial<Record<RideField, true>>;
  hiddenFields?: Partial<Record<RideField, true>>;
  optionalFields?: { passenger?: { email?: true }; pickupTime?: true };
  defaultFormConfig?: { pickupTime?: { min?: string; max?: string } };
  defaultFormValues?: { origin?: RidePlace; destination?: RidePlace };
  defaultHeroSectionConfig?: Copy;
  /** For a ride that a merchant pays in full. */
  defaultOfferConfig?: {
    merchant: { name: string };
    fullyComped: { offeredByCopy: Copy; paymentOptionsCopy: Copy; rideCostCopy: Copy };
  };
  formActions?: RideShareOfferFormActions;
  /** Whether and how far the pickup may be moved on a map. */
  pickupPinSelection?: { enabled?: boolean; boundingRadiusMeters?: number };
}

const TEXTS = {
  description: 'A treat from {{merchantName}}',
  plainDescription: 'Enjoy your ride!',
  discount: '{{discount}} off your ride',
  free: 'Your ride is free',
  undecided: 'Enter a destination to see your offer',
  rideTo: 'Your ride to {{merchantName}}',
  rideFrom: 'Your ride from {{merchantName}}',
};

/** Puts the value in as it is: "$" would be special in a replacement text. */
const fill = (template: string, name: string, value: string) => template.replace(`{{${name}}}`, () => value);

/**
 * Absent, null and empty times all become undefined, so that callers can supply their own fallback
 * with `??`.
 */
const toMs = (time?: string | null) => (time ? toInstant(time) : undefined);

type OfferLocation = NonNullable<RideShareOffer['restrictions']>['pickupLocation'];

/**
 * A place needs both coordinates; comparing with undefined lets 0, the equator or the prime
 * meridian, through. The title falls back from merchant to street to formatted address: "Lina" at
 * "1 Main St" gets "Lina" as its main text and "1 Main St" below.
 */
function toPlace(location: OfferLocation): RidePlace | undefined {
  const { merchantName, street = '', formatted = street, latitude, longitude } = location?.address ?? {};
  if (latitude === undefined || longitude === undefined) return undefined;
  return {
    mainText: merchantName || street || formatted,
    secondaryText: formatted,
    address: formatted,
    lat: latitude,
    lng: longitude,
  };
}

/**
 * Each pair is ordered minimum, then maximum; the getters below pick them by index.
 */
const PICKUP_RULES = {
  lyft: [enforceLyftMinimumPickupTime, enforceLyftMaximumPickupTime],
  blacklane: [enforceBlacklaneMinimumDepartureTime, enforceBlacklaneMaximumDepartureTime],
} as const;
const isKnown = (provider: string): provider is keyof typeof PICKUP_RULES => provider in PICKUP_RULES;

/** A ride offer of the service, with what the ride forms of a check or the Rideshare tab need of it. */
export class RideShareOfferData {
  constructor(readonly data: RideShareOffer) {}

  get status() {
    return this.data.status;
  }

  /** Also once no pickup in its window can be planned any more. */
  get isExpired(): boolean {
    const { status, expiresAt } = this.data;
    const hasEnded = status === InvitationStatusEnum.EXPIRED || status === InvitationStatusEnum.REVOKED;
    // An offer without `expiresAt` has no end of its own here. One that ends exactly now has
    // expired.
    if (hasEnded || (toMs(expiresAt) ?? Number.POSITIVE_INFINITY) <= getCurrentTimestamp()) return true;
    const end = this.windowEnd;
    // A ride right away can use the window up to its end, but a planned one needs lead time: 30
    // minutes less 4 of grace. With 20 minutes left, an offer for planned rides has expired, while
    // one that covers rides now has not.
    return end !== undefined && (this.coversRidesNow ? end <= getCurrentTimestamp() : isTooSoonToPlan(end));
  }

  /** Whether a car that is called right away gets the offer. */
  get coversRidesNow(): boolean {
    const { provider, restrictions = {} } = this.data;
    // A missing start reads as 0, long past, so the window counts as open.
    const hasBegun = (toMs(restrictions.pickupWindowStart) ?? 0) <= getCurrentTimestamp();
    return provider === 'lyft' && restrictions.zelkCarCategory !== 'scheduled' && hasBegun;
  }

  /** When an offer begins that is for cars right away alone; nothing once it has begun. */
  get beginsAtMs(): number | undefined {
    const { zelkCarCategory, pickupWindowStart } = this.data.restrictions ?? {};
    const startMs = toMs(pickupWindowStart) ?? 0;
    // Offers that also allow planned rides give undefined even before their window opens, because
    // a ride in that window can already be booked.
    return zelkCarCategory === 'on_demand' && startMs > getCurrentTimestamp() ? startMs : undefined;
  }

  /**
   * Null means that there is nothing to show. The order of the checks matters: discounts worth
   * nothing go first, and a full discount goes before percentages, because it is a percentage too.
   * So 100 percent without a cap is FREE, but with a cap of 2000 cents it is PERCENT_OFF.
   */
  get offer(): RideOffer | null {
    const { discount, requiresDiscountSelection } = this.data;
    if (this.isExpired || this.status === InvitationStatusEnum.REDEEMED) return null;
    // Without a discount, the offer is still shown if the service needs a destination to settle
    // it.
    if (!discount && !requiresDiscountSelection) return null;

    const { offerId = 'unknown', merchantName } = discount ?? {};
    const description = merchantName ? fill(TEXTS.description, 'merchantName', merchantName) : TEXTS.plainDescription;
    const common = { offerId, description };
    const titled = (amount: string) => fill(TEXTS.discount, 'discount', amount);
    if (!discount) return { ...common, offerType: OfferType.NO_DISCOUNT, title: TEXTS.undecided };
    if (isRideShareNoDiscountOffer(discount)) return null;
    if (isRideShareFullyCompedOffer(discount)) return { ...common, offerType: OfferType.FREE, title: TEXTS.free };
    if (isRideShareFixedDiscountOffer(discount)) {
      // 550 cents become 5.5 dollars and the title "$5.50 off your ride".
      const dollars = convertCentsToDollar(discount.discountCents ?? 0);
      return {
        ...common,
        offerType: OfferType.FIXED_AMOUNT,
        discountAmountCents: discount.discountCents,
        title: titled(toCurrencyString(dollars, { onlyPreserveExistingDecimals: true })),
      };
    }
    // A discount type that isn't known here shows no offer instead of a wrong one.
    if (!isRideSharePercentageDiscountOffer(discount)) return null;
    return {
      ...common,
      offerType: OfferType.PERCENT_OFF,
      discountPercentage: discount.discountPercentage,
      maxDiscountAmountCents: discount.maxDiscountCents ?? null,
      title: titled(`${discount.discountPercentage}%`),
    };
  }

  /**
   * A snapshot: the pickup limits and the optional pickup time depend on the clock, so a config
   * that is kept for long goes stale.
   */
  getConfig(): CarServiceConfig {
    return {
      lockedFields: this.getLockedFields(),
      hiddenFields: this.getHiddenFields(),
      optionalFields: this.getOptionalFields(),
      defaultFormConfig: this.getDefaultFormConfig(),
      defaultFormValues: this.getDefaultFormValues(),
      defaultHeroSectionConfig: this.getDefaultHeroSectionConfig(),
      defaultOfferConfig: this.getDefaultOfferConfig(),
      formActions: new RideShareOfferFormActions(),
    };
  }

  /**
   * Null leaves the ride for now, or means that the window has closed. Blacklane rides are always
   * planned; a Lyft ride is planned only if the offer has a default time, a window start or the
   * scheduled category. The time is moved into the window: a default of 06:00 with a window from
   * 18:00 to 20:00 gives 18:00.
   */
  getDefaultPickupTime(): number | null {
    const { provider, bookingDefaults, restrictions = {} } = this.data;
    const defaultTime = toMs(bookingDefaults?.defaultPickupTime ?? restrictions.defaultPickupTime);
    const range = { min: toMs(restrictions.pickupWindowStart), max: this.windowEnd };
    if (provider === 'blacklane') return getBlacklaneClampedDefaultPickupTime({ defaultTime, range });
    const isScheduled = Boolean(defaultTime || range.min) || restrictions.zelkCarCategory === 'scheduled';
    return provider === 'lyft' && isScheduled ? getLyftClampedDefaultPickupTime({ defaultTime, range }) : null;
  }

  /**
   * The later of the window's start and half an hour from now. An unknown provider has no rules,
   * hence no limit.
   */
  getMinPickupTime(): string | undefined {
    const { provider, restrictions } = this.data;
    if (!isKnown(provider)) return undefined;
    return new Date(PICKUP_RULES[provider][0](toMs(restrictions?.pickupWindowStart))).toISOString();
  }

  /**
   * The rule caps the time at about thirty days ahead, so the date is finite even for an offer
   * without an end.
   */
  getMaxPickupTime(): string | undefined {
    const { provider } = this.data;
    return isKnown(provider) ? new Date(PICKUP_RULES[provider][1](this.windowEnd)).toISOString() : undefined;
  }

  getDefaultOfferConfig(): CarServiceConfig['defaultOfferConfig'] {
    const { discount } = this.data;
    if (!discount) return undefined;
    // `||` also replaces an empty merchant name, which `??` would keep.
    const name = discount.merchantName || 'Zelk Rewards';
    return {
      merchant: { name },
      fullyComped: {
        offeredByCopy: { title: `Offered by ${name}` },
        paymentOptionsCopy: {
          title: `Your ride is covered by ${name}`,
          subtitle: 'Enjoy the ride with Zelk Car Service',
        },
        rideCostCopy: { title: name, subtitle: 'Complimentary ride by' },
      },
    };
  }

  getDefaultHeroSectionConfig(): Copy | undefined {
    const { reservation, restrictions } = this.data;
    // An offer that comes with a reservation gets no headline from here.
    if (reservation) return undefined;
    const [origin, destination] = [this.getDefaultOrigin(), this.getDefaultDestination()];
    // Where both ends or neither are the offer's, there is no one merchant to name.
    if (Boolean(origin) === Boolean(destination)) return undefined;
    const { merchantName } = (origin ? restrictions?.pickupLocation : restrictions?.dropoffLocation)?.address ?? {};
    return merchantName
      ? { title: fill(origin ? TEXTS.rideFrom : TEXTS.rideTo, 'merchantName', merchantName) }
      : undefined;
  }

  /** The places that the offer is for. */
  getLockedFields(): CarServiceConfig['lockedFields'] {
    // A missing place spreads as undefined and adds no key, so that field stays open to the
    // member.
    return {
      ...(this.getDefaultOrigin() && { origin: true }),
      ...(this.getDefaultDestination() && { destination: true }),
    };
  }

  getHiddenFields(): CarServiceConfig['hiddenFields'] {
    return this.data.restrictions?.zelkCarCategory === 'on_demand' ? { pickupTime: true } : {};
  }

  getOptionalFields(): CarServiceConfig['optionalFields'] {
    // The pickup time may be left empty only while a car called right away gets the offer;
    // otherwise the member has to plan.
    return { passenger: { email: true }, ...(this.coversRidesNow && { pickupTime: true }) };
  }

  getDefaultFormConfig(): CarServiceConfig['defaultFormConfig'] {
    return { pickupTime: { min: this.getMinPickupTime(), max: this.getMaxPickupTime() } };
  }

  getDefaultFormValues(): CarServiceConfig['defaultFormValues'] {
    return { origin: this.getDefaultOrigin(), destination: this.getDefaultDestination() };
  }

  /**
   * The source for locks, default values and headline alike, so a location without coordinates
   * counts as absent in all three.
   */
  getDefaultOrigin = () => toPlace(this.data.restrictions?.pickupLocation);
  getDefaultDestination = () => toPlace(this.data.restrictions?.dropoffLocation);

  /**
   * Without a window end, the offer's own expiry closes the window.
   */
  private get windowEnd() {
    return toMs(this.data.restrictions?.pickupWindowEnd ?? this.data.expiresAt);
  }
}

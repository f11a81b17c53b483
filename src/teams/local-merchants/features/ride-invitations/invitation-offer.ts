import { type CarServiceConfig, RideShareOfferData } from '@core/features/rides/offer-data';
import type { RideOffer } from '@core/features/rides/offers';
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';

/** The offer of an invitation. Its title also names the most that the merchant pays. */
export class RideInvitationOffer extends RideShareOfferData {
  override get offer(): RideOffer | null {
    const offer = super.offer;
    if (!offer?.maxDiscountAmountCents) return offer;
    const dollars = convertCentsToDollar(offer.maxDiscountAmountCents);
    const cap = toCurrencyString(dollars, { onlyPreserveExistingDecimals: true });
    return { ...offer, title: `${offer.title} up to ${cap}` };
  }

  override getConfig(): CarServiceConfig {
    return { ...super.getConfig(), pickupPinSelection: { enabled: true, boundingRadiusMeters: 100 } };
  }
}

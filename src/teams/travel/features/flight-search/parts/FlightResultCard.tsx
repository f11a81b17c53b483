import { Secondary } from '@kit/screen/text';
import { formatAmount, getCostNumber } from '@travel/amounts';
import { type AwardPricing, getAwardBonus, getTransferTerms } from '@travel/flights/award-pricing';
import type { CabinClass } from '@travel/flights/enums';
import type { GroupedFlightOffer } from '@travel/flights/grouped-offers';
import { StyleSheet, View } from 'react-native';
import { useAirlineCreditsContext } from '../airline-credits';
import { useRoundedAwardPricing } from '../award-pricing';
import { getAwardPriceForCabinClass, getCabinEntry, getCheapestEntry, getLegSlice } from '../rules';
import { DirectBookingBadge } from './DirectBookingBadge';
import { FlightCard } from './FlightCard';
import { FlightPrice } from './FlightPrice';
import { AirlineCreditBadge, MixedCabinIndicator } from './indicators';

export interface ResultSettings {
  isOutbound: boolean;
  cabinClass: CabinClass;
  isSignedIn: boolean;
  isAwardMode: boolean;
  awardPricing?: AwardPricing;
  airlineToCurrencyMap: Map<string, string>;
}

interface Props extends ResultSettings {
  offer: GroupedFlightOffer;
  onPress: (offer: GroupedFlightOffer) => void;
}

/** A search result with its price in the list's cabin. */
export function FlightResultCard({ offer, onPress, ...settings }: Props) {
  const { isOutbound, cabinClass, isSignedIn, isAwardMode, awardPricing, airlineToCurrencyMap } = settings;
  const { creditsByIdMap } = useAirlineCreditsContext();
  const slice = getLegSlice(offer, isOutbound);
  const airlineCode = slice?.segments[0]?.marketingCarrier?.iataCode ?? '';
  const award = isAwardMode ? getAwardPriceForCabinClass({ offer, cabinClass, isOutbound }) : undefined;
  const bonus = getAwardBonus(awardPricing, airlineCode);
  const rounded = useRoundedAwardPricing(award?.pointsCost, bonus, getTransferTerms(awardPricing, airlineCode));
  if (!slice) return null;

  const entry = getCabinEntry({ offer, cabinClass, isOutbound }) ?? getCheapestEntry(offer, isOutbound);
  const cashPriceText = entry && formatAmount(entry.priceData.totalAmount, entry.priceData.totalCurrency);
  const creditIds = offer.availableAirlineCreditIds?.filter((id) => creditsByIdMap.has(id)) ?? [];
  const credit = creditsByIdMap.get(creditIds[0] ?? '');
  const hasFooter =
    Boolean(entry?.hasMixedCabinClasses || entry?.cabinClassMarketingName || offer.isNDC) || creditIds.length > 0;
  const airline = isOutbound ? offer.outboundAirline : offer.returnAirline;

  return (
    <FlightCard
      slice={slice}
      logoUrl={airline?.icon}
      onPress={() => onPress(offer)}
      price={
        <FlightPrice
          isSignedIn={isSignedIn}
          isAwardMode={isAwardMode}
          cashPriceText={cashPriceText}
          pointsCost={entry?.priceData.totalPointsRequired}
          isRoundTrip={offer.isRoundTrip}
          cabinClass={cabinClass}
          roundedAwardPricing={rounded}
          currencyName={airlineToCurrencyMap.get(airlineCode)}
          cashAmount={award?.cashAmount}
          cashCurrency={award?.cashCurrency}
          isVellora={awardPricing?.isVellora}
        />
      }
      footer={
        isAwardMode
          ? award && <Secondary.Xs>Award seat</Secondary.Xs>
          : hasFooter && (
              <>
                <View style={styles.fare}>
                  {entry?.hasMixedCabinClasses ? (
                    <MixedCabinIndicator mixedCabinSegments={entry.mixedCabinSegments} />
                  ) : (
                    <Secondary.Xs numberOfLines={1}>{entry?.cabinClassMarketingName}</Secondary.Xs>
                  )}
                </View>
                {creditIds.length > 0 && (
                  <AirlineCreditBadge
                    availableAirlineCreditIds={creditIds}
                    discountAmount={credit && getCostNumber(credit.amount)}
                  />
                )}
                {offer.isNDC && <DirectBookingBadge iconOnly />}
              </>
            )
      }
    />
  );
}

const styles = StyleSheet.create({ fare: { flex: 1 } });

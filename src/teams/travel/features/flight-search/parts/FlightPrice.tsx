import type { PointAmount } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { SECONDARY_COLOR, Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { formatAmount, getCostNumber, type TravelAmount } from '@travel/amounts';
import type { RoundedAwardPricing } from '@travel/flights/award-pricing';
import { getCabinClassDisplayName } from '@travel/flights/cabins';
import { getFlightChangePriceDiffUI } from '@travel/flights/change/offers';
import type { CabinClass } from '@travel/flights/enums';
import type { CabinPriceEntry } from '@travel/flights/grouped-offers';
import { awardPricingStrings } from '@travel/texts/flights';
import { travelStrings } from '@travel/texts/travel';
import { StyleSheet, View } from 'react-native';

interface AwardPriceProps extends Pick<RoundedAwardPricing, 'showDiscount' | 'roundedBasePrice' | 'priceToDisplay'> {
  /** As in "via Flying Blue". */
  currencyName?: string;
  cashAmount?: TravelAmount;
  cashCurrency?: string;
}

export const AwardPrice = ({
  showDiscount,
  roundedBasePrice,
  priceToDisplay,
  currencyName,
  cashAmount,
  cashCurrency,
}: AwardPriceProps) => (
  <View style={styles.column}>
    {showDiscount && <UsualPrice>{formatNumber(roundedBasePrice)}</UsualPrice>}
    <Strong.Xxs tabular color="action/foreground/content/context">
      {formatNumber(priceToDisplay)} pts
    </Strong.Xxs>
    {cashAmount !== undefined && <Secondary.Xs tabular>+ {formatAmount(cashAmount, cashCurrency)}</Secondary.Xs>}
    {currencyName ? <Secondary.Xs style={styles.right}>{currencyName}</Secondary.Xs> : null}
  </View>
);

export interface FlightPriceProps {
  /** Given in the results of a flight change, where only the difference counts. */
  changeEntry?: CabinPriceEntry;
  isSignedIn: boolean;
  isAwardMode?: boolean;
  cashPriceText?: string;
  pointsCost?: PointAmount;
  isRoundTrip: boolean;
  cabinClass?: CabinClass;
  roundedAwardPricing?: RoundedAwardPricing | null;
  currencyName?: string;
  cashAmount?: TravelAmount;
  cashCurrency?: string;
  isVellora?: boolean;
}

/** The price on a flight card. */
export function FlightPrice(props: FlightPriceProps) {
  const { changeEntry, isSignedIn, isAwardMode, cashPriceText, pointsCost, roundedAwardPricing } = props;
  if (changeEntry) {
    const { totalAmount, totalCurrency } = changeEntry.priceData;
    const { formattedPrice, colorToken } = getFlightChangePriceDiffUI(getCostNumber(totalAmount), totalCurrency);
    return (
      <Strong.Xs tabular color={colorToken} numberOfLines={1} adjustsFontSizeToFit>
        {formattedPrice}
      </Strong.Xs>
    );
  }
  if (!isSignedIn) {
    return (
      <View style={styles.column}>
        <Secondary.Sm style={styles.right}>Sign in to</Secondary.Sm>
        <Secondary.Sm style={styles.right}>view price</Secondary.Sm>
      </View>
    );
  }
  if (!isAwardMode) {
    return (
      <View style={styles.column}>
        {cashPriceText && <Strong.Xs tabular>{cashPriceText}</Strong.Xs>}
        {pointsCost ? (
          <Secondary.Xs tabular style={styles.right}>
            or {formatNumber(pointsCost)} pts
          </Secondary.Xs>
        ) : null}
        <Secondary.Xs>{props.isRoundTrip ? travelStrings.ROUND_TRIP : travelStrings.ONE_WAY}</Secondary.Xs>
      </View>
    );
  }
  if (!roundedAwardPricing) {
    const cabinName = props.cabinClass ? getCabinClassDisplayName(props.cabinClass) : null;
    return (
      <Body.Xs color={SECONDARY_COLOR} adjustsFontSizeToFit style={styles.centered}>
        {awardPricingStrings.NO_AWARD_FLIGHTS(cabinName)}
      </Body.Xs>
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: props.isVellora ? 'vellora' : 'travel' }}>
      <AwardPrice
        {...roundedAwardPricing}
        currencyName={props.currencyName}
        cashAmount={props.cashAmount}
        cashCurrency={props.cashCurrency}
      />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'flex-end', gap: 2 },
  right: { textAlign: 'right' },
  centered: { textAlign: 'center' },
});

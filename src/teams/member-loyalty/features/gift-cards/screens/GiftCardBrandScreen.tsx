/*
 * Sells a gift card of one brand: it looks the brand up in the service's list, lets the member
 * choose an amount and hands an order to the purchase hook. The amount starts as a suggestion, is
 * then kept in the store, and from there feeds the price, the order and the footer. The steps
 * depend on each other: no price is asked for until the amount is settled and the member's credit
 * is known. Amount and credit choice outlive the screen, so a member who comes back finds them as
 * they were.
 */
import { useRecordSheet } from '@app/shared/loyalty/use-record-sheet';
import { PurchaseNotice } from '@app/shared/notices/PurchaseNotice';
import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { selectUserId } from '@core/features/user/selectors';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrency } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { GiftCardTrackingEvents } from '../events';
import { AboutGiftCard, GiftCardInstructions } from '../parts/AboutGiftCard';
import { AmountStepper } from '../parts/AmountStepper';
import { GiftCardImage, shadowStyles } from '../parts/frames';
import { CreditToggle, GiftCardCheckoutFooter } from '../parts/GiftCardCheckoutFooter';
import { useGetGiftCardBrandsQuery, useGetGiftCardCreditQuery } from '../requests';
import { type DollarAmounts, getDollarAmounts, isAmountSold } from '../rules';
import { PURCHASE_NOTICE } from '../texts';
import type { GiftCardBrandRecord } from '../types';
import { useGiftCardVelloraCheckoutWarning, useRedemptionSuggestions } from '../use-gift-card-content';
import {
  GIFT_CARD_CHOICES,
  useGiftCardPurchase,
  useGiftCardSourceScreen,
  useRedeemGiftCard,
} from '../use-redeem-gift-card';

/** The amounts offered as chips, and the one that is chosen at first. */
function useSuggestions(amounts: DollarAmounts) {
  const { minDollarAmount: minAmount, maxDollarAmount: maxAmount, fixedLoadAmounts } = amounts;
  // Called even for a brand with fixed amounts, because hooks have to run in the same order on
  // every render.
  const { redeemSuggestions, defaultOption, isLoading } = useRedemptionSuggestions({ minAmount, maxAmount });
  // Fixed amounts replace the suggestions altogether. There is no content to wait for then, so the
  // lowest amount can be taken at once.
  if (fixedLoadAmounts.length > 0) return { suggestions: fixedLoadAmounts, first: minAmount, isLoading: false };
  // The suggestions aren't made for this brand alone, so those it doesn't sell are left out. The
  // same goes for the default: with a range of $5 to $100, a default of $25 is used, while one of
  // $150 gives way to $5.
  const suggestions = redeemSuggestions.map(({ value }) => value).filter((value) => isAmountSold(amounts, value));
  const first = defaultOption && isAmountSold(amounts, defaultOption.value) ? defaultOption.value : minAmount;
  return { suggestions, first, isLoading };
}

/** What an amount costs: credit first if the member wants it, and points for the rest. */
function usePrice(amount: number, isSold: boolean) {
  const creditQuery = useGetGiftCardCreditQuery();
  // Keeps "no credit" apart from "not read yet". The line below turns both into 0, which is fine
  // for showing it but not for setting a price.
  const isCreditKnown = creditQuery.data !== undefined;
  const credit = creditQuery.data?.totalValue ?? 0;
  // Whoever saves their credit does so while they compare brands, too.
  const { choice: usesCredit, choose: setUsesCredit } = useKeptChoice(`${GIFT_CARD_CHOICES}credit`, true);
  // Credit pays for no more than the card: $8 of credit on a $5 card uses $5.
  const creditAmountDollars = usesCredit ? Math.min(credit, amount) : 0;
  // Rounds to whole cents, as subtracting fractions leaves a residue: 5 - 4.9 comes out as
  // 0.09999999999999964 and becomes 0.1 here. The test for a free card below compares with exactly
  // 0 and relies on this.
  const dollarAmount = Math.round((amount - creditAmountDollars) * 100) / 100;
  const isFree = dollarAmount === 0;
  // Skipped for an amount that isn't sold, for a card that credit pays in full, and until the
  // credit is known, since `dollarAmount` would be too high before that.
  const conversion = useGetConversionRateQuery(
    { useCase: ConvertPointsUseCase.GIFT_CARD, dollarAmount },
    { skip: !isSold || isFree || !isCreditKnown },
  );
  // Taken for none, credit that couldn't be read would cost the member points.
  const failed = isCreditKnown ? conversion : creditQuery;
  return {
    credit,
    usesCredit,
    setUsesCredit,
    creditAmountDollars,
    // `data` would still be the price of the amount before.
    pointsAmount: isFree ? 0 : conversion.currentData?.pointsAmount,
    hasFailed: failed.isError,
    error: failed.error,
    refetch: failed.refetch,
    // Reads the price anew for the purchase, and rejects if that fails. A free card has to return
    // first: its conversion was skipped, and refetching a query that never started throws an
    // error.
    readPrice: async () => (isFree ? 0 : (await conversion.refetch().unwrap()).pointsAmount),
  };
}

/** Once is enough for a member who compares brands, but the next one to sign in is warned as well. */
let warned: { memberId?: string } | undefined;

/**
 * Draws nothing but the sheet, which it opens by itself when the warning period applies.
 */
function MemberDayWarning() {
  const { isWithinVelloraWarningPeriod, velloraWarningSheet } = useGiftCardVelloraCheckoutWarning();
  const { sheet, openSheet } = useRecordSheet();
  const memberId = useSelector(selectUserId);
  // An effect event sees the current member and sheet without being a dependency, so the effect
  // runs again when the period flag changes and not whenever the sheet's content does.
  const warn = useEffectEvent(() => {
    // `warned` lives outside the component and so survives leaving the screen. It is an object
    // because the member's id may be undefined: that way "nobody was warned" differs from "someone
    // without an id was".
    if (warned && warned.memberId === memberId) return;
    warned = { memberId };
    openSheet(velloraWarningSheet);
  });
  useEffect(() => {
    if (isWithinVelloraWarningPeriod) warn();
  }, [isWithinVelloraWarningPeriod]);
  return sheet;
}

interface CheckoutProps {
  brand: GiftCardBrandRecord;
  params: ScreenProps<'GiftCardBrand'>['route']['params'];
}

/**
 * Needs a brand that was found. Loading, errors and a missing brand are dealt with by the screen
 * below.
 */
function Checkout({ brand, params: { sendAfterPurchase = false, sourceScreen } }: CheckoutProps) {
  // `toSorted` copies the list, which matters because the record belongs to the query cache and
  // must not be changed in place. The comparison is needed too: sorted as text, 100 would come
  // before 25.
  const amounts = getDollarAmounts({
    minDollars: brand.variableRedeemMinDollars,
    maxDollars: brand.variableRedeemMaxDollars,
    incrementDollars: brand.incrementDollars,
    fixedLoadAmountsDollars: brand.fixedLoadAmountsDollars?.toSorted((a, b) => a - b),
  });
  const { suggestions, first, isLoading: isLoadingFirst } = useSuggestions(amounts);
  // Whoever goes back to send the card to a friend instead, or to compare brands, has chosen the amount already.
  const kept = useKeptChoice<number | undefined>(`${GIFT_CARD_CHOICES}amount:${brand.id}`, undefined);
  const chosen = kept.choice;
  // Until an amount has been kept, the first suggestion stands in for it, so the rest of the
  // component has a number to work with.
  const amount = chosen ?? first;
  // Once it has a price, only the member changes the amount, whatever the suggestions turn into later.
  if (chosen === undefined && !isLoadingFirst) kept.adjust(first);
  // `chosen` was read before the first amount was kept, so this is still false in that render.
  // With a suggestion of $25, one render keeps 25 and a later one reads it back, shows the stepper
  // and asks for the price.
  const hasAmount = chosen !== undefined;
  const isSold = isAmountSold(amounts, amount);
  // The service checks a balance that the app couldn't load.
  const availablePoints = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  const price = usePrice(amount, isSold && hasAmount);
  const { pointsAmount, creditAmountDollars } = price;
  // The footer gets a cost just when all three hold. A price of 0 counts as a price, which is why
  // this compares with undefined.
  const isPriced = isSold && hasAmount && pointsAmount !== undefined;
  // A failed refetch doesn't count as long as the price of this very amount is still there.
  const isPriceMissing = price.hasFailed && pointsAmount === undefined;
  const { navigateTo } = useZelkNavigation();
  const purchase = useGiftCardPurchase();
  // The order is put together on every render, also before there is a price, and then carries 0
  // points. What keeps that from being taken for the real cost is `isPriced`, which withholds the
  // cost from the footer.
  const { onRedeem, isLoading, isBuyingAnother, cost, error } = useRedeemGiftCard({
    brand,
    order: {
      brandId: brand.id,
      giftcardAmountDollars: amount,
      pointsAmount: pointsAmount ?? 0,
      creditAmountDollars,
      sendAfterPurchase,
    },
    choices: [amount, price.usesCredit],
    sourceScreen: useGiftCardSourceScreen(sourceScreen),
    readPrice: price.readPrice,
  });

  // 2,500 points against a balance of 2,000 leaves 500 missing. A balance that isn't known counts
  // as infinite, so the result is negative infinity and blocks nothing.
  const missing = (pointsAmount ?? 0) - availablePoints;
  // The first reason that applies is the one shown, so the order matters. An amount that isn't
  // sold comes first, because no price is asked for it and another amount is what the member
  // needs.
  let blockedBy: string | undefined;
  if (!isSold) blockedBy = 'Choose another amount';
  else if (isPriceMissing) blockedBy = 'The price hasn’t loaded';
  else if (isBuyingAnother) blockedBy = 'Your last card isn’t ready yet';
  else if (missing > 0) blockedBy = `You need ${formatPoints(missing)} more points`;

  const [lowest, highest] = [amounts.minDollarAmount, amounts.maxDollarAmount].map((limit) =>
    toCurrency(limit, { round: true }),
  );
  // Steps of a dollar go without saying. With an increment of 5 the line reads "$5 to $100, in
  // steps of $5".
  const steps = amounts.increment > 1 ? `, in steps of $${amounts.increment}` : '';
  // A sold-out brand keeps its picture, description and instructions, but loses the stepper, the
  // chips and the credit switch. Stepper and chips both write through `kept.choose`, so a chip
  // lights up as well when the stepper lands on its value.
  return (
    <Page
      title={brand.name}
      testID="gift-card-brand"
      footerNote={
        !brand.isSoldOut &&
        price.credit > 0 && (
          <CreditToggle credit={price.credit} isOn={price.usesCredit} onChange={price.setUsesCredit} />
        )
      }
      footer={
        <GiftCardCheckoutFooter
          isSoldOut={brand.isSoldOut}
          cost={isPriced ? cost : undefined}
          blockedBy={blockedBy}
          error={error}
          isLoading={isLoading}
          onRedeem={onRedeem}
        />
      }
    >
      <PurchaseNotice
        submission={purchase}
        {...PURCHASE_NOTICE}
        action={{ label: 'See your card', onPress: ({ cardId }) => navigateTo('OwnedGiftCard', { cardId }) }}
      />
      <Box alignItems="center" gap="between-sm">
        <View style={[shadowStyles.soft, styles.face]}>
          <GiftCardImage url={brand.faceplateUrl} width={240} height={151} borderRadius={16} />
        </View>
        {sendAfterPurchase && <Secondary.Sm>A gift for a friend</Secondary.Sm>}
      </Box>
      {brand.isSoldOut ? (
        <EmptyState
          icon="gift-cards-regular"
          title="Sold out right now"
          text="Check back soon, or pick another brand."
          action={{ label: 'See all gift cards', onPress: () => navigateTo('GiftCardSearch') }}
        />
      ) : (
        <View>
          {hasAmount ? (
            <AmountStepper amounts={amounts} value={amount} onChange={kept.choose} />
          ) : (
            <Skeleton height={64} />
          )}
          <Secondary.Sm style={styles.range}>
            {amounts.fixedLoadAmounts.length > 0 ? 'Pick an amount' : `${lowest} to ${highest}${steps}`}
          </Secondary.Sm>
          <View style={styles.suggestions}>
            {suggestions.map((value) => (
              <ChipSelection
                key={value}
                content={toCurrency(value, { round: true })}
                isSelected={value === amount}
                onPress={() => kept.choose(value)}
              />
            ))}
          </View>
        </View>
      )}
      {isPriceMissing && <ErrorState title="We couldn’t load the price" onRetry={price.refetch} error={price.error} />}
      {brand.description && <AboutGiftCard heading={brand.name} description={brand.description} />}
      <GiftCardInstructions brandId={brand.id} />
      <MemberDayWarning />
    </Page>
  );
}

/**
 * The first skeleton has the size and corners of the card's picture, so the picture takes its
 * place without a jump.
 */
const LoadingBrand = () => (
  <LoadingState>
    <Box alignItems="center" gap="between-3xl">
      <Skeleton width={240} height={151} borderRadius={16} />
      <Skeleton width={160} height={48} />
      <Skeleton height={36} />
    </Box>
  </LoadingState>
);

export default function GiftCardBrandScreen({ route }: ScreenProps<'GiftCardBrand'>) {
  const { brandId } = route.params;
  const { navigateTo } = useZelkNavigation();
  // Asks for the list again on each mount, since a cached one may be out of date about what is
  // sold. A brand that the cached list does contain is shown in the meantime.
  const query = useGetGiftCardBrandsQuery(undefined, { refetchOnMountOrArgChange: true });
  const { isError } = query;
  // Runs when the error state or the brand changes, so rerenders don't report the same failure
  // again. Tracking is asynchronous, and its own failure goes to `reportError` instead of being
  // left unhandled.
  useEffect(() => {
    const code = GiftCardTrackingEvents.GIFT_CARD_BRAND_QUERY_ERROR;
    if (isError) trackEvent(ZelkEventType.ERROR, { code, metadata: { brandId } }).catch(reportError);
  }, [isError, brandId]);

  // Undefined can mean that the list isn't there or that it lacks this brand. `MissingRecord` gets
  // the whole query so that it can tell the two apart.
  const brand = query.currentData?.brands.find(({ id }) => id === brandId);
  // The key gives another brand a fresh `Checkout`, so no local state is carried over from one
  // brand to the next.
  if (brand) return <Checkout key={brandId} brand={brand} params={route.params} />;
  return (
    <Page title="Gift cards">
      <MissingRecord
        query={query}
        errorTitle="We couldn’t load this gift card"
        loading={<LoadingBrand />}
        empty={
          <EmptyState
            icon="gift-cards-regular"
            title="We no longer sell this gift card"
            text="There are plenty of others to choose from."
            action={{ label: 'See all gift cards', onPress: () => navigateTo('GiftCardHome') }}
          />
        }
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  face: { borderRadius: 16 },
  range: { marginVertical: 16, textAlign: 'center' },
  suggestions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 16, marginBottom: 20 },
});

import { useOtherHomesPayments } from '@app/shared/home/use-other-homes-payments';
import { usePaymentsPausedReason } from '@app/shared/home/use-payment-buttons';
import { SuggestionTiles } from '@app/shared/loyalty/redemption';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { isGoodStanding } from '@core/features/mortgage/constants';
import { useGetLoanDetailsQuery } from '@core/features/mortgage/requests';
import { getAmountError } from '@core/features/points-to-cash/use-points-redemption';
import { RENT_CREDIT_QUERY, type RentCreditContent } from '@core/features/rent-credits/content';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { selectAppliedRentCredit } from '@core/features/rent-credits/state';
import { useHousingCreditName } from '@core/features/rent-credits/use-housing-credit-name';
import { inNetworkSelector, selectMortgageLoanUuid } from '@core/features/residence/selectors';
import { useIsRental } from '@core/features/residence/use-is-rental';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { useUserUnits } from '@core/features/unit-connection/use-user-units';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { CommonActions } from '@react-navigation/native';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { MIN_POINTS, pickSuggestion, RENT_CREDIT_CHOICE } from '../rules';
import { RENT_CREDIT_SUBMISSION, useRedeemRentCredit } from '../use-redeem-rent-credit';

export default function RentCreditScreen({ route }: ScreenProps<'RentCredit'>) {
  const { navigateTo } = useZelkNavigation();
  const { loyaltyUser, availablePoints, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyalty();
  const { data, loading } = useContentQuery(RENT_CREDIT_QUERY);
  const content = data?.rentCredit ?? undefined;
  const isRental = useIsRental();
  const title = useHousingCreditName();
  const { home, ...homeQuery } = useLoadedHome();
  const description = isRental ? content?.description : content?.condoDescription;

  if (!home) return <HomeFirst {...homeQuery} />;
  if (!title) return <PrincipalOnly />;
  if (!loading && availablePoints >= MIN_POINTS) {
    return <Redemption title={title} description={description} content={content} chosenPoints={route.params?.points} />;
  }
  return (
    <Page title={title}>
      <RedemptionNotice />
      <HeldCredit />
      <QueryView
        query={{
          currentData: loading ? undefined : loyaltyUser,
          isError: hasLoyaltyUserBasicError,
          error: loyaltyUserError,
          refetch,
        }}
        errorTitle="We couldn’t load your points"
      >
        {(member) => (
          <EmptyState
            icon="house-line-regular"
            title={`Starting at ${formatPoints(MIN_POINTS)} points`}
            text={`Earn ${formatPoints(MIN_POINTS - member.availablePoints)} more to put your points toward your next payment.`}
            action={{ label: 'Explore nearby', onPress: () => navigateTo('NeighborhoodHome') }}
          />
        )}
      </QueryView>
    </Page>
  );
}

/** Nobody knows yet whether there is a payment that takes the credit. */
function HomeFirst({ status, error, retry }: Omit<ReturnType<typeof useLoadedHome>, 'home'>) {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page title="Pay with points">
      <RedemptionNotice />
      <HeldCredit />
      {status === 'loading' && <LoadingRows />}
      {status === 'failed' && <ErrorState title="We couldn’t load your home" onRetry={retry} error={error} />}
      {status === 'loaded' && (
        <EmptyState
          icon="house-line-regular"
          title="Choose your home first"
          text="Then you can put your points toward your next payment."
          action={{ label: 'Choose or add a home', onPress: () => navigateTo('UnitSelectorModal') }}
        />
      )}
    </Page>
  );
}

/** Credit that such a loan never takes would be lost. */
function PrincipalOnly() {
  const { navigateTo } = useZelkNavigation();
  const loanId = useSelector(selectMortgageLoanUuid) ?? '';
  const { currentData: loan } = useGetLoanDetailsQuery({ loanId }, { skip: !loanId });
  return (
    <Page title="Pay with points">
      <RedemptionNotice />
      <HeldCredit />
      {loan && !isGoodStanding(loan.status) ? (
        <EmptyState
          icon="house-line-regular"
          title="This mortgage takes no points"
          text="It can’t be paid in the app right now. You can use your points in other ways."
          action={{ label: 'See other ways', onPress: () => navigateTo('RewardsTabs') }}
        />
      ) : (
        <EmptyState
          icon="house-line-regular"
          title="Points pay down your principal"
          text="Your mortgage takes them as additional principal, not toward the monthly payment."
          action={{
            label: 'Make a principal payment',
            onPress: () => navigateTo('MortgageOneTimePayment', { showOnlyAdditional: true }),
          }}
        />
      )}
    </Page>
  );
}

const RedemptionNotice = () => (
  <OpenAttemptNotice
    submission={RENT_CREDIT_SUBMISSION}
    noun="redemption"
    advice="Check your activity before you redeem again."
  />
);

/** What earlier redemptions and awards have left for the next payment, so that nobody redeems twice. */
function HeldCredit() {
  const dispatch = useAppDispatch();
  const credit = useSelector(selectAppliedRentCredit);
  useLoad(true, () => dispatch(getRentCreditTotal()));
  return credit > 0 ? <ValueLine label="Credit you already have" value={toCurrencyString(credit)} /> : null;
}

interface Props {
  title: string;
  description?: string;
  content?: RentCreditContent;
  chosenPoints?: number;
}

function Redemption({ title, description, content, chosenPoints }: Props) {
  const { navigation, navigateTo } = useZelkNavigation();
  const { availablePoints } = useLoyalty();
  const suggestion = pickSuggestion(content?.options, availablePoints);
  // Stays as first shown: points that come in meanwhile must not raise what the next press redeems.
  const { choice: preselected, choose } = useKeptChoice(RENT_CREDIT_CHOICE, suggestion?.min ?? MIN_POINTS);
  const points = chosenPoints ?? preselected;
  const { dollars, hasPriceError, priceError, retryPrice, isPricing, handleRedeem, isSubmitting, failure } =
    useRedeemRentCredit(points, title, content?.targetedOfferBanner?.id);
  // No payment would take the credit of a property that has left the app, for one.
  const pausedReason = usePaymentsPausedReason();
  const isInNetwork = useSelector(inNetworkSelector);
  const homes = (useUserUnits().currentData ?? []).filter(isConnectedUnit);
  // The credit belongs to the member, not to a home: the next payment takes it, except one to a mortgage's servicer.
  const hasOtherAutopays = useOtherHomesPayments().payments?.some(
    ({ isAutopay, unitUuid }) => isAutopay && homes.some(({ uuid, isMortgage }) => uuid === unitUuid && !isMortgage),
  );
  const error = getAmountError(points, MIN_POINTS, availablePoints);
  const setPoints = (next: number) => {
    if (isSubmitting) return;
    choose(next);
    navigation.dispatch(CommonActions.setParams({ points: next }));
  };
  return (
    <ReviewPage
      title={title}
      total={
        <ReviewTotal
          label={`${formatPoints(points)} points get you`}
          amount={dollars === undefined ? undefined : toCurrencyString(dollars)}
          unavailableText={hasPriceError ? 'Unavailable' : undefined}
        />
      }
      confirm={
        <ConfirmButton
          content={`Redeem ${formatPoints(points)} points`}
          offReason={
            (isInNetwork && pausedReason) ||
            error ||
            (hasPriceError && 'Try again to price your points') ||
            (!dollars && 'Choose more points')
          }
          error={failure}
          isLoading={isSubmitting || isPricing}
          onPress={handleRedeem}
        />
      }
    >
      <RedemptionNotice />
      {hasPriceError && <ErrorState title="We couldn’t price your points" onRetry={retryPrice} error={priceError} />}
      {suggestion && (
        <SuggestionTiles
          suggestion={suggestion}
          pointsToUse={points}
          setPointsToUse={setPoints}
          useCase={ConvertPointsUseCase.RENT_CREDIT}
        />
      )}
      <RowGroup>
        <LinkRow
          icon="pencil-simple-regular"
          title="Enter another amount"
          note={`From ${formatPoints(MIN_POINTS)} to ${formatPoints(availablePoints)} points`}
          isDisabled={isSubmitting}
          onPress={() => navigateTo('RentCreditEdit', { points })}
        />
      </RowGroup>
      <View>
        <HeldCredit />
        <ValueLine label="Points available" value={formatPoints(availablePoints)} />
        <ValueLine label="Points left after" value={formatPoints(Math.max(0, availablePoints - points))} />
      </View>
      <Secondary.Xs>{description}</Secondary.Xs>
      {hasOtherAutopays && <Secondary.Xs>Autopay for another home may use this credit first.</Secondary.Xs>}
    </ReviewPage>
  );
}

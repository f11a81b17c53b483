import { useWaitingPoints } from '@core/features/awards/requests';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { selectAppliedRentCredit, selectRentCreditError } from '@core/features/rent-credits/state';
import { useHousingCreditName } from '@core/features/rent-credits/use-housing-credit-name';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { formatPoints } from '@core/services/format/amounts';
import { formatCents } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Display, Label } from '@kit/typography/families';
import { useSelector } from 'react-redux';
import { ClosureStep } from '../parts/ClosureStep';

/** Money that only this program takes. */
function OtherBalances() {
  const dispatch = useAppDispatch();
  const { balance: zelkCash, isError: hasCashFailed } = useZelkCash({ useCase: ZelkCashUseCase.BALANCE });
  const rentCredit = useSelector(selectAppliedRentCredit);
  const hasCreditFailed = useSelector(selectRentCreditError);
  const creditName = (useHousingCreditName() ?? 'Payment credit').toLowerCase();
  useLoad(true, () => dispatch(getRentCreditTotal()));
  const lost = [
    zelkCash > 0 ? `${formatCents(zelkCash)} in Zelk Cash` : hasCashFailed && 'any remaining Zelk Cash',
    rentCredit > 0
      ? `${toCurrencyString(rentCredit)} in ${creditName}`
      : hasCreditFailed && `any remaining ${creditName}`,
  ].filter(Boolean);
  if (lost.length === 0) return null;
  return <Secondary.Md>{`You’ll lose ${lost.join(' and ')}.`}</Secondary.Md>;
}

const LOSS = {
  title: 'You’ll lose your points',
  text: 'Points can’t be redeemed or transferred once your account closes. Use them first on your home, flights, classes, or dining.',
};
const NONE = { title: 'No points to lose', text: 'You don’t have any points right now.' };

export default function ForfeitPoints() {
  const { loyaltyUser, availablePoints, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  const { points: waiting, isUnknown: isWaitingUnknown } = useWaitingPoints();
  const pending = loyaltyUser?.isEligibleForPendingPoints ? loyaltyUser.pendingPoints : 0;
  const hasNone = loyaltyUser !== undefined && waiting !== undefined && availablePoints + waiting + pending === 0;
  return (
    <ClosureStep testID="forfeit-points" {...(hasNone ? NONE : LOSS)} next="ForfeitStatus">
      {hasLoyaltyUserBasicError && !loyaltyUser ? (
        <ErrorState title="We couldn’t load your points" onRetry={refetch} error={loyaltyUserError} />
      ) : (
        <Box gap="between-2xs">
          <Label.Md color={SECONDARY_COLOR}>Zelk Points</Label.Md>
          {loyaltyUser ? (
            <Display.Md tabular isHeading={false}>
              {formatNumber(availablePoints)}
            </Display.Md>
          ) : (
            <Skeleton width={180} height={54} />
          )}
          {pending > 0 && <Secondary.Sm>{`Plus ${formatPoints(pending)} on the way`}</Secondary.Sm>}
          {(waiting || isWaitingUnknown) && (
            <Secondary.Sm>
              {`Plus ${waiting ? formatPoints(waiting) : 'any points'} from your property that you haven’t deposited`}
            </Secondary.Sm>
          )}
        </Box>
      )}
      <OtherBalances />
    </ClosureStep>
  );
}

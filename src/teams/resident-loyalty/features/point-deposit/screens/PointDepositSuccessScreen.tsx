import { Redirect } from '@app/navigation/Redirect';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { AmountRow, RowGroup } from '@kit/screen/rows';
import { PointsClaimFeedbackSheet, useDepositFeedbackEligibility } from '../parts/PointsClaimFeedbackSheet';
import { formatShare, HELD } from '../rules';

export default function PointDepositSuccessScreen({ route }: ScreenProps<'PointDepositSuccess'>) {
  const goBack = useNavigationGoBack();
  const asksForFeedback = useDepositFeedbackEligibility();
  const receipt = route.params?.receipt;
  if (!receipt) return <Redirect to="PointDeposit" />;
  return (
    <ResultPage status="success" title="Points deposited" onDone={goBack}>
      <RowGroup>
        {receipt.shares.map(({ residentId, name, pointAmount, isHeld }) => (
          <AmountRow
            key={residentId}
            icon="user-regular"
            title={name}
            note={isHeld && HELD}
            amount={`+${formatShare(pointAmount)}`}
          />
        ))}
      </RowGroup>
      {receipt.id && asksForFeedback && <PointsClaimFeedbackSheet depositId={receipt.id} />}
    </ResultPage>
  );
}

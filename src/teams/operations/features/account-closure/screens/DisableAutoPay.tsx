import { activeAutopays, describeAutopay } from '@core/features/account/rules';
import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { ClosureStep } from '../parts/ClosureStep';
import { NotChecked } from '../parts/NotChecked';
import { useFirstRead } from '../use-first-read';

const NEXT = 'ForfeitPoints';

export default function DisableAutoPay() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const skip = () => navigation.replace(NEXT);
  const read = useFirstRead(
    async () => activeAutopays(await dispatch(findAutopaymentsByUser()).unwrap()),
    (autopays) => {
      if (autopays.length === 0) skip();
    },
  );
  const autopays = read.state === 'read' ? read.data : [];
  const isLooking = read.state !== 'failed' && autopays.length === 0;

  return (
    <ClosureStep
      testID="disable-autopay"
      title={isLooking ? 'Checking your autopay' : 'Autopay will stop'}
      text={
        isLooking
          ? undefined
          : 'Your rent will no longer be paid automatically. Be sure to make your next payment another way.'
      }
      next={NEXT}
      isLoading={autopays.length === 0}
    >
      {read.state === 'failed' && <NotChecked what="your autopay" onRetry={read.retry} onGoOn={skip} />}
      {isLooking && <LoadingRowGroup count={1} />}
      {autopays.length > 0 && (
        <RowGroup>
          {autopays.map((autopay) => {
            const { what, day } = describeAutopay(autopay);
            return <ItemRow key={autopay.id} icon="arrows-clockwise-regular" title={what} note={day} />;
          })}
        </RowGroup>
      )}
    </ClosureStep>
  );
}

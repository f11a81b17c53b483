import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { describeScheduledPayment } from '@core/features/payment-schedule/rules';
import type { ScheduledPayment } from '@core/features/payment-schedule/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ClosureStep } from '../parts/ClosureStep';
import { NotChecked } from '../parts/NotChecked';
import { useFirstRead } from '../use-first-read';

const NEXT = 'ForfeitPoints';

const PaymentRows = ({ payments }: { payments: ScheduledPayment[] }) => (
  <RowGroup>
    {payments.map((payment) => {
      const { what, details } = describeScheduledPayment(payment);
      return <ItemRow key={payment.id} icon="arrows-clockwise-regular" title={what} note={details} />;
    })}
  </RowGroup>
);

/** Names everything that would still draw money: what ends with the account, and what only others can stop. */
export default function DisableAutoPay() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const skip = () => navigation.replace(NEXT);
  const read = useFirstRead(
    async () => dispatch(fetchScheduledPayments()).unwrap(),
    (payments) => {
      if (payments.length === 0) skip();
    },
  );
  const payments = read.state === 'read' ? read.data : [];
  const isLooking = read.state !== 'failed' && payments.length === 0;
  const ending = payments.filter(({ isOutside }) => !isOutside);
  const continuing = payments.filter(({ isOutside }) => isOutside);

  function describe() {
    if (isLooking) return { title: 'Checking your autopay' };
    if (payments.length > 0 && ending.length === 0) return { title: 'Some payments will continue' };
    const text = 'Nothing below will be paid anymore. Be sure to make your next payments another way.';
    return { title: 'Autopay will stop', text };
  }

  return (
    <ClosureStep
      testID="disable-autopay"
      {...describe()}
      next={NEXT}
      isLoading={isLooking}
      offReason={read.state === 'failed' && 'Check your autopay first'}
    >
      {read.state === 'failed' && <NotChecked what="your autopay" onRetry={read.retry} onGoOn={skip} />}
      {isLooking && <LoadingRowGroup count={1} />}
      {ending.length > 0 && <PaymentRows payments={ending} />}
      {continuing.length > 0 && (
        <Box gap="between-sm">
          <Secondary.Md>
            These will continue after your account is closed. To stop them, contact the company that collects them.
          </Secondary.Md>
          <PaymentRows payments={continuing} />
        </Box>
      )}
    </ClosureStep>
  );
}

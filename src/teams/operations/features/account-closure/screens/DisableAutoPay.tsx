import { findAutopaymentsByUser } from '@core/features/autopay/requests';
import { selectRoommatesNote } from '@core/features/autopay/selectors';
import { loadAutopay } from '@core/features/autopay/state';
import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { canStop, describeScheduledPayment } from '@core/features/payment-schedule/rules';
import type { ScheduledPayment } from '@core/features/payment-schedule/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useSelector } from 'react-redux';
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

const Continuing = ({ text, payments }: { text: string; payments: ScheduledPayment[] }) => (
  <Box gap="between-sm">
    <Secondary.Md>{text}</Secondary.Md>
    <PaymentRows payments={payments} />
  </Box>
);

/** Names everything that would still draw money, what ends with the account and what goes on, and what is owed. */
export default function DisableAutoPay() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const skip = () => navigation.replace(NEXT);
  const read = useFirstRead(
    async () => {
      const [payments] = await Promise.all([
        dispatch(fetchScheduledPayments()).unwrap(),
        dispatch(loadAutopay()),
        dispatch(findAutopaymentsByUser()),
      ]);
      return payments;
    },
    (payments) => {
      if (payments.length === 0) skip();
    },
  );
  const roommatesNote = useSelector((state: RootState) => selectRoommatesNote(state));
  const payments = read.state === 'read' ? read.data : [];
  const isLooking = read.state !== 'failed' && payments.length === 0;
  const ending = payments.filter(canStop);
  const outside = payments.filter(({ isOutside }) => isOutside);
  const alreadyMade = payments.filter(({ isAlreadyMade }) => isAlreadyMade);
  const owed = payments.filter(({ isOwed }) => isOwed);

  function describe() {
    if (isLooking) return { title: 'Checking your autopay' };
    if (read.state === 'failed') return { title: 'Your autopay' };
    if (owed.length === payments.length) return { title: 'You still owe money' };
    if (ending.length === 0) return { title: 'Some payments will continue' };
    const text = ['These payments won’t be made anymore. Be sure to make your next ones another way.', roommatesNote]
      .filter(Boolean)
      .join(' ');
    return { title: ending.some(({ isAutopay }) => isAutopay) ? 'Autopay will stop' : 'Some payments will stop', text };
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
      {outside.length > 0 && (
        <Continuing
          text="These will continue after your account is closed. To stop them, contact the company that collects them."
          payments={outside}
        />
      )}
      {alreadyMade.length > 0 && (
        <Continuing
          text="You’ve already made these payments. We’ll still collect them from your bank after your account is closed."
          payments={alreadyMade}
        />
      )}
      {owed.length > 0 && (
        <Continuing text="You still owe these. Pay them before your account is closed." payments={owed} />
      )}
    </ClosureStep>
  );
}

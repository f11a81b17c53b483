import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRows } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { usePaymentsQuery } from '../use-payments-query';
import { PaymentRow } from './PaymentRow';

const SHOWN = 3;

export function RecentPayments({ title = 'Payments' }: { title?: string }) {
  const { navigateTo } = useZelkNavigation();
  const query = usePaymentsQuery();
  return (
    <Box gap="between-2xs">
      <SectionHeading title={title} onSeeAll={() => navigateTo('PaymentHistory')} />
      <QueryView
        query={query}
        errorTitle="We couldn’t load your payments"
        loading={<LoadingRows count={2} />}
        empty={<Body.Sm>Your payments will show up here.</Body.Sm>}
      >
        {(payments) => (
          <Rows>
            {payments.slice(0, SHOWN).map((payment) => (
              <PaymentRow key={payment.id} payment={payment} />
            ))}
          </Rows>
        )}
      </QueryView>
    </Box>
  );
}

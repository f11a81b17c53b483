import {
  buildDebitFeeBreakdown,
  formatFeeScheduleValue,
  getFeeDescription,
  getFeePaymentMethodIcon,
  isDebitKind,
} from '@core/features/mortgage/fee-schedule';
import { useGetMortgageFeeScheduleQuery } from '@core/features/mortgage/requests';
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { Icon } from '@kit/icons/Icon';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { MessageSheet } from '../../mortgage/parts/MessageSheet';

const IconAndName = ({ feeItem }: { feeItem: FeeScheduleItem }) => (
  <Box flexDirection="row" alignItems="center" gap="between-sm" flexShrink={1}>
    <Icon token={getFeePaymentMethodIcon(feeItem.paymentMethod)} size="content-sm" />
    <Strong.Xxs style={{ flexShrink: 1 }}>{feeItem.paymentMethodReadable}</Strong.Xxs>
  </Box>
);

function Fees({ rules }: { rules: FeeScheduleItem[] }) {
  const debitLines = buildDebitFeeBreakdown(rules);
  const firstDebit = rules.find(({ paymentMethod }) => isDebitKind(paymentMethod));
  const listed = rules.filter((rule) => rule === firstDebit || !isDebitKind(rule.paymentMethod));
  return listed.map((rule) => (
    <Box key={rule.paymentMethod}>
      <Box accessible>
        <ValueLine label={<IconAndName feeItem={rule} />} value={formatFeeScheduleValue(rule)} />
        <Secondary.Xs>{getFeeDescription(rule)}</Secondary.Xs>
      </Box>
      {rule === firstDebit &&
        debitLines.length > 1 &&
        debitLines.map(({ label, detail }) => <ValueLine key={label} label={label} value={detail} />)}
    </Box>
  ));
}

export default function TransactionFeeSheet({ show, close }: { show: boolean; close: () => void }) {
  const query = useGetMortgageFeeScheduleQuery();
  return (
    <MessageSheet show={show} close={close} title="Transaction fees" actions={[{ label: 'Got it', onPress: close }]}>
      <QueryView query={query} errorTitle="We couldn’t load the fees">
        {({ feeSchedule = [] }) => <Fees rules={feeSchedule} />}
      </QueryView>
    </MessageSheet>
  );
}

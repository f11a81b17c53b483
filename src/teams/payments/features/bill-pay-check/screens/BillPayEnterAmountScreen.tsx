import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { formatLandlordAddress } from '@core/features/residence/address';
import type { Cents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { BillPayAmountPage } from '../../bill-pay-checkout/parts/BillPayAmountPage';
import { useGoToCheckout } from '../../bill-pay-checkout/use-go-to-checkout';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useNewPayment } from '../../payment-method/use-kept-payment';
import { CheckWarningSheet, openCheckWarningSheet } from '../parts/CheckWarningSheet';
import { NoPayee } from '../parts/NoPayee';
import { findLastCheck } from '../rules';
import { useSavedPayee } from '../use-payee-steps';

const TITLE = 'Pay by check';

function BillPayEnterAmountScreen() {
  const { navigateTo } = useZelkNavigation();
  useNewPayment();
  const payee = useSavedPayee();
  const lacksZelkCard = useLacksZelkCard();
  const { paymentHistoryData, loadingPaymentHistory } = usePaymentRTKQ();
  const isWaiting = useBriefWait(loadingPaymentHistory);
  const goToCheckout = useGoToCheckout('check-checkout');
  if (!payee) return <NoPayee title={TITLE} />;

  const lastCheck = findLastCheck(paymentHistoryData, payee.name);
  const goOn = (cents: Cents) => (lacksZelkCard ? openCheckWarningSheet() : goToCheckout(cents));
  return (
    <BillPayAmountPage
      testID="check-amount"
      title={TITLE}
      suggestion={{ label: 'Last check', cents: lastCheck?.amountCents }}
      onContinue={goOn}
    >
      {/* The last check's amount would take its place under the finger. */}
      {!isWaiting && (
        <RowGroup>
          <LinkRow
            icon="mailbox-regular"
            title={payee.name}
            note={formatLandlordAddress(payee.address)}
            mask
            onPress={() => navigateTo('BillPayCheckConfirmation')}
          />
        </RowGroup>
      )}
      <CheckWarningSheet />
    </BillPayAmountPage>
  );
}

export default withBillPayHome(BillPayEnterAmountScreen);

import { PayeePage } from '@app/shared/payee/PayeePage';
import { useCheckPayment } from '@core/features/bill-pay/check-details';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useNextStep } from '../use-payee-steps';

function BillPayCheckPayableScreen() {
  const { propertyManagerName, updateCheckDetails } = useCheckPayment();
  const goOn = useNextStep('BillPayCheckMemo');
  function save(name: string) {
    updateCheckDetails({ propertyManagerName: name.trim() });
    goOn();
  }
  return <PayeePage initialName={propertyManagerName} submitLabel="Continue" onSubmit={save} />;
}

export default withBillPayHome(BillPayCheckPayableScreen);

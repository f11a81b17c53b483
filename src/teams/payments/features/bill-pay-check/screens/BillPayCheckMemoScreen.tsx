import { MemoPage } from '@app/shared/payee/MemoPage';
import { useCheckPayment } from '@core/features/bill-pay/check-details';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useKeepDetails, useNextStep } from '../use-payee-steps';

function BillPayCheckMemoScreen() {
  const { propertyManagerName, propertyManagerCheckMemo, updateCheckDetails } = useCheckPayment();
  const goOn = useNextStep('BillPayCheckAddress');
  const keep = useKeepDetails();
  function save(memo: string) {
    updateCheckDetails({ propertyManagerCheckMemo: memo });
    goOn();
  }
  return (
    <MemoPage
      payee={propertyManagerName}
      initialMemo={propertyManagerCheckMemo}
      submitLabel="Continue"
      onSubmit={save}
      onBack={(memo) => keep({ propertyManagerCheckMemo: memo })}
    />
  );
}

export default withBillPayHome(BillPayCheckMemoScreen);

import useAutopay from '@app/shared/home/use-autopay';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { CheckMemoSvg } from '@app/shared/payee/check-drawings';
import { LandlordSheets } from '@app/shared/payee/LandlordSheets';
import { useCheckPayment } from '@core/features/bill-pay/check-details';
import { formatLandlordAddress } from '@core/features/residence/address';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useFreshAutopay } from '../../autopay/use-fresh-autopay';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { CheckWarningSheet } from '../parts/CheckWarningSheet';
import { NoPayee } from '../parts/NoPayee';
import { mailOptionOf } from '../rules';
import { useConfirmPayee } from '../use-confirm-payee';

/**
 * A home has one payee and one way of delivery. Whoever enters another payee for a different bill would send their rent there
 * too, and whoever needs one check overnight would pay for that every month.
 */
function AutopayNote({ courier }: { courier?: string }) {
  useFreshAutopay();
  const { autopayActive } = useAutopay();
  if (!autopayActive) return null;
  const effect = courier
    ? `Its checks will go to this payee by ${courier}, too, and you’ll pay for shipping each time.`
    : 'Its next check will go to this payee, too.';
  return <NotificationBanner type="warning" description={`Autopay is on. ${effect}`} />;
}

function BillPayCheckConfirmationScreen() {
  const { navigateTo } = useZelkNavigation();
  const details = useCheckPayment();
  const { confirmPayee, isSaving, error } = useConfirmPayee();
  const { propertyManagerName: name, propertyManagerCheckMemo: memo = '', propertyManagerAddress: address } = details;
  if (!name || !address) return <NoPayee title="Check details" />;

  const delivery = mailOptionOf(details.propertyManagerCheckMailType);
  const submit = () => void confirmPayee({ name, memo, address, mailType: delivery.mailType });
  const edit = (step: 'Payable' | 'Memo' | 'Address') => () => navigateTo(`BillPayCheck${step}`);
  return (
    <Page
      testID="check-confirmation"
      heading="Confirm your check details"
      description="We’ll print and mail a check like this each time you pay."
      footer={
        <>
          <ErrorText isTriedAgain={isSaving}>{error}</ErrorText>
          <Button content="Confirm" size="large" behavior="fill" isLoading={isSaving} onPress={submit} />
        </>
      }
    >
      <CheckMemoSvg payee={name} memo={memo} />
      <AutopayNote courier={details.isExpress ? delivery.name : undefined} />
      <RowGroup>
        <LinkRow icon="user-regular" title="Payable to" note={name} onPress={edit('Payable')} />
        <LinkRow icon="note-pencil-regular" title="Memo" note={memo || 'None'} mask onPress={edit('Memo')} />
        <LinkRow
          icon="mailbox-regular"
          title="Mail to"
          note={formatLandlordAddress(address)}
          mask
          onPress={edit('Address')}
        />
        <LinkRow icon="truck-regular" title="Delivery" note={delivery.name} onPress={edit('Address')} />
      </RowGroup>
      <CheckWarningSheet />
      <LandlordSheets form={{ changes: 'propertyManagerAddress', submit }} />
    </Page>
  );
}

export default withBillPayHome(BillPayCheckConfirmationScreen);

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { SvgRent } from '../../../parts/bill-pay-pictures';
import { PaymentBlockContainer } from '../../payment-block/block-states';
import { PaymentSettingsOon } from '../../payment-block/PaymentSettingsOon';
import { BILLPAY_FOR_RENT_COPIES } from '../texts';

/** For a home that has no way to pay yet. */
export function PaymentStart() {
  const { navigateTo } = useZelkNavigation();
  return (
    <PaymentBlockContainer>
      <SvgRent />
      <Box gap="between-xs">
        <Heading.Md>Earn points on this home</Heading.Md>
        <Secondary.Sm>
          {`${BILLPAY_FOR_RENT_COPIES} pays any landlord, association, or lender the way they expect: through their portal, by Venmo, or by check.`}
        </Secondary.Sm>
      </Box>
      <Button content="Set up payments" size="large" behavior="fill" onPress={() => navigateTo('BillPayOption')} />
      <PaymentSettingsOon />
    </PaymentBlockContainer>
  );
}

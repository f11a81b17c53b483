import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { SvgHoa, SvgRent } from '../../../parts/bill-pay-pictures';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { BillPayOptionList } from '../parts/BillPayMethodOption';
import { BILLPAY_FOR_RENT_COPIES } from '../texts';
import { useBillPayOptionSelection } from '../use-option-selection';
import BillPayMortgageOptionScreen from './BillPayMortgageOptionScreen';

type Bill = 'RENT' | 'HOA' | 'MORTGAGE';

function BillPayOptionScreen({ route }: ScreenProps<'BillPayOption'>) {
  const { navigateTo } = useZelkNavigation();
  const { selectedOption, setSelectedOption } = useBillPayOptionSelection<Bill>();
  if (route.params?.showMortgageOnly) return <BillPayMortgageOptionScreen />;
  return (
    <BillPayScreenView
      testID="bill-pay-option"
      heading="What would you like to pay?"
      description={`${BILLPAY_FOR_RENT_COPIES} works with any landlord, association, or lender.`}
      action={{
        content: 'Continue',
        offReason: !selectedOption && 'Choose a bill',
        onPress: () => navigateTo(selectedOption === 'MORTGAGE' ? 'BillPayMortgageOption' : 'BillPayRentOption'),
      }}
    >
      <BillPayOptionList<Bill>
        label="Bill"
        selectedOption={selectedOption}
        onSelect={setSelectedOption}
        options={[
          { option: 'RENT', iconComponent: <SvgRent />, label: 'Rent' },
          { option: 'HOA', iconComponent: <SvgHoa />, label: 'HOA, condo, or co-op dues' },
          { option: 'MORTGAGE', iconName: 'house-dollar-coin-regular', label: 'Mortgage' },
        ]}
      />
    </BillPayScreenView>
  );
}

export default withBillPayHome(BillPayOptionScreen);

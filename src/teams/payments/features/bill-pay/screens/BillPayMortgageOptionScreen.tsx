import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { CARDHOLDER_NOTICES } from '../../../parts/zelk-card-needed';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { BillPayOptionList } from '../parts/BillPayMethodOption';
import { useBillPayOptionSelection } from '../use-option-selection';

type MortgageOption = 'LENDER' | 'VACCOUNT';

function BillPayMortgageOptionScreen() {
  const { navigateTo } = useZelkNavigation();
  const { loadingWallet } = useWallet();
  const { selectedOption, setSelectedOption, validateZelkCard, lacksZelkCard } =
    useBillPayOptionSelection<MortgageOption>({ initialOption: 'LENDER' });

  function next() {
    if (!validateZelkCard(CARDHOLDER_NOTICES.MORTGAGE)) return;
    if (selectedOption === 'LENDER') navigateTo('SelectMortgageLender');
    else navigateTo('PaymentSelector', { flow: 'mortgage-vaccount' });
  }

  return (
    <BillPayScreenView
      testID="bill-pay-mortgage-option"
      heading="How should we pay your lender?"
      description={
        lacksZelkCard
          ? 'You’ll need a Zelk Card, which pays your mortgage with no fee.'
          : 'Pay your mortgage with your Zelk Card, with no fee.'
      }
      action={{ content: 'Continue', isLoading: loadingWallet, onPress: next }}
    >
      <BillPayOptionList<MortgageOption>
        label="Way to pay"
        selectedOption={selectedOption}
        onSelect={setSelectedOption}
        options={[
          {
            option: 'LENDER',
            iconName: 'house-dollar-coin-regular',
            label: 'Pay from Zelk',
            note: 'Connect your loan, and we send each payment',
          },
          {
            option: 'VACCOUNT',
            iconName: 'bank-regular',
            label: 'Pay on my lender’s site',
            note: 'Use your Zelk routing and account numbers',
          },
        ]}
      />
    </BillPayScreenView>
  );
}

export default withBillPayHome(BillPayMortgageOptionScreen);

import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ResultPage } from '@kit/screen/ResultPage';
import { MortgageAutoPaySettingBlock } from '../parts/MortgageAutoPaySettingBlock';

export default function MortgageAutopaySuccessScreen({ route }: ScreenProps<'OONMortgageAutopaySuccess'>) {
  return (
    <ResultPage
      testID="lender-autopay-success"
      status="success"
      title="Autopay is on"
      text="You can change it or turn it off anytime."
      onDone={useReturnToRent()}
    >
      <MortgageAutoPaySettingBlock config={route.params.config} />
    </ResultPage>
  );
}

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';
import { FinishBenefitsButtonContainer } from '../parts/FinishBenefitsButtonContainer';

/** After automatic savings were turned on. */
export default function AutomaticHealthcareSavingsSuccessScreen() {
  const { navigateTo } = useZelkNavigation();
  return (
    <ResultPage
      status="success"
      title="You’re all set"
      text="We’ll apply your HSA or FSA to eligible items that you buy from now on. Follow your claims in your wallet."
      onDone={() => navigateTo('NeighborhoodHome')}
      footer={<FinishBenefitsButtonContainer />}
    />
  );
}

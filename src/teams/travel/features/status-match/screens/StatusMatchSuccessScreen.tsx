import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';

export default function StatusMatchSuccessScreen({ route }: ScreenProps<'StatusMatchSuccess'>) {
  const { popToTop, canGoBack } = useZelkNavigation();
  const goHome = useNavigationGoBack();
  return (
    <ResultPage
      status="success"
      title="Benefit request received"
      text={route.params.confirmationText}
      onDone={() => (canGoBack() ? popToTop() : goHome())}
    />
  );
}

import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ResultPage } from '@kit/screen/ResultPage';

export default function SwagCheckoutFailureScreen({ route: { params } }: ScreenProps<'SwagCheckoutFailure'>) {
  const goBack = useNavigationGoBack();
  const reason = params?.message ?? 'The store couldn’t finish your order.';
  return (
    <ResultPage
      status="failed"
      title="Your order didn’t go through"
      text={`${reason} Nothing was charged, and your cart is saved.`}
      doneLabel="Back to cart"
      onDone={goBack}
    />
  );
}

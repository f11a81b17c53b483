/*
 * Confirms a submitted check, with the amount taken from the route as ready text, and leaves by
 * the callback that `useReturnToRent` gives for the page's done button.
 */
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ResultPage } from '@kit/screen/ResultPage';

export default function CheckSuccessScreen({ route }: ScreenProps<'CheckSuccess'>) {
  return (
    <ResultPage
      testID="check-success"
      status="success"
      title="Check submitted"
      amount={route.params.amountString}
      text="It will reach your property in 2-3 business days. Keep the paper check until then, and don’t mail it."
      onDone={useReturnToRent()}
    />
  );
}

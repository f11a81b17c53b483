import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** What the member wanted takes the program's card, and their wallet holds none of their own. */
export default function ZelkCardNotFoundScreen({ route }: ScreenProps<'ZelkCardNotFound'>) {
  const { navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  return (
    <MessagePage
      testID="zelk-card-not-found"
      icon="credit-card-regular"
      title={route.params?.title ?? 'You’ll need a Zelk Card for this'}
      text="You don’t have your own Zelk Card yet."
    >
      <Button
        content="Explore the Zelk Card"
        size="large"
        behavior="fill"
        onPress={() => navigateTo('CardSelectorScreen')}
      />
      <Button content="Go back" color="secondary" size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

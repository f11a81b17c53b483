import { openSignUpOutside, useWebSignUp } from '@app/teams/platform/features/web-sign-up/use-web-sign-up';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** Somebody began to join and left before the end. */
export default function IncompleteAccount() {
  const goBack = useNavigationGoBack();
  const { navigateTo } = useZelkNavigation();
  const openSignUp = useWebSignUp({ onClosed: () => {}, onFallback: openSignUpOutside });
  return (
    <MessagePage
      testID="incomplete-account"
      icon="user-circle-regular"
      title="Finish setting up your account"
      text="We just need a few more details. Add them on our website, then come back and sign in."
    >
      <Button content="Finish setup" size="large" behavior="fill" onPress={() => void openSignUp()} />
      <Button content="Get help" color="secondary" size="large" behavior="fill" onPress={() => navigateTo('Support')} />
      <Button content="Not now" color="secondary" treatment="ghost" size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

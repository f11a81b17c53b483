import { goToAppStore } from '@core/services/links/app-store';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** Content that this version doesn't know leads here. */
export default function UpdateAppScreen() {
  const goBack = useNavigationGoBack();
  return (
    <MessagePage
      testID="update-app"
      icon="download-simple-regular"
      title="Update Zelk to open this"
      text="It’s new, and needs the latest version of the app. Updating takes a minute."
    >
      <Button content="Update app" size="large" behavior="fill" onPress={() => void goToAppStore()} />
      <Button content="Not now" color="secondary" treatment="ghost" size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

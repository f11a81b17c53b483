import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** The screen of every name that this version of the app has no screen for. */
export default function NotAvailable() {
  const goBack = useNavigationGoBack();
  return (
    <MessagePage
      testID="not-available"
      icon="compass-regular"
      title="Not available in this version"
      text="This feature isn’t in the app yet. Check back soon."
    >
      <Button content="Go back" size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

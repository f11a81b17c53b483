import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** Codes are texted within the United States only. */
export default function IntlNumber() {
  const goBack = useNavigationGoBack();
  return (
    <MessagePage
      testID="intl-number"
      icon="phone-regular"
      title="US numbers only"
      text="We can only text codes to +1 numbers. If you have an international number, sign in with your email."
    >
      <Button content="Got it" size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

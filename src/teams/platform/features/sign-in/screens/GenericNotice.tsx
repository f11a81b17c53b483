import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** Tells the member one thing that needs no screen of its own. Opened by a link it has nothing to tell. */
export default function GenericNotice({ route }: ScreenProps<'GenericNotice'>) {
  const goBack = useNavigationGoBack();
  const { title = 'You’re all set', text, icon = 'envelope-regular', buttonLabel = 'OK' } = route.params ?? {};
  return (
    <MessagePage testID="generic-notice" icon={icon} title={title} text={text}>
      <Button content={buttonLabel} size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

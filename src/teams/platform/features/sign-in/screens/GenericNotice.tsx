import { MessagePage } from '@app/teams/platform/parts/MessagePage';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import type { IconToken } from '@kit/icons/icon-token';

interface Params {
  title?: string;
  text?: string;
  icon?: IconToken;
  buttonLabel?: string;
}

/** Tells the member one thing that needs no screen of its own. Opened by a link it has nothing to tell. */
export default function GenericNotice({ route }: { route: { params?: Params } }) {
  const goBack = useNavigationGoBack();
  const { title = 'All done here', text, icon = 'envelope-regular', buttonLabel = 'OK' } = route.params ?? {};
  return (
    <MessagePage testID="generic-notice" icon={icon} title={title} text={text}>
      <Button content={buttonLabel} size="large" behavior="fill" onPress={goBack} />
    </MessagePage>
  );
}

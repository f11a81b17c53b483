import { logoutUser } from '@core/features/auth/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

export default function AccountClosureSubmitted() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();

  function leave() {
    navigateTo('CatalogHome');
    void dispatch(logoutUser());
  }

  return (
    <MessagePage
      testID="account-closure-submitted"
      icon="check-regular"
      title="Your account is being closed"
      text="Autopay, scheduled payments, and rent reporting have stopped. We’ll email you when your account is closed."
    >
      <Button content="Log out" size="large" behavior="fill" onPress={leave} />
    </MessagePage>
  );
}

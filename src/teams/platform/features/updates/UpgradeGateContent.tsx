import { useBlockingUpdate } from '@core/features/app-config/selectors';
import { goToAppStore } from '@core/services/links/app-store';
import { Button } from '@kit/controls/buttons/Button';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { MessagePage } from '@kit/screen/MessagePage';

interface Props {
  /** The app can't be used before it is updated. */
  blocking: boolean;
  onLater?: () => void;
}

/** Says why the member waits for an update, or how they get it. */
export function UpgradeGateContent({ blocking, onLater }: Props) {
  if (useBlockingUpdate() === 'mandatoryUpdate') {
    return (
      <MessagePage
        testID="update-loading"
        icon="arrows-clockwise-regular"
        title="Updating Zelk"
        text="This takes a moment. You can go on right after."
      >
        <LoaderTripleDot color="element/foreground/content/on-surface" size="medium" />
      </MessagePage>
    );
  }
  return (
    <MessagePage
      testID="update-needed"
      icon="arrows-clockwise-regular"
      title="Update Zelk to go on"
      text="This version is too old to use safely. Your account and your payments are not affected."
    >
      <Button content="Update now" size="large" behavior="fill" onPress={() => void goToAppStore()} />
      {!blocking && onLater && (
        <Button content="Not now" color="secondary" size="large" behavior="fill" onPress={onLater} />
      )}
    </MessagePage>
  );
}

/*
 * Chooses between two pages by the store: a loading page while a mandatory update is on its way,
 * otherwise a page that sends the member to the app store.
 */
import { useBlockingUpdate } from '@core/features/app-config/selectors';
import { goToAppStore } from '@core/services/links/app-store';
import { Button } from '@kit/controls/buttons/Button';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { MessagePage } from '@kit/screen/MessagePage';

interface Props {
  /** The app can't be used before it is updated. */
  blocking: boolean;
  /**
   * Has an effect only when blocking is false; without it no "Not now" button is drawn.
   */
  onLater?: () => void;
}

/** Says why the member waits for an update, or how they get it. */
export function UpgradeGateContent({ blocking, onLater }: Props) {
  // The store outranks the props: during a mandatory update neither blocking nor onLater matters,
  // and the page offers no button, since the member can only wait.
  if (useBlockingUpdate() === 'mandatoryUpdate') {
    return (
      <MessagePage
        testID="update-loading"
        icon="arrows-clockwise-regular"
        title="Updating Zelk"
        text="This will only take a moment."
      >
        <LoaderTripleDot color="element/foreground/content/on-surface" size="medium" />
      </MessagePage>
    );
  }
  // "Update now" is there in both cases, while "Not now" needs a page that doesn't block and a
  // handler.
  return (
    <MessagePage
      testID="update-needed"
      icon="arrows-clockwise-regular"
      title="Update Zelk to continue"
      text="This version is no longer supported. Your account and payments aren’t affected."
    >
      <Button content="Update now" size="large" behavior="fill" onPress={() => void goToAppStore()} />
      {!blocking && onLater && (
        <Button content="Not now" color="secondary" size="large" behavior="fill" onPress={onLater} />
      )}
    </MessagePage>
  );
}

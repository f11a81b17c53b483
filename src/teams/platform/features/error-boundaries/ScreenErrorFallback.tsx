import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import type { FallbackProps } from './ErrorBoundary';

interface Props extends Partial<FallbackProps> {
  /** For a whole screen, whose own way back is gone with it. */
  onGoBack?: () => void;
}

/** Stands in for a screen that could not be drawn. Trying again is safe: nothing was sent by drawing it. */
export function ScreenErrorFallback({ resetError, isResetting, onGoBack }: Props) {
  return (
    <MessagePage
      testID="screen-error-fallback"
      icon="warning-circle-regular"
      title="Something went wrong."
      text="Please try again later."
    >
      {resetError && (
        <Button
          content="Try again"
          color="secondary"
          size="large"
          behavior="fill"
          isLoading={isResetting}
          onPress={resetError}
        />
      )}
      {onGoBack && (
        <Button content="Go back" color="secondary" treatment="ghost" size="large" behavior="fill" onPress={onGoBack} />
      )}
    </MessagePage>
  );
}

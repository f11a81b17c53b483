import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import type { FallbackProps } from './ErrorBoundary';

/** Stands in for a screen that could not be drawn. Trying again is safe: nothing was sent by drawing it. */
export function ScreenErrorFallback({ resetError, isResetting }: Partial<FallbackProps>) {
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
    </MessagePage>
  );
}

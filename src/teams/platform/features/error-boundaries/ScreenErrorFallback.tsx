import { NotLoadedError } from '@core/services/navigation/lazy-screen';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import type { FallbackProps } from './ErrorBoundary';

interface Props extends Partial<FallbackProps> {
  /** For a whole screen, whose own way back is gone with it. */
  onGoBack?: () => void;
}

/** Stands in for a screen that could not be drawn. Trying again is safe: nothing was sent by drawing it. */
export function ScreenErrorFallback({ error, resetError, isResetting, onGoBack }: Props) {
  // Whoever has just paid must not read that something went wrong.
  const isNotLoaded = error instanceof NotLoadedError;
  return (
    <MessagePage
      testID="screen-error-fallback"
      icon="warning-circle-regular"
      title={isNotLoaded ? 'We couldn’t load this page' : 'Something went wrong.'}
      text={isNotLoaded ? 'Check your connection and try again.' : 'Please try again later.'}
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

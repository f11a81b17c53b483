import { useRetry } from '../../screen/use-retry';
import { Button, type ButtonProps } from './Button';

interface Props extends Omit<ButtonProps, 'content' | 'onPress'> {
  /** Asks again for what failed here; whatever else has failed is asked for as well. */
  onRetry: () => unknown;
}

/** "Try again" where an `ErrorState` has no room. */
export function RetryButton({ onRetry, isLoading, ...button }: Props) {
  const { isRetrying, retry } = useRetry(onRetry);
  return <Button {...button} content="Try again" isLoading={isLoading || isRetrying} onPress={retry} />;
}

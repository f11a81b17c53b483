import { useRetry } from '../../screen/use-retry';
import { Button, type ButtonProps } from './Button';

/** Of each size, since a large button takes other properties than a smaller one. */
type Look<Props> = Props extends unknown ? Omit<Props, 'content' | 'onPress'> : never;

type Props = Look<ButtonProps> & {
  /** Asks again for what failed here; whatever else has failed is asked for as well. */
  onRetry: () => unknown;
};

/** "Try again" where an `ErrorState` has no room. */
export function RetryButton({ onRetry, isLoading, ...button }: Props) {
  const { isRetrying, retry } = useRetry(onRetry);
  return <Button {...button} content="Try again" isLoading={isLoading || isRetrying} onPress={retry} />;
}

import { useRefresh } from '../../screen/use-refresh';
import { OUTSIDE_SHEETS, SheetWorkContext } from '../../sheets/sheet-work';
import { Button, type ButtonProps } from './Button';

/** Of each size, since a large button takes other properties than a smaller one. */
type Look<Props> = Props extends unknown ? Omit<Props, 'content' | 'onPress'> : never;

type Props = Look<ButtonProps> & {
  /** Asks again for what failed here; whatever else has failed is asked for as well. */
  onRetry: () => unknown;
};

/** "Try again" where an `ErrorState` has no room. */
export function RetryButton({ onRetry, isLoading, ...button }: Props) {
  const { isRefreshing, refresh } = useRefresh(onRetry);
  return (
    // Whoever is tired of waiting for a load may close the sheet that it is in.
    <SheetWorkContext value={OUTSIDE_SHEETS}>
      <Button {...button} content="Try again" isLoading={isLoading || isRefreshing} onPress={refresh} />
    </SheetWorkContext>
  );
}

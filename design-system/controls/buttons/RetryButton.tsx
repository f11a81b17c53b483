import { useState } from 'react';
import { useRefresh } from '../../screen/use-refresh';
import { OUTSIDE_SHEETS, SheetWorkContext } from '../../sheets/sheet-work';
import { SpokenMessage } from '../../typography/SpokenMessage';
import { Button, type ButtonProps } from './Button';

/** Of each size, since a large button takes other properties than a smaller one. */
type Look<Props> = Props extends unknown ? Omit<Props, 'content' | 'onPress'> : never;

type Props = Look<ButtonProps> & {
  /** Asks again for what failed here; whatever else has failed is asked for as well. */
  onRetry: () => unknown;
};

/** "Try again" where an `ErrorState` has no room. */
export function RetryButton({ onRetry, isLoading, ...button }: Props) {
  const [vainTries, setVainTries] = useState(0);
  const { isRefreshing, refresh } = useRefresh(async () => {
    const answer = onRetry();
    await answer;
    // What has loaded takes the place of this button. Without a promise, nobody knows here when the try has ended.
    if (answer instanceof Promise) setVainTries((count) => count + 1);
  });
  return (
    // Whoever is tired of waiting for a load may close the sheet that it is in.
    <SheetWorkContext value={OUTSIDE_SHEETS}>
      <Button {...button} content="Try again" isLoading={isLoading || isRefreshing} onPress={refresh} />
      <SpokenMessage id={`${vainTries}`} text={vainTries > 0 ? 'Tried again, but nothing has changed' : undefined} />
    </SheetWorkContext>
  );
}

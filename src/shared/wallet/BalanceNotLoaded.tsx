import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ItemRow } from '@kit/screen/rows';

const ICONS = { points: 'zelk-points-regular', credits: 'card-dollar-fill' } as const;

interface Props {
  balance: keyof typeof ICONS;
  /** "Use points", "Travel credits" */
  title: string;
  onRetry: () => unknown;
}

/** Takes the place of the way to pay with points or credits while nobody can say how many the member has. */
export const BalanceNotLoaded = ({ balance, title, onRetry }: Props) => (
  <ItemRow
    icon={ICONS[balance]}
    title={title}
    note={`We couldn’t check your ${balance}.`}
    trailing={<RetryButton size="small" color="secondary" onRetry={onRetry} />}
  />
);

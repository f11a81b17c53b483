import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ItemRow } from '@kit/screen/rows';

interface Props {
  /** What the points would do: "Use points". */
  title: string;
  onRetry: () => unknown;
}

/** Takes the place of the way to pay with points while nobody can say how many the member has. */
export const PointsNotLoaded = ({ title, onRetry }: Props) => (
  <ItemRow
    icon="zelk-points-regular"
    title={title}
    note="We couldn’t check your points."
    trailing={<RetryButton size="small" color="secondary" onRetry={onRetry} />}
  />
);

import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ItemRow } from '@kit/screen/rows';

interface Props {
  /** "Travel credits" */
  title: string;
  onRetry: () => unknown;
}

/** Takes the place of the switches while nobody can say which credits there are. */
export const CreditsNotLoaded = ({ title, onRetry }: Props) => (
  <ItemRow
    icon="card-dollar-fill"
    title={title}
    note="We couldn’t check your credits."
    trailing={<RetryButton size="small" color="secondary" onRetry={onRetry} />}
  />
);

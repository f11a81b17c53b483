import { LoadingRowGroup } from '@kit/screen/loading';
import { ErrorState } from '@kit/screen/states';

interface Props {
  hasFailed: boolean;
  error: unknown;
  onRetry: () => unknown;
}

/** Stands in for an autopay screen's content while it loads, or after that has failed. */
export function NotLoaded({ hasFailed, error, onRetry }: Props) {
  if (!hasFailed) return <LoadingRowGroup count={3} />;
  return (
    <ErrorState
      title="We couldn’t load your autopay"
      text="Check your connection and try again."
      onRetry={onRetry}
      error={error}
    />
  );
}

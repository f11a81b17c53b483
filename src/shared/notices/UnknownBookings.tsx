import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary } from '@kit/screen/text';

interface Props {
  text?: string;
  /** Only while the bookings can't be read. */
  onRetry?: () => void;
}

/** Stands where something may be booked already. */
export function UnknownBookings({ text = 'We couldn’t check which classes you’ve booked.', onRetry }: Props) {
  if (!onRetry) return null;
  return (
    <SplitRow end={<RetryButton size="small" color="secondary" onRetry={onRetry} />}>
      <Secondary.Sm>{text}</Secondary.Sm>
    </SplitRow>
  );
}

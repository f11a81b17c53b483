import { formatNumber } from '@core/services/format/shared-formatters';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import { readPointsChange } from './points-field';

interface Props {
  points: number;
  onPointsChange: (points: number) => void;
  /** True keeps the field as it was. */
  shouldRejectPointsChange?: (points: number, change: { currentPoints: number; isDeleting: boolean }) => boolean;
  /** The text below says what is wrong. */
  hasError?: boolean;
  helperText: string;
}

/** A number of points, grouped while it is typed. */
export function PointsField({ points, onPointsChange, shouldRejectPointsChange, ...field }: Props) {
  const shown = formatNumber(points);

  function change(typed: string) {
    const { points: next, isDeleting } = readPointsChange(typed, shown);
    if (!shouldRejectPointsChange?.(next, { currentPoints: points, isDeleting })) onPointsChange(next);
  }

  return (
    <TextEntryWholeNumber
      {...field}
      label="Points"
      value={shown}
      onChangeText={change}
      // An emptied field reads "0", which nothing clears.
      hasActionRight={points > 0}
    />
  );
}

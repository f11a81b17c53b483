/*
 * A row with a radio at its end, which replaces any trailing element passed in.
 */
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, type ItemRowProps } from '@kit/screen/rows';

export const ChoiceRow = ({ isSelected, ...row }: ItemRowProps & { isSelected: boolean }) => (
  <ItemRow {...row} trailing={<Radio isSelected={isSelected} />} />
);

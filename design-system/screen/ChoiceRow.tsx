import { Radio } from '../controls/selection/Radio';
import { ItemRow, type ItemRowProps } from './rows';

export const ChoiceRow = ({ isSelected, ...row }: ItemRowProps & { isSelected: boolean }) => (
  <ItemRow {...row} trailing={<Radio isSelected={isSelected} />} />
);

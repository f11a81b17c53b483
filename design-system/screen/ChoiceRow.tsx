import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { Radio } from '../controls/selection/Radio';
import { ItemRow, type ItemRowProps, RowGroup } from './rows';

/** A row to choose; put it into a `ChoiceGroup`. */
export const ChoiceRow = ({ isSelected, ...row }: ItemRowProps & { isSelected: boolean }) => (
  <ItemRow {...row} trailing={<Radio isSelected={isSelected} />} />
);

/** Choice rows on a card, of which one can be chosen. Screen readers say the label before them, and arrow keys move between them. */
export const ChoiceGroup = ({ label, ...group }: ComponentProps<typeof RowGroup> & { label: string }) => (
  <View role="radiogroup" aria-label={label}>
    <RowGroup {...group} />
  </View>
);

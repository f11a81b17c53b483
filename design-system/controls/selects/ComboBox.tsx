import { SelectBoxBase, type SelectBoxProps } from './SelectBoxBase';

export function ComboBox<Id extends string | number = string>(props: SelectBoxProps<Id>) {
  return <SelectBoxBase variant="stacked" {...props} />;
}

import { SelectBoxBase, type SelectBoxProps } from './SelectBoxBase';

export function SelectBox<Id extends string | number = string>(props: SelectBoxProps<Id>) {
  return <SelectBoxBase variant="simple" {...props} />;
}

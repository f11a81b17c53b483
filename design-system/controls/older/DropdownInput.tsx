import { SelectBox } from '../selects/SelectBox';
import type { SelectBoxProps } from '../selects/SelectBoxBase';

export interface DropdownInputProps extends Omit<SelectBoxProps, 'data' | 'variant' | 'size'> {
  options: readonly { id: string; label: string }[];
}

/** A dropdown that stands beside others in a row of filters. */
export function DropdownInput({ options, ...field }: DropdownInputProps) {
  return (
    <SelectBox {...field} size="compact" data={options.map((option) => ({ ...option, variant: 'select-check' }))} />
  );
}

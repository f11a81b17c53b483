import { TextEntryCurrency } from '@kit/controls/text-entries/TextEntryCurrency';
import { sanitizeDecimalInput } from '../rules';

interface Props {
  /** Digits and a point, without "$" or commas. */
  value: string;
  onChange: (value: string) => void;
  hint?: string;
  error?: string;
}

export function AmountField({ value, onChange, hint, error }: Props) {
  function change(typed: string) {
    const cleaned = sanitizeDecimalInput(typed);
    if (cleaned !== null) onChange(cleaned);
  }
  return (
    <TextEntryCurrency
      label="Amount"
      placeholder="$0.00"
      autoFocus={value === ''}
      value={value}
      hasError={error !== undefined}
      helperText={error ?? hint}
      onChangeUnmasked={change}
    />
  );
}

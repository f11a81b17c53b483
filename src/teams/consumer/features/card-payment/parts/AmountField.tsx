import { TextEntryCurrency } from '@kit/controls/text-entries/TextEntryCurrency';
import { sanitizeDecimalInput } from '../rules';

interface Props {
  /** Digits and a point, without "$" or commas. */
  value: string;
  onChange: (value: string) => void;
  hint?: string;
  /** The page's main button says what is wrong. */
  hasError?: boolean;
}

export function AmountField({ value, onChange, hint, hasError = false }: Props) {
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
      hasError={hasError}
      helperText={hint}
      onChangeUnmasked={change}
    />
  );
}

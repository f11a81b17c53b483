import { type Cents, formatCents, fromCurrencyStringToNumber, toCents, ZERO_CENTS } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntryCurrency } from '@kit/controls/text-entries/TextEntryCurrency';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type Ref, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';

interface DollarEntryProps {
  ref?: Ref<TextInputInstance>;
  label: string;
  value: string;
  onChange: (text: string) => void;
  error?: string;
  helperText?: string;
}

/** Takes dollars and cents and nothing else. */
export const DollarEntry = ({ ref, label, value, onChange, error, helperText }: DollarEntryProps) => (
  <TextEntryCurrency
    ref={ref}
    label={label}
    placeholder="$0.00"
    value={value}
    onChangeUnmasked={onChange}
    hasError={Boolean(error)}
    helperText={error ?? helperText}
  />
);

/** Nothing for an empty entry. */
export const readTypedCents = (text: string): Cents => toCents(fromCurrencyStringToNumber(text) || 0);

/** What the entry of an amount begins with. Empty for 0. */
export const toTypedDollars = (cents: number) => (cents > 0 ? (cents / 100).toFixed(2) : '');

interface Props {
  ref?: Ref<SheetHandle>;
  /** The member's own tip, if they have entered one before. */
  tipCents?: Cents;
  /** More than this is refused as a likely slip of the finger. */
  mostCents: Cents;
  onTip: (cents: Cents) => void;
  onClose: () => void;
  title?: string;
}

/** A tip of the member's own. */
export function EnterCustomTipSheet({ ref, title = 'Enter a tip', ...entry }: Props) {
  return (
    <SheetPartial ref={ref} toolbar={{ mainContent: <Heading.Xs>{title}</Heading.Xs> }} testID="custom-tip-sheet">
      <Entry {...entry} />
    </SheetPartial>
  );
}

function Entry({ tipCents = ZERO_CENTS, mostCents, onTip, onClose }: Omit<Props, 'ref' | 'title'>) {
  const [text, setText] = useState(toTypedDollars(tipCents));
  const field = useRef<TextInputInstance>(null);
  const cents = readTypedCents(text);
  const error = cents > mostCents ? `Enter ${formatCents(mostCents)} or less.` : undefined;

  function apply() {
    if (error) return field.current?.focus();
    onTip(cents);
    onClose();
  }

  return (
    <Box gap="between-lg">
      <DollarEntry ref={field} label="Tip" value={text} onChange={setText} error={error} />
      <Button content={cents > 0 ? 'Add tip' : 'No tip'} size="large" behavior="fill" onPress={apply} />
    </Box>
  );
}

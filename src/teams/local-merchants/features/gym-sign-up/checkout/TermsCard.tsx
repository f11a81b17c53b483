import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';

export interface Term<Name extends string> {
  name: Name;
  /** What a screen reader calls the checkbox. */
  label: string;
  /** Links are written `[words](address)`. */
  text: string;
}

interface Props<Name extends string> {
  terms: readonly Term<Name>[];
  accepted: Record<Name, boolean>;
  errors?: Partial<Record<Name, { message?: string }>>;
  onChange: (accepted: Record<Name, boolean>) => void;
}

/** The terms of an order, each with a checkbox of its own, and one that accepts them all. */
export function TermsCard<Name extends string>({ terms, accepted, errors, onChange }: Props<Name>) {
  const hasAll = terms.every(({ name }) => accepted[name]);
  const acceptAll = () =>
    onChange(Object.fromEntries(terms.map(({ name }) => [name, !hasAll])) as Record<Name, boolean>);
  return (
    <RowGroup title="Terms">
      {terms.length > 1 && (
        <ItemRow title="Accept all terms" trailing={<Checkbox isSelected={hasAll} />} onPress={acceptAll} />
      )}
      <Box gap="between-md" py="padding-3xl">
        {terms.map(({ name, label, text }) => (
          <Box key={name} gap="between-2xs">
            <CheckboxRow
              isSelected={accepted[name]}
              accessibilityLabel={label}
              onPress={() => onChange({ ...accepted, [name]: !accepted[name] })}
            >
              <TextWithLinks TextComponent={Body.Sm}>{text}</TextWithLinks>
            </CheckboxRow>
            <ErrorText>{errors?.[name]?.message}</ErrorText>
          </Box>
        ))}
      </Box>
    </RowGroup>
  );
}

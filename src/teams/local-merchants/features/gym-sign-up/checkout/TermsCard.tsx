import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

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
            <Box flexDirection="row" gap="between-md">
              <Checkbox
                removePadding
                isSelected={accepted[name]}
                accessibilityLabel={label}
                onPress={() => onChange({ ...accepted, [name]: !accepted[name] })}
              />
              <Box flex={1} style={styles.text}>
                <TextWithLinks TextComponent={Body.Sm}>{text}</TextWithLinks>
              </Box>
            </Box>
            <ErrorText>{errors?.[name]?.message}</ErrorText>
          </Box>
        ))}
      </Box>
    </RowGroup>
  );
}

const styles = StyleSheet.create({ text: { minHeight: 24 } });

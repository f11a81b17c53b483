/*
 * Lays out vault inputs in rows and shows what is wrong with them once the member has tried to go
 * on. It keeps no state: each input reports its changes under its field's name, and the parent's
 * `formState`, read by the same name, decides the error.
 */
import { Row } from '@kit/layout/Row';
import { Box } from '@kit/styles/Box';
import type { ExpirationFormat, VaultCollector, VaultFieldState } from '@platform/card-vault/types';
import { StyleSheet } from 'react-native';
import type { FieldState } from '../use-vgs-field-validation';
import type { VaultFieldDescription } from '../vault-fields';
import { VaultField } from './VaultField';

interface Props {
  collector: VaultCollector;
  fields: readonly VaultFieldDescription[];
  formState: Record<string, FieldState>;
  onFieldChange: (name: string, state: VaultFieldState) => void;
  /** The member has tried to go on: fields say what is wrong with them. */
  isChecked: boolean;
  isDisabled?: boolean;
  expirationFormat?: ExpirationFormat;
}

/**
 * Lowers the first letter only if a small one follows: an empty "Card number" gives "Enter the
 * card number", a wrong one "Check the card number".
 */
function errorOf({ isValid, isEmpty, label }: FieldState): string | undefined {
  if (isValid) return undefined;
  // "ZIP code" stays as it is.
  const name = label.replace(/^[A-Z](?=[a-z])/, (letter) => letter.toLowerCase());
  return isEmpty ? `Enter the ${name}` : `Check the ${name}`;
}

/** Fields that take half the width stand in pairs. */
function rowsOf(fields: readonly VaultFieldDescription[]): VaultFieldDescription[][] {
  const rows: VaultFieldDescription[][] = [];
  for (const field of fields) {
    const last = rows.at(-1);
    // Only a row that holds a single half field takes another. Full, half, half, half becomes
    // three rows: the full one, a pair, and the last half alone.
    if (field.isHalf && last?.length === 1 && last[0]?.isHalf) last.push(field);
    else rows.push([field]);
  }
  return rows;
}

/** A card's details, each typed into an input of the vault. */
export const VaultForm = ({ collector, fields, formState, onFieldChange, isChecked, ...rest }: Props) => (
  <Box gap="between-xl">
    {rowsOf(fields).map((row) => (
      <Row key={row[0]?.name} alignItems="flex-start" style={styles.row}>
        {row.map((field) => {
          // A field without an entry in `formState` shows no error, even after a try to go on.
          const state = formState[field.name];
          return (
            <VaultField
              {...rest}
              key={field.name}
              collector={collector}
              field={field}
              onStateChange={(next) => onFieldChange(field.name, next)}
              error={isChecked && state ? errorOf(state) : undefined}
              style={styles.field}
            />
          );
        })}
      </Row>
    ))}
  </Box>
);

const styles = StyleSheet.create({ row: { gap: 12 }, field: { flex: 1 } });

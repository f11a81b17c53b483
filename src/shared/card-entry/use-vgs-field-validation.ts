import { focusField } from '@platform/card-vault/collector';
import type { VaultCollector } from '@platform/card-vault/types';
import { useState } from 'react';

/** Display label → name in the vault's form. */
export type VaultFieldMap = Readonly<Record<string, string>>;

export interface FieldState {
  isValid: boolean;
  isEmpty: boolean;
  label: string;
}

type FormState = Record<string, FieldState>;

const untouched = (fields: VaultFieldMap): FormState =>
  Object.fromEntries(Object.entries(fields).map(([label, name]) => [name, { isValid: false, isEmpty: true, label }]));

/** Leads whoever tried to go on to the first field that isn't right yet. */
export function leadToWrongField(collector: VaultCollector | undefined, formState: FormState) {
  const wrong = Object.keys(formState).find((name) => !formState[name]?.isValid);
  if (collector && wrong) focusField(collector, wrong);
}

/** What the vault's inputs say of themselves. Fields join when the map gains them, and stay. */
export function useVgsFieldValidation(fields: VaultFieldMap) {
  const [reported, setReported] = useState<FormState>({});
  const [known, setKnown] = useState(fields);
  if (Object.keys(fields).some((label) => known[label] !== fields[label])) setKnown({ ...known, ...fields });
  const formState: FormState = { ...untouched(known), ...reported };
  const states = Object.values(formState);

  return {
    formState,
    isValid: states.every(({ isValid }) => isValid),
    isEmpty: states.some(({ isEmpty }) => isEmpty),
    updateFieldState(fieldName: string, { isValid, isEmpty }: Pick<FieldState, 'isValid' | 'isEmpty'>) {
      const label = formState[fieldName]?.label ?? fieldName;
      setReported((current) => ({ ...current, [fieldName]: { isValid, isEmpty, label } }));
    },
  };
}

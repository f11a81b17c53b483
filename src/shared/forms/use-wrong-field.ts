import { useState } from 'react';
import type { TextInputInstance } from 'react-native';

/** For a form without `useZodForm`: leads whoever presses its button too early to the first field that isn't right yet. */
export function useWrongField<Name extends string>() {
  const [fields] = useState(() => new Map<Name, TextInputInstance>());
  return {
    refOf: (name: Name) => (field: TextInputInstance | null) => {
      if (field) fields.set(name, field);
      else fields.delete(name);
    },
    /** Returns whether there is one. `errors` are in the order of the fields. */
    leadToWrong(errors: Partial<Record<Name, string>>): boolean {
      const wrong = (Object.keys(errors) as Name[]).find((name) => errors[name]);
      if (wrong) fields.get(wrong)?.focus();
      return wrong !== undefined;
    },
  };
}

import { selectUnitUuid } from '@core/features/residence/selectors';
import { selectFormDraft, useFormDraft } from '@core/features/store/form-drafts';
import type { RootState } from '@core/features/store/slices';
import type { SetStateAction } from 'react';
import { useSelector, useStore } from 'react-redux';

/**
 * What the member is entering in a form of their current home, also while they look elsewhere in the app. A function given to
 * the setter gets the latest values, however long ago the screen was drawn or closed.
 */
export function useHomeForm<Form>(name: string, empty: Form) {
  const formKey = `${name}:${useSelector(selectUnitUuid)}`;
  const { draft, save } = useFormDraft<{ form: Form }>(formKey);
  const store = useStore<RootState>();
  const formOf = (held?: Record<string, unknown>) => (held ? (held.form as Form) : empty);

  function change(next: SetStateAction<Form>) {
    save({ form: next instanceof Function ? next(formOf(selectFormDraft(formKey)(store.getState()))) : next });
  }
  return [formOf(draft), change] as const;
}

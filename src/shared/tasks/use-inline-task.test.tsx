import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { useInlineTask } from './use-inline-task';

let fail = (_: Error) => {};

function Removal() {
  const { run, error } = useInlineTask('It wasn’t removed.');
  const remove = () => new Promise((_, reject) => (fail = reject));
  return (
    <button type="button" onClick={() => void run(remove)}>
      {error ?? 'Remove'}
    </button>
  );
}

test('a failure shows in the page, and in a banner to whoever has left it', async () => {
  renderScreen(createAppStore({} as ThunkExtra), { Page: Removal, Other: 'Another page' });
  fireEvent.click(screen.getByText('Remove'));
  await act(async () => fail(new Error('no connection')));
  expect(presentedToasts()).toEqual([]);
  fireEvent.click(screen.getByText('It wasn’t removed.'));
  expect(screen.getByText('Remove')).toBeTruthy();
  await act(async () => navigationRef.dispatch(StackActions.replace('Other')));
  await act(async () => fail(new Error('no connection')));
  expect(JSON.stringify(presentedToasts())).toContain('It wasn’t removed.');
});

import { TextDecoder } from 'node:util';
import { logoutUser } from '@core/features/auth/actions';
import { homeChanged } from '@core/features/residence/actions';
import { createAppStore } from './create-store';
import { clearFormDraft, getFormDraftKey, saveFormDraft, selectFormDraft } from './form-drafts';
import type { ThunkExtra } from './thunk-extra';

// jsdom has none.
Object.assign(globalThis, { TextDecoder });

function openDrafts() {
  const ask = async () => ({ data: {} });
  const fetcher = { get: ask, post: ask, put: ask, patch: ask, delete: ask };
  const { dispatch, getState } = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  return { dispatch, read: (key: string) => selectFormDraft(key)(getState()) };
}

test('a draft replaces the one before, and none outlives the session', async () => {
  const { dispatch, read } = openDrafts();
  dispatch(saveFormDraft({ formKey: 'a', values: { origin: 'home' } }));
  dispatch(saveFormDraft({ formKey: 'a', values: { destination: 'work' } }));
  dispatch(saveFormDraft({ formKey: 'b', values: { origin: 'home' } }));
  expect(read('a')).toEqual({ destination: 'work' });
  dispatch(clearFormDraft({ formKey: 'a' }));
  expect([read('a'), read('b')]).toEqual([undefined, { origin: 'home' }]);
  await dispatch(logoutUser());
  expect(read('b')).toBeUndefined();
});

test('after a move no ride starts at the former home, while a message to an advisor stays', () => {
  const { dispatch, read } = openDrafts();
  const ride = getFormDraftKey({ provider: 'lyft', rideshareOfferCode: 'dinner' });
  dispatch(saveFormDraft({ formKey: ride, values: { origin: { mainText: 'Home', address: '1 Former St' } } }));
  dispatch(saveFormDraft({ formKey: 'trip-advisor:rome', values: { text: 'Is breakfast included?' } }));
  dispatch(homeChanged());
  expect([read(ride), read('trip-advisor:rome')]).toEqual([undefined, { text: 'Is breakfast included?' }]);
});

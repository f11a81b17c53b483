/*
 * Renders the scan screen on top of the amount page, submits a check of $25.00 and looks at what
 * the answer leaves behind. The store starts with both photos in its draft, so neither test needs
 * the camera. `submitCheck` takes the answer as a function, which lets one test hold it back until
 * the payer has left and the other reject it.
 */
import { renderScreen } from '@app/navigation/test-support';
import { saveFormDraft, selectFormDraft } from '@core/features/store/form-drafts';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import ScanCheckScreen from './screens/ScanCheckScreen';
import { CHECK_PHOTOS } from './use-check-photos';

jest.mock('@platform/upload', () => ({ uploadToSignedUrl: async () => {} }));

const fileOf = (name: string) => ({ uri: `file:///${name}.jpg`, name, type: 'image/jpeg', size: 1 });

/** Presses the button once both photos are good, and waits until the check is on its way. */
async function submitCheck(answer: () => Promise<object>) {
  // A URL that ends in `submit` gets the test's own answer. Any other post gets one body that
  // holds both a session token and a signed URL.
  const post = jest.fn(({ url }: FetcherRequest) =>
    url?.endsWith('submit')
      ? answer()
      : Promise.resolve({ data: { status: 200, sessionToken: 'token', signedUrl: '/upload' } }),
  );
  const home = { uuid: 'unit', inNetwork: true };
  const answers = { '/resident/unit': home, '/payment/tenant-ledger': { total: 0 } };
  const store = createPaymentStore({ home, answers, post });
  store.dispatch(saveFormDraft({ formKey: CHECK_PHOTOS, values: { front: fileOf('front'), back: fileOf('back') } }));
  // The amount page lies below the scan, so that `goBack` has somewhere to go. 25_00 cents is what
  // the button reads as $25.00.
  const routes = [{ name: 'PayByCheck' }, { name: 'ScanCheck', params: { sessionToken: 'token', amountCents: 25_00 } }];
  renderScreen(store, { PayByCheck: null, ScanCheck: ScanCheckScreen }, { routes, wrapper: WalletProvider });
  await waitFor(() => expect(screen.getAllByText('Looks good')).toHaveLength(2));
  fireEvent.click(screen.getByRole('button', { name: 'Submit $25.00 check' }));
  // By now the request is out, but its answer may still be pending.
  await waitFor(() => expect(post.mock.calls.at(-1)?.[0].url).toMatch(/submit$/));
  return store;
}

test('the photos of a check that is submitted after its payer has gone back aren’t there for the next one', async () => {
  let answer: (value: object) => void = () => {};
  // The promise hands its `resolve` to `answer`, so the submission stays open until the test calls
  // it.
  const store = await submitCheck(() => new Promise<object>((resolve) => (answer = resolve)));
  act(() => navigationRef.goBack());
  await act(async () => answer({ data: {} }));
  await waitFor(() => expect(selectFormDraft(CHECK_PHOTOS)(store.getState())).toBeUndefined());
});

test('why a check wasn’t taken stays at the button', async () => {
  const error = { code: 'DUPLICATE_CHECK_UPLOAD' };
  await submitCheck(() => Promise.reject({ isAxiosError: true, response: { status: 409, data: { error } } }));
  expect(await screen.findByText('This check has already been submitted.')).toBeTruthy();
});

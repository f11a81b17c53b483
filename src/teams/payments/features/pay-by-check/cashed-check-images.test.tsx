import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { showPayment } from '../../parts/test-support';
import { CashedCheckImages } from './parts/CashedCheckImages';

test.each([
  [{ code: 'TOO_OLD', message: 'The bank keeps images for 7 years.', humanReadableMessage: true }, /for 7 years/],
  [{ code: 'SYSTEM_ERROR', message: 'null pointer' }, /Tap to try again/],
])('an image of a cashed check that is refused with %j says “%s”', async (error, note) => {
  const get = () => Promise.reject({ isAxiosError: true, response: { status: 422, data: { error } } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  showPayment(store, () => <CashedCheckImages id="check" />);
  fireEvent.click(await screen.findByText('Front of check'));
  // The row says it, and so does a screen reader.
  expect(await screen.findAllByText(note)).toHaveLength(2);
});

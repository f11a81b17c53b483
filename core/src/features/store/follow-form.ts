import { getStore } from './current-store';
import type { RootState } from './slices';

/**
 * For an answer that is still awaited: makes a change only as long as the slice holds the form that it was asked for.
 * Several screens may share one, and the member may have begun another by the time the answer is there.
 *
 *     const inForm = followForm((state) => selectDiningCheckout(state).checkId);
 *     await request;
 *     inForm(() => dispatch(setSplitType(splitType)));
 */
export function followForm(selectId: (state: RootState) => unknown) {
  const readId = () => selectId(getStore().getState());
  const own = readId();
  return (change: () => void) => {
    if (readId() === own) change();
  };
}

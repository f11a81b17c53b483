import type { ThunkAction, UnknownAction } from '@reduxjs/toolkit';

/** What `updateQueryData` returns. A function that edits the API it belongs to has to declare it as its result. */
// biome-ignore lint/suspicious/noExplicitAny: the query service's own type for the store.
export type CacheEdit = ThunkAction<unknown, any, any, UnknownAction>;

interface Lifecycle<Data> {
  dispatch: (edit: CacheEdit) => unknown;
  queryFulfilled: PromiseLike<{ data: Data }>;
}

/**
 * Spread it into a mutation that has changed a list. `edit` returns the `updateQueryData` that shows the change at once:
 * reading the list again takes a while and may fail, and until then the screen would state what was before.
 */
export const editOnSuccess = <Args, Data>(edit: (args: Args, data: Data) => CacheEdit) => ({
  onQueryStarted(args: Args, { dispatch, queryFulfilled }: Lifecycle<Data>) {
    queryFulfilled.then(
      ({ data }) => void dispatch(edit(args, data)),
      () => undefined,
    );
  },
});

/** For a list with the newest first. Nothing is added where the service didn't tell the record. */
export const addRecord =
  <Item extends { id: string }>(record?: Item) =>
  (list: Item[]) =>
    record && list.every(({ id }) => id !== record.id) ? [record, ...list] : list;

export const removeRecord =
  (removedId: string) =>
  <Item extends { id: string }>(list: Item[]) =>
    list.filter(({ id }) => id !== removedId);

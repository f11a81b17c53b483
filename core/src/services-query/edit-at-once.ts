import type { CacheEdit } from './edit-on-success';

interface Lifecycle {
  dispatch: (edit: CacheEdit) => unknown;
  queryFulfilled: Promise<unknown>;
}

/** What `updateQueryData` returns, if the query service comes from `create-api`. */
interface ShownEdit {
  undo: () => void;
  keep: () => void;
}

/**
 * Spread it into a mutation whose change shows before the service has answered, such as a heart. A failure takes back what
 * `edit` returns. Until then it stays, also over what was being read at the press, which says how things were before.
 */
export const editAtOnce = <Args>(edit: (args: Args) => CacheEdit | CacheEdit[]) => ({
  onQueryStarted(args: Args, { dispatch, queryFulfilled }: Lifecycle) {
    const shown = [edit(args)].flat().map((one) => dispatch(one) as ShownEdit);
    for (const { keep } of shown) keep();
    queryFulfilled.catch(() => {
      for (const { undo } of shown) undo();
    });
  },
});

/*
 * Checks what `createApi` adds to the library's query services, by running small services with
 * made-up answers against real stores. Each test builds its own store with the service's reducer
 * and middleware, then drives it through hooks or by dispatching `initiate`. The cases cover
 * retries after a failure, redraws, refetches that outlive their component, changed arguments,
 * optimistic edits and invalidation. Timers are real, so the waits have to fit the delays of the
 * fake services.
 */
import { configureStore } from '@reduxjs/toolkit';
import { type BaseQueryFn, skipToken } from '@reduxjs/toolkit/query';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { createApi } from './create-api';
import { editAtOnce } from './edit-at-once';
import type { CacheEdit } from './edit-on-success';
import { useLatestData } from './use-latest-data';

/**
 * Waits in real time inside `act`, so that the React updates which fall in that time are applied
 * before the next expectation.
 */
const pass = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));

/**
 * Each request fails after 50 ms. The delay leaves a moment in which a retry can be seen under
 * way.
 */
const ask = jest.fn<ReturnType<BaseQueryFn<string>>, [string]>(async () => {
  await new Promise((resolve) => setTimeout(resolve, 50));
  return { error: 'down' };
});

const api = createApi({
  reducerPath: 'test',
  baseQuery: ask as BaseQueryFn<string>,
  endpoints: (build) => ({ account: build.query<string, void>({ query: () => '' }) }),
});

function Child() {
  const { isLoading, isFetching, isError, refetch } = api.useAccountQuery();
  return (
    <button type="button" onClick={refetch}>
      {JSON.stringify({ isLoading, isFetching, isError })}
    </button>
  );
}
/**
 * This makes the loop possible: were `isLoading` true again during the child's request, the child
 * would be unmounted, and its next mount would ask once more.
 */
const Parent = () => (api.useAccountQuery().isLoading ? 'loading' : <Child />);

test('a parent that hides its child while the same query loads does not ask a failing service for ever', async () => {
  const store = configureStore({
    reducer: { test: api.reducer },
    middleware: (defaults) => defaults().concat(api.middleware),
  });
  render(
    <Provider store={store}>
      <Parent />
    </Provider>,
  );
  const child = await screen.findByRole('button');
  await waitFor(() => expect(child.textContent).toBe('{"isLoading":false,"isFetching":false,"isError":true}'));
  // The parent's request, and one more because the child is new.
  expect(ask).toHaveBeenCalledTimes(2);

  // The request takes 50 ms, so after 25 ms it is still running. `isFetching` is true by then,
  // while `isLoading` stays false and `isError` true, which keeps the child on screen. After 100
  // ms more it has ended, and the count of three shows that nothing else was asked.
  act(() => child.click());
  await pass(25);
  expect(child.textContent).toBe('{"isLoading":false,"isFetching":true,"isError":true}');
  await pass(100);
  expect(ask).toHaveBeenCalledTimes(3);
});

/**
 * Each request takes the next name, whatever its argument. Person 1 gets Ada with two left, person
 * 2 gets Ada with one left, and the forced read of person 1 gets Dev with none left.
 */
const names = ['Ada', 'Ada', 'Dev'];
const people = createApi({
  reducerPath: 'people',
  baseQuery: async () => ({ data: { name: names.shift(), left: names.length } }),
  endpoints: (build) => ({ person: build.query<{ name: string; left: number }, string>({ query: (id) => id }) }),
});
const drawn: unknown[] = [];
function Person() {
  // Only `data` is selected, so a change of `isFetching` alone gives the component nothing new to
  // draw.
  const { person } = people.usePersonQuery('1', { selectFromResult: ({ data }) => ({ person: data }) });
  drawn.push(person?.name);
  return null;
}

test('a component with a query is drawn again only when its own answer changes', async () => {
  const store = configureStore({
    reducer: { people: people.reducer },
    middleware: (defaults) => defaults().concat(people.middleware),
  });
  render(
    <Provider store={store}>
      <Person />
    </Provider>,
  );
  await pass(50);
  const before = drawn.length;
  store.dispatch(people.endpoints.person.initiate('2'));
  await pass(50);
  // One name left proves that the request for person 2 was really answered; otherwise the
  // unchanged number of drawings would say nothing.
  expect(names).toEqual(['Dev']);
  expect(drawn).toHaveLength(before);
  store.dispatch(people.endpoints.person.initiate('1', { forceRefetch: true }));
  await pass(50);
  expect(drawn.slice(before)).toContain('Dev');
});

test('whoever awaits a refetch still gets the answer after they have gone back', async () => {
  const letters = createApi({
    reducerPath: 'letters',
    baseQuery: async (id) => {
      await new Promise((resolve) => setTimeout(resolve, 100));
      return { data: `letter ${id}` };
    },
    // Keeping unused data for 0 seconds is what marks the query as one for a single opening, so
    // its forced reads get a subscription of their own.
    endpoints: (build) => ({ letter: build.query<string, string>({ query: (id) => id, keepUnusedDataFor: 0 }) }),
  });
  const store = configureStore({
    reducer: { letters: letters.reducer },
    middleware: (defaults) => defaults().concat(letters.middleware),
  });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const { result, rerender, unmount } = renderHook(({ id }) => letters.useLetterQuery(id), {
    wrapper,
    initialProps: { id: '1' },
  });
  // The argument changes before the refetch, so the refetch has to ask for letter 2 and not for
  // the one of the first render.
  rerender({ id: '2' });
  await pass(150);
  // The same options that the hook's own `refetch` passes, so both ways of asking are tested.
  const again = { forceRefetch: true, subscribe: false };
  const reads: { unwrap: () => Promise<string> }[] = [];
  act(() => {
    reads.push(result.current.refetch(), store.dispatch(letters.endpoints.letter.initiate('2', again)));
  });
  // The component goes while the reads are under way, as they take 100 ms. Both promises must
  // still give the letter, though no component is subscribed any more.
  unmount();
  expect(await Promise.all(reads.map((read) => read.unwrap()))).toEqual(['letter 2', 'letter 2']);
  // Leaves time for the unused answer to be removed, so that the next opening begins without data.
  await pass(20);
  // Each opening reads it anew.
  const next = renderHook(() => letters.useLetterQuery('2'), { wrapper });
  expect(next.result.current.data).toBeUndefined();
  next.unmount();
  // `result.current` still holds the `refetch` of the unmounted component, which has to work even
  // now.
  expect(await result.current.refetch().unwrap()).toBe('letter 2');

  // A skipped query has no argument to ask with, so `refetch` falls back to the library's own,
  // which throws.
  const skipped = renderHook(() => letters.useLetterQuery('3', { skip: true }), { wrapper });
  expect(() => skipped.result.current.refetch()).toThrow('has not been started');
});

test('a query whose arguments change has no data until the new answer is there', async () => {
  const cards = createApi({
    reducerPath: 'cards',
    baseQuery: async (id) => {
      await new Promise((resolve) => setTimeout(resolve, 30));
      return id === 'lost' ? { error: 'lost' } : { data: `card ${id}` };
    },
    endpoints: (build) => ({ card: build.query<string, string>({ query: (id) => id }) }),
  });
  const store = configureStore({
    reducer: { cards: cards.reducer },
    middleware: (defaults) => defaults().concat(cards.middleware),
  });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook(
    ({ id }) => {
      // An empty id stands for a query that isn't to be started.
      const query = cards.useCardQuery(id || skipToken);
      const { data, isLoading, isSuccess, isError } = query;
      return { state: { data, isLoading, isSuccess, isError }, latest: useLatestData(query) };
    },
    { wrapper, initialProps: { id: '1' } },
  );
  await waitFor(() => expect(result.current.state.data).toBe('card 1'));

  // Looked at before the 30 ms are over: the query itself has no data for card 2 yet, while
  // `useLatestData` still gives card 1.
  rerender({ id: '2' });
  const loading = { data: undefined, isLoading: true, isSuccess: false, isError: false };
  expect(result.current).toEqual({ state: loading, latest: 'card 1' });
  await waitFor(() => expect(result.current.latest).toBe('card 2'));

  // After a failure the former card isn't shown as the latest either.
  rerender({ id: 'lost' });
  await waitFor(() => expect(result.current.state.isError).toBe(true));
  expect(result.current.latest).toBeUndefined();

  rerender({ id: '' });
  expect(result.current.state).toEqual({ data: undefined, isLoading: false, isSuccess: false, isError: false });
});

test('a refused edit is taken back from a list that has gained another page meanwhile', async () => {
  const feed = createApi({
    reducerPath: 'feed',
    baseQuery: (async (page: number) => ({ data: { [page]: 'unread' } })) as BaseQueryFn<number>,
    endpoints: (build) => ({
      posts: build.query<Record<number, string>, number>({
        query: (page) => page,
        // One fixed key puts all pages into a single cache entry, where `merge` adds each page to
        // those already held.
        serializeQueryArgs: () => 'posts',
        merge: (known, page) => void Object.assign(known, page),
        // Page 2 has the same key as page 1, so without this it would be answered from the cache
        // and never be asked for.
        forceRefetch: ({ currentArg, previousArg }) => currentArg !== previousArg,
      }),
    }),
  });
  const store = configureStore({
    reducer: { feed: feed.reducer },
    middleware: (defaults) => defaults().concat(feed.middleware),
  });
  await store.dispatch(feed.endpoints.posts.initiate(1));
  const edit = store.dispatch(
    feed.util.updateQueryData('posts', 1, (posts) => void Object.assign(posts, { 1: 'read' })),
  );
  // Lets the clock move on, so that the read of page 2 has another time stamp than the one the
  // edit was made on.
  await pass(5);
  await store.dispatch(feed.endpoints.posts.initiate(2));
  // For most queries an edit isn't undone after a newer read. This one merges, so the edit is
  // still in the list: without the undo, post 1 would stay read.
  edit.undo();
  expect(feed.endpoints.posts.select(1)(store.getState()).data).toEqual({ 1: 'unread', 2: 'unread' });
});

test('a change has its data read anew at once, however slow another request is', async () => {
  let balance = 100;
  const bank = createApi({
    reducerPath: 'bank',
    baseQuery: ((name: string) => (name === 'slow' ? new Promise(() => {}) : { data: balance })) as BaseQueryFn<string>,
    tagTypes: ['Balance'],
    endpoints: (build) => ({
      slow: build.query<number, void>({ query: () => 'slow' }),
      balance: build.query<number, void>({ query: () => 'balance', providesTags: ['Balance'] }),
    }),
  });
  const { dispatch, getState } = configureStore({
    reducer: { bank: bank.reducer },
    middleware: (defaults) => defaults().concat(bank.middleware),
  });
  await dispatch(bank.endpoints.balance.initiate());
  // Never answered. Under the library's delayed invalidation, the balance would wait for it and
  // stay at 100.
  void dispatch(bank.endpoints.slow.initiate());
  balance = 40;
  // The subscription from the first `initiate` is still open, and it is needed: invalidation reads
  // anew only what has a subscriber and drops the rest.
  dispatch(bank.util.invalidateTags(['Balance']));
  await waitFor(() => expect(bank.endpoints.balance.select()(getState()).data).toBe(40));
});

test('a change that shows at once outlasts what was being read at the press, and goes if refused', async () => {
  // Holds the open requests in the order they were sent, so that `answer` settles the oldest
  // first.
  const answers: ((answer: { data: string[] } | { error: string }) => void)[] = [];
  const hearts = createApi({
    reducerPath: 'hearts',
    baseQuery: (() => new Promise((resolve) => answers.push(resolve))) as BaseQueryFn<string>,
    endpoints: (build) => ({
      saved: build.query<string[], void>({ query: () => 'saved' }),
      save: build.mutation<unknown, string>({
        query: (home) => home,
        ...editAtOnce(
          (home: string): CacheEdit =>
            hearts.util.updateQueryData('saved', undefined, (homes) => void homes.push(home)),
        ),
      }),
    }),
  });
  const { dispatch, getState } = configureStore({
    reducer: { hearts: hearts.reducer },
    middleware: (defaults) => defaults().concat(hearts.middleware),
  });
  const findSaved = () => hearts.endpoints.saved.select()(getState()).data;
  const answer = async (given: Parameters<(typeof answers)[number]>[0]) => {
    answers.shift()?.(given);
    await pass(5);
  };
  void dispatch(hearts.endpoints.saved.initiate());
  await answer({ data: ['Elm'] });

  // The read starts before the save, so its answer knows nothing of Oak. It overwrites the first
  // edit, `keep` makes the edit again, and the list is Elm and Oak. The refusal must then undo
  // that second edit.
  void dispatch(hearts.endpoints.saved.initiate(undefined, { forceRefetch: true }));
  void dispatch(hearts.endpoints.save.initiate('Oak'));
  await answer({ data: ['Elm'] });
  expect(findSaved()).toEqual(['Elm', 'Oak']);
  await answer({ error: 'refused' });
  expect(findSaved()).toEqual(['Elm']);

  void dispatch(hearts.endpoints.saved.initiate(undefined, { forceRefetch: true }));
  void dispatch(hearts.endpoints.save.initiate('Pine'));
  // Swaps the two, so that the save is refused before the read ends. An edit that has been undone
  // must not be made again when the read arrives, or Pine would come back.
  const [read, save] = answers.splice(0);
  answers.push(save as never, read as never);
  await answer({ error: 'refused' });
  await answer({ data: ['Elm'] });
  expect(findSaved()).toEqual(['Elm']);
});

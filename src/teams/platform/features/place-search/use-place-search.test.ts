import { act, renderHook } from '@testing-library/react';
import { usePlaceSearch } from './use-place-search';

let mockTokens = 0;
jest.mock('@platform/random', () => ({ randomUuid: () => `token-${++mockTokens}` }));
jest.useFakeTimers();

function setUp() {
  const calls: { query: string; token: string; resolve: (places: string[]) => void; reject: () => void }[] = [];
  const search = (query: string, token: string) =>
    new Promise<string[]>((resolve, reject) => calls.push({ query, token, resolve, reject }));
  const { result } = renderHook(() => usePlaceSearch({ search, initialText: 'Home' }));
  const pause = () => act(() => jest.advanceTimersByTimeAsync(300));
  async function type(text: string) {
    act(() => result.current.setText(text));
    await pause();
  }
  return { calls, result, type, pause };
}

test('a late answer shows neither for newer text nor in an emptied field', async () => {
  const { calls, result, type } = setUp();
  await type('al');
  await type('alder ');
  await act(async () => calls[1]?.resolve(['Alder Court']));
  await act(async () => calls[0]?.resolve(['Alcott Avenue']));
  expect(result.current.results).toEqual({ status: 'done', places: ['Alder Court'] });

  await type('birch');
  await type('');
  await act(async () => calls[2]?.resolve(['Birch Street']));
  expect(result.current.results).toEqual({ status: 'idle' });
});

test('one token spans the searches up to a choice, and a chosen text is not searched', async () => {
  const { calls, result, type, pause } = setUp();
  await pause();
  await type('a');
  await type('al');
  await type('ald');
  let token = '';
  act(() => {
    token = result.current.finish('48 Alder Court');
  });
  await pause();
  await type('birch');
  expect(calls.map((call) => [call.query, call.token === token])).toEqual([
    ['al', true],
    ['ald', true],
    ['birch', false],
  ]);
});

import { act, render, screen } from '@testing-library/react';
import { useZelkBoolean, useZelkNumber, useZelkObject, useZelkString, zelkStorage } from './zelk-storage';

beforeEach(() => zelkStorage.clearAll());

test('an empty key reads as absent, whatever it is read as', () => {
  const { getString, getBoolean, getNumber, getObject } = zelkStorage;
  expect([getString('x'), getBoolean('x'), getNumber('x'), getObject('x')]).toEqual(Array(4).fill(undefined));
});

test('a record written as text reads as a record; text that is no JSON reads as absent', () => {
  zelkStorage.setString('list', '[{"id":1}]');
  zelkStorage.setString('broken', '[{"id":');
  expect(zelkStorage.getObject('list')).toEqual([{ id: 1 }]);
  expect(zelkStorage.getObject('broken')).toBeUndefined();
});

test('what a full device refuses to store is kept while the app runs, and stored once there is room', () => {
  jest.spyOn(console, 'warn').mockImplementation();
  zelkStorage.setString('host', 'a');
  const setItem = jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('No space left');
  });
  zelkStorage.setString('host', 'b');
  zelkStorage.setObject('attempt', { key: 1 });
  setItem.mockRestore();
  expect([zelkStorage.getString('host'), zelkStorage.getObject('attempt')]).toEqual(['b', { key: 1 }]);
  zelkStorage.setString('host', 'c');
  expect(Object.values(localStorage).sort()).toEqual(['c', '{"key":1}']);
  zelkStorage.remove('attempt');
  expect([zelkStorage.getString('host'), zelkStorage.getObject('attempt')]).toEqual(['c', undefined]);
});

let setMethod: (value?: { id: string }) => void = () => {};
function Screen() {
  const [host] = useZelkString('host');
  const [isOn] = useZelkBoolean('isOn');
  const [count] = useZelkNumber('count');
  const [method, set] = useZelkObject<{ id: string }>('method');
  setMethod = set;
  return <p>{JSON.stringify([host, isOn, count, method])}</p>;
}

test('a screen follows its keys, whoever writes, removes or clears them', () => {
  render(<Screen />);
  const shown = () => JSON.parse(screen.getByText(/^\[/).textContent ?? '');
  expect(shown()).toEqual([null, null, null, null]);

  act(() => {
    zelkStorage.setString('host', 'a');
    zelkStorage.setBoolean('isOn', false);
    zelkStorage.setNumber('count', 0);
    setMethod({ id: 'card' });
  });
  expect(shown()).toEqual(['a', false, 0, { id: 'card' }]);

  act(() => setMethod(undefined));
  expect(zelkStorage.getObject('method')).toBeUndefined();
  expect(shown()).toEqual(['a', false, 0, null]);

  act(() => zelkStorage.clearAll());
  expect(shown()).toEqual([null, null, null, null]);
});

import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Body } from '../../typography/families';
import { PressTarget } from '../press/PressTarget';
import { Stepper } from '../steppers/Stepper';
import { Button } from './Button';
import { ButtonIcon } from './ButtonIcon';
import { CopyToClipboardButton } from './CopyToClipboardButton';

const mockCopyText = jest.fn(async (_text: string) => {});
jest.mock('@platform/clipboard', () => ({ copyText: (text: string) => mockCopyText(text) }));

test.each([
  ['loading', { isLoading: true }],
  ['disabled', { isDisabled: true }],
])('a %s button takes no press', (_, state) => {
  const pay = jest.fn();
  render(<Button content="Pay rent" onPress={pay} {...state} />);
  fireEvent.click(screen.getByRole('button', { name: 'Pay rent' }));
  expect(pay).not.toHaveBeenCalled();
});

test('an arrow that is off, as at the start of a carousel, is still a button', () => {
  render(<ButtonIcon icon="caret-left-bold" aria-label="Previous" isDisabled />);
  screen.getByRole('button', { name: 'Previous' });
});

test('a main button that is off takes no press and says why, until it is on', () => {
  const pay = jest.fn();
  const { rerender } = render(<Button content="Pay" size="large" offReason="Enter an amount" onPress={pay} />);
  const button = screen.getByRole('button', { name: 'Pay', description: 'Enter an amount' });
  fireEvent.click(button);
  expect(pay).not.toHaveBeenCalled();

  rerender(<Button content="Pay" size="large" offReason={undefined} onPress={pay} />);
  expect(screen.queryByText('Enter an amount')).toBeNull();
  fireEvent.click(button);
  expect(pay).toHaveBeenCalledTimes(1);
});

const tap = (clientX: number, clientY: number) => ({ clientX, clientY, detail: 1, pointerType: 'touch' });
const click = (detail: number) => ({ ...tap(200, 700), detail, pointerType: 'mouse' });
const key = { detail: 0 };

function press(name: string, { pointerType, ...press }: Partial<ReturnType<typeof tap>>) {
  const event = new MouseEvent('click', { bubbles: true, ...press });
  fireEvent(screen.getByRole('button', { name }), Object.assign(event, { pointerType }));
}

function Steps({ onAgree }: { onAgree: () => void }) {
  const [isReading, setReading] = useState(false);
  return <Button content={isReading ? 'Agree' : 'Continue'} onPress={isReading ? onAgree : () => setReading(true)} />;
}

test.each([
  ['a double tap', 0, tap(200, 700), tap(206, 690)],
  ['a double click', 0, click(1), click(2)],
  ['two taps as far apart as small neighbors', 1, tap(164, 700), tap(200, 700)],
  ['two separate clicks', 1, click(1), click(1)],
  ['two presses of a key', 1, key, key],
])('when “Agree” takes the place of “Continue”, %s agrees %i times', (_, agreed, first, second) => {
  const agree = jest.fn();
  render(<Steps onAgree={agree} />);
  press('Continue', first);
  press('Agree', second);
  expect(agree).toHaveBeenCalledTimes(agreed);
});

function Receipt({ openTab }: { openTab: () => void }) {
  const [isDone, setDone] = useState(false);
  if (!isDone) return <Button content="Done" onPress={() => setDone(true)} />;
  return (
    <PressTarget aria-label="Travel" onPress={openTab}>
      {null}
    </PressTarget>
  );
}

test('hasty taps on “Done” don’t open the tab that comes in its place', () => {
  const openTab = jest.fn();
  render(<Receipt openTab={openTab} />);
  press('Done', tap(200, 700));
  press('Travel', tap(200, 700));
  press('Travel', tap(200, 700));
  expect(openTab).not.toHaveBeenCalled();
});

test('quick taps on a stepper all count', () => {
  const increment = jest.fn();
  render(<Stepper label="Guests" value={1} onIncrement={increment} />);
  for (let count = 0; count < 3; count += 1) press('Increment', tap(100, 300));
  expect(increment).toHaveBeenCalledTimes(3);
});

test('a button that starts to work says so, and keeps its name and the focus', () => {
  const { rerender } = render(<Button content="Pay rent" onPress={() => {}} />);
  const button = screen.getByRole('button', { name: 'Pay rent' });
  act(() => button.focus());
  rerender(<Button content="Pay rent" onPress={() => {}} isLoading />);
  expect(screen.getByRole('button', { name: 'Pay rent' })).toBe(document.activeElement);
  expect(button.getAttribute('aria-busy')).toBe('true');
});

test('a role by the phones’ own name is kept', () => {
  render(<Button content="Terms" accessibilityRole="link" onPress={() => {}} />);
  expect(screen.getByRole('link', { name: 'Terms' })).toBeTruthy();
});

test('an icon button without a press of its own leaves the press to what encloses it', () => {
  const open = jest.fn();
  render(
    <PressTarget onPress={open} aria-label="New card">
      <ButtonIcon icon="plus-bold" isInteractive={false} accessibilityLabel="Add card" />
    </PressTarget>,
  );
  expect(screen.getAllByRole('button')).toHaveLength(1);
  fireEvent.click(screen.getByLabelText('Add card'));
  expect(open).toHaveBeenCalledTimes(1);
});

test('the copy button says that it copied, takes no second press, and starts over', async () => {
  jest.useFakeTimers();
  const onSuccess = jest.fn();
  render(<CopyToClipboardButton text="ZM-10482" onSuccess={onSuccess} />);
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Copy' })));
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Copied' })));
  expect(mockCopyText.mock.calls).toEqual([['ZM-10482']]);
  expect(onSuccess).toHaveBeenCalledTimes(1);

  act(() => jest.advanceTimersByTime(3999));
  expect(screen.queryByRole('button', { name: 'Copy' })).toBeNull();
  act(() => jest.advanceTimersByTime(1));
  expect(screen.getByRole('button', { name: 'Copy' })).toBeTruthy();
  jest.useRealTimers();
});

test('Enter opens a link that is no plain text, such as a hotel in a list', () => {
  const open = jest.fn();
  render(
    <PressTarget role="link" aria-label="Maison Violette" onPress={open}>
      <Body.Md>Maison Violette</Body.Md>
    </PressTarget>,
  );
  const link = screen.getByRole('link');
  fireEvent.keyDown(link, { key: 'Enter' });
  fireEvent.keyUp(link, { key: 'Enter' });
  expect(open).toHaveBeenCalledTimes(1);
  fireEvent.keyDown(link, { key: ' ' });
  expect(open).toHaveBeenCalledTimes(1);
});

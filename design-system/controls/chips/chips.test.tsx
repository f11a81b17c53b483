import { fireEvent, render, screen } from '@testing-library/react';
import { ChipAssist } from './ChipAssist';
import { ChipFilter } from './ChipFilter';
import { ChipInput } from './ChipInput';
import { ChipMenuCore } from './ChipMenuCore';
import { ChipSelect } from './ChipSelect';

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

test('a filter that is on: its label and its cross are two buttons', () => {
  const open = jest.fn();
  const dismiss = jest.fn();
  const { rerender } = render(<ChipFilter content="Open now" hasX onPress={open} onDismiss={dismiss} />);
  expect(screen.getAllByRole('button')).toHaveLength(1);
  press('Open now');
  rerender(<ChipFilter content="Open now" hasX isSelected onPress={open} onDismiss={dismiss} />);
  press('Open now');
  press('Remove filter');
  expect([open.mock.calls.length, dismiss.mock.calls.length]).toEqual([2, 1]);
});

test('an entered value can only be taken out by its cross', () => {
  const change = jest.fn();
  render(<ChipInput content="Window seat" isSelected onPress={change} />);
  fireEvent.click(screen.getByText('Window seat'));
  expect(change).not.toHaveBeenCalled();
  press('Remove Window seat');
  expect(change).toHaveBeenCalledTimes(1);
});

test('a disabled chip takes no press, and a suggestion or a menu’s value is never called chosen or not', () => {
  const choose = jest.fn();
  render(
    <>
      <ChipSelect content="Sold out" isDisabled onPress={choose} />
      <ChipFilter content="Open now" isDisabled isSelected hasX onPress={choose} onDismiss={choose} />
      <ChipAssist content="Ask" {...{ isSelected: true }} onPress={choose} />
      <ChipMenuCore content="7 years" onPress={choose} />
    </>,
  );
  for (const name of ['Sold out', 'Open now', 'Remove filter']) press(name);
  expect(choose).not.toHaveBeenCalled();
  for (const name of ['Ask', '7 years']) {
    expect(screen.getByRole('button', { name }).getAttribute('aria-pressed')).toBeNull();
  }
});

import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { CodeField } from './CodeField';

test('the code can be typed at once and after a new one was sent, unless another screen has opened meanwhile', () => {
  const isFocused = jest.fn(() => true);
  const draw = (isSending: boolean) => (
    <NavigationContext value={{ isFocused } as never}>
      <CodeField value="" onChange={jest.fn()} onComplete={jest.fn()} isSending={isSending} />
    </NavigationContext>
  );
  const { rerender } = render(draw(false));
  const field = screen.getByRole('textbox', { name: 'Code' });
  const hasFocusAfterSending = () => {
    act(() => field.blur());
    rerender(draw(true));
    rerender(draw(false));
    return document.activeElement === field;
  };
  expect(document.activeElement).toBe(field);
  expect(hasFocusAfterSending()).toBe(true);
  isFocused.mockReturnValue(false);
  expect(hasFocusAfterSending()).toBe(false);
});

test.each([
  ['12', '123', '123'],
  ['12', '12३', '123'],
  ['123456', '1234567', '7'],
  ['12', '12345678', '345678'],
])('with %s in it, %s makes it %s', (value, typed, code) => {
  const onChange = jest.fn();
  render(<CodeField value={value} onChange={onChange} onComplete={jest.fn()} error="That code isn’t right." />);
  fireEvent.change(screen.getByRole('textbox', { name: 'Code' }), { target: { value: typed } });
  expect(onChange).toHaveBeenCalledWith(code);
});

test('a press on the boxes leaves the caret behind the digits', () => {
  render(<CodeField value="1234" onChange={jest.fn()} onComplete={jest.fn()} />);
  const field = screen.getByRole('textbox', { name: 'Code' }) as HTMLInputElement;
  fireEvent.mouseDown(field);
  field.setSelectionRange(0, 0);
  fireEvent.mouseUp(field);
  expect(field.selectionStart).toBe(4);
});

import { useKeptCaret as usePhoneCaret } from '@platform/keyboard/use-kept-caret.ts';
import { fireEvent, render, renderHook, screen } from '@testing-library/react';
import { useState } from 'react';
import { globalTheme } from '../../theme/theme-object';
import { getBorderColor } from './field-colors';
import { SELECTS_ON_FOCUS as SELECTS_ON_IPHONE } from './selects-on-focus.ios';
import { TextEntry } from './TextEntry';
import type { TextEntryProps } from './TextEntryBase';
import { TextEntryCurrency } from './TextEntryCurrency';
import { TextEntryEmail } from './TextEntryEmail';
import { TextEntryPassword } from './TextEntryPassword';
import { TextEntryWholeNumber } from './TextEntryWholeNumber';

const type = (element: HTMLElement, value: string) => fireEvent.change(element, { target: { value } });

/** What the browser does at a key press; "|" is the caret. It is in its place once this resolves. */
async function typeInto(field: HTMLInputElement, text: string) {
  const caret = text.indexOf('|');
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text.replace('|', ''));
  field.setSelectionRange(caret, caret);
  fireEvent.input(field);
}

test('an error is announced, and the field tells of it', () => {
  const entry = { label: 'Routing number', helperText: 'Nine digits' };
  const { rerender } = render(<TextEntry {...entry} />);
  expect(screen.queryByRole('alert')).toBeNull();
  rerender(<TextEntry {...entry} hasError helperText="One digit is missing" />);
  expect(screen.getByRole('alert').textContent).toBe('One digit is missing');
  const field = screen.getByRole('textbox', { name: 'Routing number' });
  expect(field.getAttribute('aria-invalid')).toBe('true');
  expect(document.getElementById(field.getAttribute('aria-describedby') ?? '')?.textContent).toBe(
    'One digit is missing',
  );
});

test('clearing empties the field, tells the owner and keeps the focus in the field', () => {
  const change = jest.fn();
  render(<TextEntry label="City" onChangeText={change} />);
  const field = screen.getByRole('textbox', { name: 'City' }) as HTMLInputElement;
  expect(screen.queryByRole('button')).toBeNull();
  type(field, 'New York');
  fireEvent.click(screen.getByRole('button', { name: 'Clear text' }));
  expect(field.value).toBe('');
  expect(change.mock.calls).toEqual([['New York'], ['']]);
  expect(document.activeElement).toBe(field);
});

test('an error of a field that a press leaves waits for the press, which would miss a control that it moves', () => {
  const leave = jest.fn();
  render(<TextEntry label="City" onBlur={leave} />);
  const field = screen.getByRole('textbox', { name: 'City' });
  fireEvent.mouseDown(document.body);
  fireEvent.blur(field);
  expect(leave).not.toHaveBeenCalled();
  fireEvent.mouseUp(document.body);
  expect(leave).toHaveBeenCalledTimes(1);
  // On a Mac, the menu to paste from takes the end of its press.
  fireEvent.mouseDown(field, { button: 2 });
  fireEvent.blur(field);
  expect(leave).toHaveBeenCalledTimes(2);
});

test('the mark that an iPhone dictates at stays in the field, and its owner gets the words alone', () => {
  const change = jest.fn();
  const { rerender } = render(<TextEntry label="Search" value="" onChangeText={change} />);
  const field = screen.getByRole('textbox', { name: 'Search' }) as HTMLInputElement;
  type(field, 'Ramen\uFFFC');
  expect(change).toHaveBeenCalledWith('Ramen');
  rerender(<TextEntry label="Search" value="Ramen" onChangeText={change} />);
  expect(field.value).toBe('Ramen\uFFFC');
  rerender(<TextEntry label="Search" value="Sushi" onChangeText={change} />);
  expect(field.value).toBe('Sushi');
});

function Search() {
  const [shown, setShown] = useState('sushi');
  const cross = { icon: 'x-bold', accessibilityButtonLabel: 'Clear search', isClear: true } as const;
  return (
    <TextEntry
      label="Search"
      value={shown}
      onFocus={() => setShown(shown)}
      actionRight={{ ...cross, onPress: () => setShown('') }}
    />
  );
}

test('clearing also empties a field that takes up its text when it gets the focus', () => {
  render(<Search />);
  fireEvent.click(screen.getByRole('button', { name: 'Clear search' }));
  expect(screen.getByRole('textbox', { name: 'Search' })).toHaveProperty('value', '');
});

test.each([false, true])(
  'the first press selects the text, the second places the caret (autoFocus: %s)',
  (autoFocus) => {
    render(<TextEntry label="Share" value="1650" autoFocus={autoFocus} selectTextOnFocus />);
    const field = screen.getByRole('textbox', { name: 'Share' }) as HTMLInputElement;
    const isCaretPlaced = fireEvent.mouseDown(field);
    expect([isCaretPlaced, field.selectionStart, field.selectionEnd]).toEqual([false, 0, 4]);
    expect(fireEvent.mouseDown(field)).toBe(true);
  },
);

test('a press places the caret in what was typed since the field got the focus', () => {
  render(<TextEntry label="Share" value="1650" autoFocus selectTextOnFocus />);
  const field = screen.getByRole('textbox', { name: 'Share' }) as HTMLInputElement;
  field.setSelectionRange(4, 4);
  expect(fireEvent.mouseDown(field)).toBe(true);
});

test('whoever looks something up in another window goes on where they were in an amount', () => {
  render(<TextEntry label="Share" value="1650" autoFocus selectTextOnFocus />);
  const field = screen.getByRole('textbox', { name: 'Share' }) as HTMLInputElement;
  field.setSelectionRange(4, 4);
  fireEvent.blur(field);
  fireEvent.blur(window);
  fireEvent.focus(field);
  expect(field.selectionStart).toBe(4);
  fireEvent.blur(field);
  fireEvent.focus(field);
  expect(field.selectionStart).toBe(0);
});

function Amount() {
  const [amount, setAmount] = useState('1000');
  return (
    <>
      <TextEntryCurrency label="Amount" value={amount} onChangeUnmasked={setAmount} />
      <output>{amount}</output>
    </>
  );
}

test('an amount is shown with its marks, and the owner gets the number', async () => {
  render(<Amount />);
  const field = screen.getByRole('textbox', { name: 'Amount' }) as HTMLInputElement;
  expect(field.value).toBe('$1,000');
  await typeInto(field, '$1,2|000');
  expect([field.value, screen.getByRole('status').textContent]).toEqual(['$12,000', '12000']);
  expect(field.selectionStart).toBe(3);
  // A deleted comma comes back. The next key must take the digit before it, and not the last one.
  for (const _ of ['once', 'again']) {
    await typeInto(field, '$12|000');
    expect([field.value, field.selectionStart]).toEqual(['$12,000', 3]);
  }
});

function Points() {
  const [points, setPoints] = useState(100);
  return (
    <TextEntryWholeNumber
      label="Points"
      value={points.toLocaleString('en-US')}
      onChangeText={(text) => setPoints(Number(text.replace(/\D/g, '')))}
    />
  );
}

test('the caret stays behind the typed digit when the owner formats the number', async () => {
  render(<Points />);
  const field = screen.getByRole('textbox', { name: 'Points' }) as HTMLInputElement;
  await typeInto(field, '12|00');
  expect([field.value, field.selectionStart]).toEqual(['1,200', 3]);
});

test('an iPhone selects the amount of a field that has the focus from the start', () => {
  const setSelection = jest.fn();
  SELECTS_ON_IPHONE.onFocus?.({ currentTarget: { setSelection }, nativeEvent: { text: '$1,650.00' } } as never);
  expect(setSelection).toHaveBeenCalledWith(0, 9);
});

test.each([
  ['$150', '$13|50', '$1,3|50'],
  ['(212) 550-134', '(212)|550-134', '(212|) 550-134'],
])('a phone puts the caret back behind the digit that it was behind: %s', (before, typed, after) => {
  const input = { setSelection: jest.fn() };
  const { result, rerender } = renderHook(({ shown }) => usePhoneCaret({ current: input as never }, shown), {
    initialProps: { shown: before },
  });
  const start = typed.indexOf('|');
  result.current({ nativeEvent: { text: typed.replace('|', ''), selection: { start, end: start } } } as never);
  rerender({ shown: after.replace('|', '') });
  expect(input.setSelection.mock.calls).toEqual([[after.indexOf('|'), after.indexOf('|')]]);
});

test.each([
  ['1250.50', '1,250.'],
  ['12.5⌫', '12'],
  ['12.⌫50', '1,250'],
])('digits behind a typed point don’t join a whole number (%s)', async (keys, shown) => {
  render(<Points />);
  const field = screen.getByRole('textbox', { name: 'Points' }) as HTMLInputElement;
  await typeInto(field, '|');
  for (const key of keys) await typeInto(field, key === '⌫' ? `${field.value.slice(0, -1)}|` : `${field.value}${key}|`);
  expect(field.value).toBe(shown);
});

test.each<[TextEntryProps, string]>([
  [{ autoCapitalize: 'characters' }, 'off'],
  [{ autoCapitalize: 'words' }, 'off'],
  [{ autoComplete: 'address-line2' }, 'off'],
  [{}, 'on'],
])('a keyboard corrects sentences, not names and codes (%j)', (entry, correction) => {
  render(<TextEntry label="Text" {...entry} />);
  expect(screen.getByLabelText('Text').getAttribute('autocorrect')).toBe(correction);
});

test('a password is hidden until the member asks to see it', () => {
  render(<TextEntryPassword label="Password" value="secret" />);
  const field = screen.getByLabelText('Password');
  expect(field.getAttribute('type')).toBe('password');
  fireEvent.click(screen.getByRole('button', { name: 'Show password' }));
  expect(field.getAttribute('type')).not.toBe('password');
  expect([field.getAttribute('autocapitalize'), field.getAttribute('autocorrect')]).toEqual(['none', 'off']);
  expect(screen.getByRole('button', { name: 'Hide password' })).toBeTruthy();
});

test('what is hidden in another field isn’t called a password, and no browser offers to save it as one', () => {
  render(<TextEntry label="Social Security number" value="123" secureTextEntry />);
  expect(screen.getByRole('button', { name: 'Show text' })).toBeTruthy();
  expect(screen.getByLabelText('Social Security number').getAttribute('autocomplete')).toBe('one-time-code');
});

const lock = { icon: 'lock-fill', onPress: () => {} };
test.each<[string, TextEntryProps, string | undefined]>([
  ['the caller’s action comes before the cross', { actionRight: lock }, 'Action'],
  ['the caller’s action stays when the cross is off', { actionRight: lock, hasActionRight: false }, 'Action'],
  ['a disabled field hides the caller’s action', { actionRight: lock, isDisabled: true }, undefined],
  ['a field that can’t be edited can’t be cleared', { editable: false }, undefined],
  ['the cross can be switched off', { hasActionRight: false }, undefined],
])('%s', (_, entry, name) => {
  render(<TextEntry label="Code" value="5B" {...entry} />);
  expect(screen.queryByRole('button')?.getAttribute('aria-label') ?? undefined).toBe(name);
});

test('an e-mail field stays one, whatever its caller asks for', () => {
  render(<TextEntryEmail label="E-mail" autoComplete="name" keyboardType="numeric" />);
  const field = screen.getByRole('textbox', { name: 'E-mail' });
  expect([field.getAttribute('type'), field.getAttribute('autocomplete')]).toEqual(['email', 'email']);
});

test.each([
  ['context', true, true, 'validation/foreground/contour/outline-error'],
  ['primary', false, false, 'element/foreground/contour/outline-alternate'],
  ['primary', true, false, 'action/foreground/contour/outline-primary'],
  ['context', true, false, 'action/foreground/contour/outline-context'],
  [undefined, true, false, 'element/foreground/contour/outline-alternate'],
] as const)('border with accent %s, focused %s, in error %s', (accent, isFocused, hasError, token) => {
  const theme = globalTheme.light;
  expect(getBorderColor(accent, theme, isFocused, hasError)).toBe(theme.newTheme.color[token]);
});

test.each([
  ['points that were proposed', TextEntryWholeNumber, '1,000'],
  // A form's field as well.
  ['an amount that was saved', (entry: TextEntryProps) => <TextEntry {...entry} type="currency" />, '$50.00'],
])('what is typed takes the place of %s', (_, Entry, value) => {
  const onFocus = jest.fn();
  render(<Entry label="Number" value={value} onFocus={onFocus} />);
  const field = screen.getByRole<HTMLInputElement>('textbox', { name: 'Number' });
  fireEvent.mouseDown(field);
  expect([field.selectionStart, field.selectionEnd]).toEqual([0, value.length]);
  expect(onFocus).toHaveBeenCalled();
});

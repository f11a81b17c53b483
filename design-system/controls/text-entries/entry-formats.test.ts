import { caretAfterFormatting } from '@platform/keyboard/caret-after-formatting';
import { formatEntry, unmaskEntry } from './entry-formats';

test.each([
  ['card', '4111111111111111', '4111 1111 1111 1111', '4111111111111111'],
  ['card', '378282246310005', '3782 822463 10005', '378282246310005'],
  ['phone', '5551234567', '(555) 123-4567', '5551234567'],
  ['phone', '555', '555', '555'],
  ['phone', '+1 555 123 4567', '(555) 123-4567', '5551234567'],
  ['phone', '15551234567', '(555) 123-4567', '5551234567'],
  ['phone', '+44 20 7946 0958', '+442079460958', '+442079460958'],
  ['phone', '\u202D+1\u00A0(555)\u00A0123\u20114567\u202C', '(555) 123-4567', '5551234567'],
  ['phone', '\u202D+44 20 7946 0958\u202C', '+442079460958', '+442079460958'],
  ['currency', '1234567.891', '$1,234,567.89', '1234567.89'],
  ['currency', '007', '$7', '7'],
  ['currency', '.5', '$0.5', '0.5'],
  ['currency', '$', '', ''],
  ['currency', '1.234,50 €', '$1,234.50', '1234.50'],
  ['currency', '948,5', '$948.5', '948.5'],
  ['currency', '$1,23', '$123', '123'],
  ['currency', 'Amt. due: 948.50', '$948.50', '948.50'],
  ['currency', 'Rent due Jan. 1: $1,650.00.', '$1,650.00', '1650.00'],
  ['currency', '$1,650 due 12/01', '$1,650', '1650'],
  ['currency', '$1,0a00', '$1,000', '1000'],
  ['currency', '١٬٢٥٠٫٥', '$1,250.5', '1250.5'],
  ['phone', '۵۵۵۱۲۳۴۵۶۷', '(555) 123-4567', '5551234567'],
  ['text', '९४१०३', '94103', '94103'],
  ['text', '12\u00A0Main\u00A0St', '12 Main St', '12 Main St'],
  ['text', '\u200Eada@zelk.\u200Btest', 'ada@zelk.test', 'ada@zelk.test'],
  ['password', 'my\u00A0secret', 'my\u00A0secret', 'my\u00A0secret'],
  ['text', ' as typed ', ' as typed ', ' as typed '],
] as const)('%s entry: %s shows %s and means %s', (type, typed, shown, value) => {
  expect(formatEntry(type, typed)).toBe(shown);
  expect(unmaskEntry(type, shown)).toBe(value);
});

test('the comma of a keypad without a point begins the cents', () => {
  expect(formatEntry('currency', '$948,')).toBe('$948');
  jest.spyOn(Number.prototype, 'toLocaleString').mockReturnValue('1,5');
  expect(formatEntry('currency', '$948,')).toBe('$948.');
  expect(formatEntry('currency', '$1,948.5,')).toBe('$1,948.5');
  jest.restoreAllMocks();
});

test.each([
  ['$948,|', '$948.|'],
  ['(555) 91|23-4567', '(555) 91|2-3456'],
  ['$1,29|34', '$12,9|34'],
  ['4111 111|', '4111 111|'],
  ['555|', '555|'],
  ['$1,2٩|34', '$12,9|34'],
])('the caret stays behind the typed character: %s becomes %s', (typed, expected) => {
  const caret = typed.indexOf('|');
  const shown = expected.replace('|', '');
  const position = caretAfterFormatting(typed.replace('|', ''), caret, shown);
  expect(`${shown.slice(0, position)}|${shown.slice(position)}`).toBe(expected);
});

import { NavigationContext } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { AccessibilityInfo, Dimensions } from 'react-native';
import { PageFooter } from '../screen/Page';
import { SheetPartial } from '../sheets/SheetPartial';
import { Box } from '../styles/Box';
import { ToolbarElevated } from '../surfaces/toolbar/ToolbarElevated';
import { globalTheme } from '../theme/theme-object';
import { Amount } from './Amount';
import { Announcement, IsCoveredContext } from './Announcement';
import { getSize, LabelMapping } from './avatar-text';
import { Body, Display, Heading, Label, Paragraph } from './families';

const lines = (element: HTMLElement) => getComputedStyle(element).getPropertyValue('-webkit-line-clamp');

/** What the last matching rule of the page's sheets says; the test browser itself works out no such values. */
function declared(element: HTMLElement, property: string) {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules]) as CSSStyleRule[];
  const values = rules
    .filter(({ selectorText }) => /^\.[^:]+$/.test(selectorText) && element.matches(selectorText))
    .map((rule) => new RegExp(`[ ;{]${property}: ?([^;]+);`).exec(rule.cssText)?.[1]);
  return values.filter(Boolean).at(-1);
}

test('headings and displays are announced as headers, other text is not', () => {
  render(
    <>
      <Heading.Xs>Payments</Heading.Xs>
      <Display.Sm>$2,140</Display.Sm>
      <Label.Md>Autopay</Label.Md>
    </>,
  );
  expect(screen.getAllByRole('heading').map((element) => element.textContent)).toEqual(['Payments', '$2,140']);
});

test('a phone’s screen reader says nothing of a screen that another one covers', () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  const page = (isFocused: boolean, text: string) => (
    <NavigationContext value={{ isFocused: () => isFocused } as never}>
      <Body.Md role="status">{text}</Body.Md>
    </NavigationContext>
  );
  const { rerender } = render(page(true, 'Due today'));
  rerender(page(false, 'On its way'));
  rerender(page(true, 'Paid'));
  expect(say.mock.calls).toEqual([['Due today'], ['Paid']]);
});

test('a phone’s screen reader says a total once, however often it is calculated, and nothing of it beneath a cover', () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockClear();
  const page = (total?: string, isCovered = false) => (
    <IsCoveredContext value={isCovered}>
      <Announcement>{total}</Announcement>
    </IsCoveredContext>
  );
  const { rerender } = render(page());
  for (const total of ['$20', undefined, '$20', '$25']) rerender(page(total));
  rerender(page('$0', true));
  expect(say.mock.calls).toEqual([['$20'], ['$25']]);
});

test('a phone’s screen reader doesn’t repeat a result when its details are there', () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockClear();
  const result = (details?: string) => (
    <Box role="status">
      <Body.Md>Payment canceled</Body.Md>
      {details && <Body.Sm>{details}</Body.Sm>}
    </Box>
  );
  const { rerender } = render(result());
  rerender(result('You won’t be charged.'));
  expect(say.mock.calls).toEqual([['Payment canceled'], ['You won’t be charged.']]);
});

test('zero is drawn, nothing is not', () => {
  const { container } = render(
    <>
      <Body.Sm>{0}</Body.Sm>
      <Body.Sm>{''}</Body.Sm>
      <Body.Sm />
    </>,
  );
  expect(container.childElementCount).toBe(1);
  expect(container.textContent).toBe('0');
});

test.each([
  ['stays in the line of its “PM”, also where a part of the text looks different', 1, '\u00a0'],
  ['may part from its “PM” where a line holds no more than a word', 3, ' '],
])('an hour %s', (_, fontScale, space) => {
  const get = jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 2, fontScale });
  const { container } = render(
    <Body.Md>
      Today at 9:30 PM, <Body.Md weight="emphasis">not 10:00 AM</Body.Md>
    </Body.Md>,
  );
  expect(container.textContent).toBe(`Today at 9:30${space}PM, not 10:00${space}AM`);
  get.mockRestore();
});

test('a linked text shows that it is held; a plain pressable one keeps its color', () => {
  const press = jest.fn();
  render(
    <>
      <Paragraph.Sm underline onPress={press}>
        Terms
      </Paragraph.Sm>
      <Paragraph.Sm onPress={press}>Plain</Paragraph.Sm>
    </>,
  );
  const color = (text: string) => getComputedStyle(screen.getByText(text)).color;
  const [link, plain] = [screen.getByText('Terms'), screen.getByText('Plain')];
  const atRest = color('Terms');
  fireEvent.mouseDown(link);
  fireEvent.mouseDown(plain);
  expect([color('Terms'), color('Plain')]).toEqual(['rgb(42, 47, 58)', atRest]);
  fireEvent.mouseUp(link);
  expect(color('Terms')).toBe(atRest);
});

test('lines and recording follow the properties', () => {
  render(
    <>
      <Body.Sm behavior="hug" numberOfLines={3}>
        hugs
      </Body.Sm>
      <Body.Sm ellipsize numberOfLines={2} mask>
        two lines
      </Body.Sm>
    </>,
  );
  const [hugs, two] = [screen.getByText('hugs'), screen.getByText('two lines')];
  expect(getComputedStyle(hugs).whiteSpace).toBe('nowrap');
  expect(lines(two)).toBe('2');
  expect([hugs.dataset.fsClass, two.dataset.fsClass]).toEqual(['fs-unmask', 'fs-mask']);
});

test('text grows with the reader, and what is large stops in time', () => {
  render(
    <>
      <Body.Md>body</Body.Md>
      <Heading.Md>heading</Heading.Md>
      <Heading.Md>Neighborhood favorites</Heading.Md>
      <Display.Md>display</Display.Md>
      <ToolbarElevated mainContent={<Heading.Xs>toolbar</Heading.Xs>} />
    </>,
  );
  const size = (text: string) => declared(screen.getByText(text), 'font-size');
  expect(['body', 'heading', 'Neighborhood favorites', 'display', 'toolbar'].map(size)).toEqual([
    '1rem',
    'min(1.25rem, 48px)',
    // Its longest word fits a line.
    'min(1.25rem, 36.36363636363636px)',
    'min(3rem, 60px)',
    'min(1.0625rem, 25.5px)',
  ]);
});

test.each([
  ['$2,140', '.00', 'min(3rem, 60px)'],
  // On a small phone, it would break before the last cent.
  ['$15,432', '.08', 'min(3rem, 56.470588235294116px)'],
])('%s%s stays on one line', (dollars, cents, fontSize) => {
  render(<Amount>{dollars + cents}</Amount>);
  expect(declared(screen.getByText(dollars), 'font-size')).toBe(fontSize);
});

test('text beside a main button grows less, but not in the sheets that open from there', async () => {
  render(
    <PageFooter>
      <Body.Md>total</Body.Md>
      <SheetPartial index={0}>
        <Body.Md>details</Body.Md>
      </SheetPartial>
    </PageFooter>,
  );
  expect(declared(screen.getByText('total'), 'font-size')).toBe('min(1rem, 28px)');
  expect(declared(await screen.findByText('details'), 'font-size')).toBe('1rem');
});

test('initials of an avatar', () => {
  expect([getSize('large'), getSize('enormous')]).toEqual(['content-3xl', 'content-3xl']);
  expect(LabelMapping.large).toBe(Label.Md);
  expect(globalTheme.light.newTheme.dimensions[getSize('2xl')]).toBe(64);
});

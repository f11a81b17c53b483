import { render, screen } from '@testing-library/react';
import { Heading } from '../../typography/families';
import { InteractiveRow } from './InteractiveRow';

const lines = (element: HTMLElement) => getComputedStyle(element).getPropertyValue('-webkit-line-clamp');

beforeAll(() => {
  document.documentElement.style.fontSize = '32px';
});

test('with larger text a row has room for the digits that tell two accounts apart', () => {
  render(
    <InteractiveRow
      middle={{
        header: { variant: 'utility-heading', heading: 'Checking ••••4321' },
        body: { variant: 'one-line-ellipsize', content: 'No fee' },
        height: 'content-4xl',
      }}
    />,
  );
  const name = screen.getByText('Checking ••••4321');
  expect(lines(name)).toBe('2');
  const block = name.parentElement?.parentElement as HTMLElement;
  expect([block.style.height, block.style.minHeight]).toEqual(['', '56px']);
});

test('a title that grows only so far keeps its lines, as its header has no room for more', () => {
  render(
    <Heading.Xs numberOfLines={2} maxFontSizeMultiplier={1.5}>
      Review and pay
    </Heading.Xs>,
  );
  expect(lines(screen.getByText('Review and pay'))).toBe('2');
});

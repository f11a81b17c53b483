import { render, screen } from '@testing-library/react';
import { InteractiveRow } from './InteractiveRow';

test('with larger text a row has room for the digits that tell two accounts apart', () => {
  document.documentElement.style.fontSize = '32px';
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
  expect(getComputedStyle(name).getPropertyValue('-webkit-line-clamp')).toBe('2');
  const block = name.parentElement?.parentElement as HTMLElement;
  expect([block.style.height, block.style.minHeight]).toEqual(['', '56px']);
});

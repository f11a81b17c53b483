import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { PaginatedCarousel } from './PaginatedCarousel';

test('turning back from the first page of a long loop shows the last one, which was not drawn yet', () => {
  Element.prototype.scrollTo = jest.fn();
  const data = Array.from({ length: 12 }, (_, index) => `Page ${index + 1}`);
  const { container } = render(
    <PaginatedCarousel data={data} width={100} loops renderItem={({ item }) => <Text>{item}</Text>} />,
  );
  expect(screen.getAllByText('Page 12')).toHaveLength(1);
  const row = container.querySelector('[tabindex="0"]') as Element;
  row.scrollLeft = 30;
  fireEvent.scroll(row);
  expect(screen.getAllByText('Page 12')).toHaveLength(2);
});

test('a browser’s screen reader says which page an arrow has led to', () => {
  const matchMedia = jest
    .spyOn(globalThis, 'matchMedia')
    .mockImplementation(() => ({ matches: true, addEventListener() {}, removeEventListener() {} }) as never);
  Element.prototype.scrollTo = jest.fn();
  const { container } = render(
    <PaginatedCarousel data={['a', 'b']} width={100} renderItem={({ item }) => <Text>{item}</Text>} />,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Next page' }));
  const row = container.querySelector('[tabindex="0"]') as Element;
  row.scrollLeft = 100;
  fireEvent.scroll(row);
  expect(container.querySelector('[aria-live]')?.textContent).toBe('Page 2 of 2');
  matchMedia.mockRestore();
});

import { render, renderHook, screen } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { useCardWidth } from '../../layout/use-card-width';
import { Heading } from '../../typography/families';
import { Button } from '../buttons/Button';
import { Thumbnail } from '../thumbnails/Thumbnail';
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

test('the icon of a row gives way to its words on a small phone', () => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 320, height: 693, scale: 2, fontScale: 1 });
  render(<InteractiveRow leading={<Thumbnail icon="bell-regular" testID="icon" />} middle="Notifications" />);
  expect(screen.queryByTestId('icon')).toBeNull();
});

test('the icon of a button gives way too, but not a lock that stands alone', () => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 320, height: 693, scale: 2, fontScale: 1 });
  render(
    <>
      <Button content="Pay $2,140.00" leftIcon="lock-fill" onPress={() => {}} />
      <Button content="" accessibilityLabel="Not open for booking" leftIcon="lock-fill" isDisabled />
    </>,
  );
  expect(screen.getAllByRole('button').map((button) => button.querySelectorAll('svg').length)).toEqual([0, 1]);
});

test('a card in a row grows with its words, but not beyond the phone', () => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 2, fontScale: 1 });
  const widthOf = (usual: number) => renderHook(() => useCardWidth(usual)).result.current;
  expect([widthOf(150), widthOf(200)]).toEqual([300, 310]);
});

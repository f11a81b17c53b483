import { render, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { HorizontalScroller } from './HorizontalScroller';
import { useChosenPlace } from './use-chosen-place';

const WIDTH = 100;
const DAYS = Array.from({ length: 14 }, (_, index) => `Day ${index + 1}`);

function Days({ chosen }: { chosen: string }) {
  const { chosenPlace, placeOf } = useChosenPlace(chosen);
  return (
    <HorizontalScroller chosenPlace={chosenPlace}>
      {DAYS.map((day) => (
        <Text key={day} onLayout={placeOf(day)}>
          {day}
        </Text>
      ))}
    </HorizontalScroller>
  );
}

test('a row opens with its chosen item in sight, however far along', async () => {
  // Everything is as wide as one item, and stands beside its siblings.
  jest.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(WIDTH);
  jest.spyOn(HTMLElement.prototype, 'offsetLeft', 'get').mockImplementation(function (this: HTMLElement) {
    return [...(this.parentElement?.children ?? [])].indexOf(this) * WIDTH;
  });
  globalThis.ResizeObserver = class {
    constructor(private readonly tell: (entries: object[]) => void) {}
    observe(target: Element) {
      this.tell([{ target }]);
    }
    unobserve() {}
  } as never;
  const scroll = jest.fn();
  Element.prototype.scroll = scroll;
  render(<Days chosen="Day 11" />);
  await waitFor(() => expect(scroll).toHaveBeenCalled());
  const { left } = scroll.mock.calls.at(-1)[0];
  expect(Math.abs(left - 10 * WIDTH)).toBeLessThan(WIDTH);
});

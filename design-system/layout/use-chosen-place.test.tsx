import { act, render, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { HorizontalScroller } from './HorizontalScroller';
import { useChosenPlace } from './use-chosen-place';

const WIDTH = 100;
const DAYS = Array.from({ length: 14 }, (_, index) => `Day ${index + 1}`);

function Days({ chosen, days = DAYS }: { chosen?: string; days?: string[] }) {
  const { chosenPlace, placeOf } = useChosenPlace(chosen);
  return (
    <HorizontalScroller chosenPlace={chosenPlace}>
      {days.map((day) => (
        <Text key={day} onLayout={placeOf(day)}>
          {day}
        </Text>
      ))}
    </HorizontalScroller>
  );
}

let scroll: jest.Mock;

beforeEach(() => {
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
  scroll = jest.fn();
  Element.prototype.scroll = scroll;
});

/** Until the items are measured and the row has gone where it wants to. */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 100)));

async function seeAt(index: number) {
  await waitFor(() => expect(scroll).toHaveBeenCalled());
  const { left } = scroll.mock.calls.at(-1)[0];
  expect(Math.abs(left - index * WIDTH)).toBeLessThan(WIDTH);
}

test('a row opens with its chosen item in sight, however far along, and is then left to the member', async () => {
  const { rerender } = render(<Days chosen="Day 11" />);
  await seeAt(10);
  await settle();

  // The member may have scrolled on by the time that others come.
  scroll.mockClear();
  rerender(<Days days={['Any day', ...DAYS]} chosen="Day 11" />);
  await settle();
  expect(scroll).not.toHaveBeenCalled();
});

test('an item that is chosen later is found where others have moved it', async () => {
  const { rerender } = render(<Days />);
  await settle();
  const days = ['Any day', 'Today', 'Tomorrow', ...DAYS];
  rerender(<Days days={days} />);
  rerender(<Days days={days} chosen="Day 11" />);
  await seeAt(13);
});

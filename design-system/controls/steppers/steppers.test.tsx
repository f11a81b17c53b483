import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import type { ReactNode } from 'react';
import type { Gesture } from 'react-native-gesture-handler';
import { locationSwitchAt } from './location-switch-motion';
import { Slider } from './Slider';
import { Stepper } from './Stepper';
import { stepBy, valueAt } from './slider-steps';

type ShownGesture = ReturnType<typeof Gesture.Race>;
const mockShown: { gesture?: ShownGesture } = {};
jest.mock('react-native-gesture-handler', () => ({
  ...jest.requireActual('react-native-gesture-handler'),
  GestureDetector({ gesture, children }: { gesture: ShownGesture; children: ReactNode }) {
    mockShown.gesture = gesture;
    return children;
  },
}));

test.each([
  [{ value: 1, min: 1, max: 4 }, [true, false]],
  [{ value: 5, min: 1, max: 4 }, [false, true]],
  [{ value: 2, min: 2, max: 2 }, [true, true]],
  [{ value: 2 }, [false, false]],
  [{ value: 2, disabled: true }, [true, true]],
])('%p disables [minus, plus]: %p', (stepper, disabled) => {
  render(<Stepper {...stepper} label="Guests" onIncrement={() => {}} onDecrement={() => {}} />);
  const guests = within(screen.getByRole('group', { name: 'Guests' }));
  const buttons = ['Decrement', 'Increment'].map((name) => guests.getByRole<HTMLButtonElement>('button', { name }));
  expect(buttons.map((button) => button.disabled)).toEqual(disabled);
});

const points = { min: 0, max: 24180, step: 500 };

test('a slider stops at its steps and at both ends', () => {
  expect([0, 0.011, 0.5, 0.999, 1].map((share) => valueAt(share, points))).toEqual([0, 500, 12000, 24000, 24180]);
  expect([stepBy(24180, -1, points), stepBy(24000, 1, points), stepBy(0, -1, points)]).toEqual([24000, 24180, 0]);
});

test('a slider is moved by keys', () => {
  const change = jest.fn();
  const complete = jest.fn();
  render(
    <Slider
      {...points}
      value={12000}
      onValueChange={change}
      onSlidingComplete={complete}
      accessibilityLabel="Points"
    />,
  );
  const slider = screen.getByRole('slider', { name: 'Points' });
  for (const key of ['ArrowRight', 'ArrowLeft', 'Home', 'End', 'a']) fireEvent.keyDown(slider, { key });
  expect(change.mock.calls.flat()).toEqual([12500, 11500, 0, 24180]);
  expect(complete.mock.calls.flat()).toEqual([12500, 11500, 0, 24180]);
});

test('a slider returns to its owner’s value when the owner refuses another', async () => {
  const refuse = jest.fn();
  render(<Slider value={50} max={100} onValueChange={refuse} accessibilityLabel="Points" />);
  const thumb = screen.getByRole('slider').lastElementChild as HTMLElement;
  const atOwnValue = thumb.style.transform;
  const { handlers } = mockShown.gesture?.toGestureArray()[0] ?? {};
  const finger = { x: 300 } as never;
  await act(async () => {
    handlers?.onStart?.(finger);
    handlers?.onUpdate?.(finger);
  });
  await act(async () => {
    handlers?.onEnd?.(finger, true);
    handlers?.onFinalize?.(finger, true);
    // Until the thumb has moved.
    await new Promise((resolve) => setTimeout(resolve, 300));
  });
  expect(refuse).toHaveBeenCalledWith(100);
  await waitFor(() => expect(thumb.style.transform).toBe(atOwnValue));
});

test.each([
  [0, { offset: 4, firstOpacity: 1, secondOpacity: 0.6 }],
  [0.5, { offset: 24, firstOpacity: 1, secondOpacity: 1 }],
  [1, { offset: 44, firstOpacity: 0.6, secondOpacity: 1 }],
])('the location switch at %f', (progress, look) => {
  expect(locationSwitchAt(progress)).toEqual(look);
});

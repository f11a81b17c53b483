// These run on the UI thread.

export const CARD_WIDTH = 248;
export const CARD_HEIGHT = 330;
export const STEPPER_TILT_DEG = 3;
/** How far a drag goes until the next card has reached the front. */
export const CAROUSEL_SPACING = 180;
export const RUBBER_BAND_FACTOR = 0.25;
export const DEFAULT_FRAME_MS = 16.67;

const SIDE_OFFSET = 44;
const MAX_STEP_SECONDS = 0.064;
const MAX_DRAG_TILT_DEG = 8;

export const SPRINGS = { layout: { omega: 16, zeta: 0.8 }, snapBack: { omega: 20, zeta: 0.7 } };
type SpringSetting = typeof SPRINGS.layout;

export const AXES = ['x', 'y', 'rot', 'scale', 'opacity'] as const;
export type CardPose = Record<(typeof AXES)[number], number>;

interface Cell {
  get(): number;
  set(value: number): void;
}

/** Position, velocity per second, and target. */
export type SpringAxis = Record<'pos' | 'vel' | 'tgt', Cell>;
export type CardSprings = Record<keyof CardPose, SpringAxis>;

/** 0 is the front. Cards after it take the odd slots, on the right; cards before it the even ones. */
export function cardSlot(index: number, frontIndex: number): number {
  'worklet';
  const distance = index - frontIndex;
  return distance > 0 ? 2 * distance - 1 : 2 * Math.abs(distance);
}

export function slotTargets(slot: number): CardPose {
  'worklet';
  if (slot === 0) return { x: 0, y: 0, rot: 0, scale: 1, opacity: 1 };
  if (slot > 2) return { x: 0, y: 0, rot: 0, scale: 0.88, opacity: 0 };
  const side = slot === 1 ? 1 : -1;
  return { x: side * SIDE_OFFSET, y: 8, rot: side * 8, scale: 0.88, opacity: 1 };
}

/** The targets of a card behind the front while that is dragged by `dx`. */
export function dragTargets(slot: number, dx: number): Partial<CardPose> {
  'worklet';
  if (slot > 2) return { opacity: 0 };
  const progress = Math.min(Math.abs(dx) / CAROUSEL_SPACING, 1);
  const pose = slotTargets(slot);
  if (slot !== (dx <= 0 ? 1 : 2)) return { ...pose, opacity: Math.max(0, 1 - 2 * progress) };
  const front = slotTargets(0);
  for (const axis of AXES) pose[axis] += (front[axis] - pose[axis]) * progress;
  return pose;
}

export function dragTilt(offset: number): number {
  'worklet';
  return Math.max(-1, Math.min(1, offset / (CARD_WIDTH / 2))) * MAX_DRAG_TILT_DEG;
}

/** An under-damped spring in closed form, so that a long frame moves it correctly in one step. */
export function stepSpring(
  current: number,
  target: number,
  velocity: number,
  omega: number,
  zeta: number,
  seconds: number,
) {
  'worklet';
  const distance = current - target;
  if (Math.abs(distance) < 0.01 && Math.abs(velocity) < 0.1) return { position: target, velocity: 0 };
  const time = Math.min(seconds, MAX_STEP_SECONDS);
  const damping = zeta * omega;
  const frequency = omega * Math.sqrt(1 - zeta * zeta);
  const decay = Math.exp(-damping * time);
  const cos = Math.cos(frequency * time);
  const sin = Math.sin(frequency * time);
  const b = (velocity + damping * distance) / frequency;
  return {
    position: target + decay * (distance * cos + b * sin),
    velocity: decay * ((b * frequency - damping * distance) * cos - (distance * frequency + damping * b) * sin),
  };
}

/** Returns whether the axis is still moving. */
export function stepAxis({ pos, vel, tgt }: SpringAxis, { omega, zeta }: SpringSetting, seconds: number): boolean {
  'worklet';
  const { position, velocity } = stepSpring(pos.get(), tgt.get(), vel.get(), omega, zeta, seconds);
  pos.set(position);
  vel.set(velocity);
  return position !== tgt.get() || velocity !== 0;
}

export function snapAxis({ pos, vel, tgt }: SpringAxis, value: number) {
  'worklet';
  pos.set(value);
  tgt.set(value);
  vel.set(0);
}

export function snapToSlot(springs: CardSprings, slot: number) {
  'worklet';
  const pose = slotTargets(slot);
  for (const axis of AXES) snapAxis(springs[axis], pose[axis]);
}

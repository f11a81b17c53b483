import { createHash } from 'node:crypto';
import { DAYLIGHTS, type Daylight, mix, PALETTES, type Palette } from './colors.ts';
import { type Art, mirror, type Point, times } from './shapes.ts';

export interface Random {
  range(from: number, to: number): number;
  int(from: number, to: number): number;
  chance(likelihood?: number): boolean;
  pick<Item>(items: readonly Item[]): Item;
  shuffle<Item>(items: readonly Item[]): Item[];
  /** Points anywhere in a rectangle. */
  spread(count: number, left: number, top: number, right: number, bottom: number): Point[];
  /** Points that cover a disc around the origin evenly. */
  scatter(count: number, radius: number): Point[];
}

/** What a composition is drawn from. Everything in it follows from the seed. */
export interface Scene extends Random, Palette {
  seed: string;
  light: Daylight;
  isMirrored: boolean;
  /** An outdoor color as it looks at the scene's time of day. */
  lit(color: string): string;
  /** Keeps lettering readable when the whole scene is mirrored. */
  readable(art: Art): Art;
}

/**
 * Draws on a stage that spans x -540 to 540 and y -60 to 460. Every shape of picture shows x -160 to 160 and
 * y 20 to 380, so the subject belongs there; the setting runs to the edges.
 */
export type Composition = (scene: Scene) => Art;

export const oneOf =
  (...compositions: Composition[]): Composition =>
  (scene) =>
    scene.pick(compositions)(scene);

/** Lays itself out in a frame that is centered on the origin and 200 units on its shorter side. Never mirrored. */
export type Graphic = (scene: Scene, width: number, height: number) => Art;

/** The item at an index that wraps around. */
export const cycle = <Item>(items: readonly Item[], index: number) => items[index % items.length] as Item;

const GOLDEN_ANGLE = 2.39996;

export function createRandom(key: string): Random {
  let state = createHash('sha256').update(key).digest().readUInt32BE();
  const range = (from: number, to: number) => {
    state = (state + 0x6d2b79f5) | 0;
    let bits = Math.imul(state ^ (state >>> 15), state | 1);
    bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61);
    return from + (((bits ^ (bits >>> 14)) >>> 0) / 2 ** 32) * (to - from);
  };
  const int = (from: number, to: number) => Math.floor(range(from, to + 1));
  return {
    range,
    int,
    chance: (likelihood = 0.5) => range(0, 1) < likelihood,
    pick: (items) => cycle(items, int(0, items.length - 1)),
    shuffle: (items) =>
      items
        .map((item) => ({ item, order: range(0, 1) }))
        .sort((a, b) => a.order - b.order)
        .map(({ item }) => item),
    spread: (count, left, top, right, bottom) => times(count, (): Point => [int(left, right), int(top, bottom)]),
    scatter(count, radius) {
      const start = range(0, 2 * Math.PI);
      return times(count, (index): Point => {
        const distance = radius * Math.sqrt((index + 0.5) / count);
        const angle = start + index * GOLDEN_ANGLE + range(-0.15, 0.15);
        return [Math.round(distance * Math.cos(angle)), Math.round(distance * Math.sin(angle))];
      });
    },
  };
}

export function createScene(motif: string, seed: string): Scene {
  const random = createRandom(`${motif}/${seed}`);
  // Palette and light depend on the seed alone, so one place keeps its colors across its gallery.
  const mood = createRandom(seed);
  const light = mood.pick(DAYLIGHTS);
  const isMirrored = random.chance();
  return {
    ...random,
    ...mood.pick(PALETTES),
    seed,
    light,
    isMirrored,
    lit: (color) => mix(color, light.zenith, light.dimming),
    readable: (art) => (isMirrored ? mirror(art) : art),
  };
}

/*
 * Draws two pictures of paying, a paper check and a transfer from a card to a phone. Both fill the
 * requested size with a backdrop and then place objects of fixed size around the origin, so a
 * larger area adds margin and not scale.
 */
import type { Graphic, Scene } from '../toolkit/scene.ts';
import { type Art, at, circle, line, rect, times } from '../toolkit/shapes.ts';

const INK = '#2B2D3A';
const PAPER = '#FFFDF8';
const FAINT = '#D9D3C7';
const BLUE = '#5B74F5';

/**
 * The origin is the centre of the picture, hence the shift by half the size.
 */
const backdrop = (width: number, height: number, fill: string) => rect(-width / 2, -height / 2, width, height, fill);

/** Looks like a QR code and encodes nothing. */
const trackingCode = (s: Scene): Art => [
  times(81, (cell) => s.chance() && rect((cell % 9) * 5, Math.floor(cell / 9) * 5, 5, 5, INK)),
  [
    [0, 0],
    [30, 0],
    [0, 30],
  ].map(([x = 0, y = 0]) => [rect(x, y, 15, 15, INK), rect(x + 3, y + 3, 9, 9, PAPER), rect(x + 5, y + 5, 5, 5, INK)]),
];

/**
 * The tracking code is 45 wide and ends at (132, 49), inside the paper's edge at (150, 66). Paper
 * and print share one wrapper, so they tilt together.
 */
export const check: Graphic = (s, width, height) => [
  backdrop(width, height, '#EADFC8'),
  at(
    0,
    0,
    [
      rect(-150, -66, 300, 132, PAPER, 8),
      line('M-130-44h70M-130-32h44', FAINT, 5),
      line('M-130 4h180M-130 44h120', FAINT, 2),
      line('M-126-6h104', INK, 6),
      line('M-124 36q10-22 16-4t14-4 14 0 22-2', BLUE, 2.5),
      rect(70, -50, 62, 24, '#EEF1FE', 4),
      line('M82-38h38', BLUE, 6),
      at(87, 4, trackingCode(s)),
    ],
    1,
    s.range(-4, -2),
  ),
];

/**
 * The dots grow from radius 3 to 6 towards the phone, which gives the direction without an arrow.
 */
export const transfer: Graphic = (s, width, height) => [
  backdrop(width, height, '#DCE8F7'),
  at(
    -105,
    0,
    [rect(-60, -38, 120, 76, INK, 9), rect(-46, -12, 20, 15, '#E3C27A', 3), line('M-44 22h52', FAINT, 4)],
    1,
    s.range(-9, -4),
  ),
  times(4, (index) => circle(-20 + index * 20, 0, 3 + index, BLUE)),
  rect(70, -78, 88, 156, INK, 14),
  rect(75, -73, 78, 146, PAPER, 10),
  circle(114, -16, 22, BLUE),
  line('M104-16l7 7 13-14', PAPER, 4),
  line('M94 26h40M102 40h24', FAINT, 5),
];

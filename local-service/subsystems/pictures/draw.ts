import { createHash } from 'node:crypto';

interface Picture {
  /** dining, fitness, travel … */
  subject: string;
  /** Whatever follows the subject in the address: each place gets a picture of its own. */
  variant: string;
  width: number;
  height: number;
}

/** From the light corner to the deep one. */
const TONES: Record<string, [string, string]> = {
  dining: ['#E9B76F', '#B4532B'],
  fitness: ['#9CC7B0', '#1F7460'],
  travel: ['#A9CDE8', '#2C6AA6'],
  home: ['#E4D3B4', '#A98553'],
  neighborhood: ['#A8D4CF', '#24756F'],
  pharmacy: ['#A6D6D9', '#1D6F7C'],
  ride: ['#C3B4EA', '#5B41A8'],
  grocery: ['#CBDD9B', '#5A7F2B'],
  coffee: ['#D9BC99', '#7A4B2C'],
  events: ['#F0A9C3', '#A32C66'],
  card: ['#6A85FF', '#14247E'],
};
const PAPER: [string, string] = ['#DCCFB2', '#877650'];

/** A soft picture in the subject's tones: light from one side, a few shapes out of focus. */
export function draw({ subject, variant, width, height }: Picture): string {
  const [light, deep] = TONES[subject] ?? PAPER;
  const dice = createHash('sha256').update(`${subject}/${variant}`).digest();
  const between = (index: number, from: number, to: number) => from + ((dice[index] ?? 0) / 255) * (to - from);
  const angle = between(0, 20, 70);
  const shapes = [1, 2, 3].map((index) => {
    const radius = between(index, 0.25, 0.55) * Math.max(width, height);
    const x = between(index + 4, -0.1, 1.1) * width;
    const y = between(index + 8, 0, 1.2) * height;
    const fill = index % 2 ? light : deep;
    return `<circle cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" r="${radius.toFixed(0)}" fill="${fill}" opacity=".35"/>`;
  });
  const blur = Math.max(width, height) / 9;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<defs><linearGradient id="g" gradientTransform="rotate(${angle.toFixed(0)} .5 .5)"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>
<filter id="f" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${blur.toFixed(0)}"/></filter></defs>
<rect width="100%" height="100%" fill="url(#g)"/><g filter="url(#f)">${shapes.join('')}</g></svg>`;
}

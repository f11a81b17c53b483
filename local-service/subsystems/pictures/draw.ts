import { createHash } from 'node:crypto';
import { scenes } from './scenes.ts';

interface Picture {
  /** dining, fitness, travel … */
  subject: string;
  /** Whatever follows the subject in the address: each place gets a picture of its own. */
  variant: string;
  width: number;
  height: number;
}

/** From the light to the deep one. */
const TONES: Record<string, [string, string]> = {
  card: ['#6A85FF', '#14247E'],
  coffee: ['#E2C8A6', '#7A4B2C'],
  dining: ['#EDBE78', '#B4532B'],
  events: ['#F3B2C8', '#8E2459'],
  fitness: ['#A9D2BC', '#1F7460'],
  grocery: ['#D3E3A4', '#5A7F2B'],
  home: ['#EBDCC0', '#A98553'],
  neighborhood: ['#B3DCD6', '#24756F'],
  pharmacy: ['#B2DEE0', '#1D6F7C'],
  ride: ['#C9BCEE', '#4B3694'],
  travel: ['#BFDCF0', '#2C6AA6'],
};
const PAPER: [string, string] = ['#DCCFB2', '#877650'];

/** The scenes are drawn on this sheet and cropped to the size that was asked for. */
const SHEET = { width: 600, height: 400 };

/** A small mark that can be read on light and on dark. */
const icon = (width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 24 24"><path fill="#5B74F5" d="M12 2c.9 5.6 4.4 9.1 10 10-5.6.9-9.1 4.4-10 10-.9-5.6-4.4-9.1-10-10 5.6-.9 9.1-4.4 10-10z"/></svg>`;

/** A picture in the subject's tones, lit from one corner; the same address always gives the same one. */
export function draw({ subject, variant, width, height }: Picture): string {
  if (subject === 'icon') return icon(width, height);
  const [light, deep] = TONES[subject] ?? PAPER;
  const bytes = createHash('sha256').update(`${subject}/${variant}`).digest();
  let next = 0;
  const dice = (from: number, to: number) => from + ((bytes[next++ % bytes.length] ?? 0) / 255) * (to - from);
  const angle = dice(25, 60).toFixed(0);
  const scene = scenes[subject]?.({ light, deep, dice }) ?? '';

  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${SHEET.width} ${SHEET.height}" preserveAspectRatio="xMidYMid slice">
<defs>
<linearGradient id="ground" gradientTransform="rotate(${angle} .5 .5)"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>
<radialGradient id="lamp" cx=".15" cy=".05" r="1"><stop stop-color="#fff" stop-opacity=".45"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="9"/></filter>
</defs>
<rect width="100%" height="100%" fill="url(#ground)"/>
${scene}
<rect width="100%" height="100%" fill="url(#lamp)"/>
</svg>`;
}

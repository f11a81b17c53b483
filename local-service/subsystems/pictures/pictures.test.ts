import { MOTIFS, type Motif } from './catalog.ts';
import { draw } from './draw.ts';

const SIZE = { width: 600, height: 400 };
const SEEDS = 'Alder Birch Cedar Dogwood Elm Fir Ginkgo Hazel Ivy Juniper'.split(' ');

test.each(MOTIFS.filter((motif) => motif !== 'icon/sparkle'))('%s is complete, stable and varies by seed', (motif) => {
  const drawAll = () => SEEDS.map((seed) => draw(motif, seed, SIZE));
  const pictures = drawAll();
  expect(pictures.join('').match(/.{20}(NaN|undefined|Infinity|false|\[object|>,<)/)?.[0]).toBeUndefined();
  expect(new Set(pictures).size).toBe(SEEDS.length);
  expect(drawAll()).toEqual(pictures);
});

test.each<Motif>(['logo/mark', 'logo/wordmark', 'card/gift', 'card/payment', 'product/grocery'])(
  '%s survives any name and never copies it into the markup',
  (motif) => {
    for (const name of ['"><script>alert(1)</script>', '寿司', 'constructor', 'I']) {
      expect(draw(motif, name, SIZE)).not.toMatch(/script|alert|NaN|undefined|Infinity/i);
    }
  },
);

test.each([
  ['Organic strawberries', 'strawberry'],
  ['cherry-tomatoes', 'tomato'],
  ['Whole milk', 'glass-of-milk'],
  ['running-shoe', 'running-shoe'],
])('the product %s shows the icon %s', (name, icon) => {
  const { icons } = require('@iconify-json/noto/icons.json');
  expect(draw('product/grocery', name, SIZE).includes(icons[icon].body)).toBe(true);
});

/** @jest-environment node */
import type { AddressInfo } from 'node:net';
import { serve } from '../../kit/server.ts';
import { Service } from '../../kit/service.ts';
import { MOTIFS, type Motif, pictureUrl } from './catalog.ts';
import { draw } from './draw.ts';
import { pictureRoutes } from './routes.ts';

const SIZE = { width: 600, height: 400 };
/**
 * Ten seeds, and the first test wants ten different pictures from them.
 */
const SEEDS = 'Alder Birch Cedar Dogwood Elm Fir Ginkgo Hazel Ivy Juniper'.split(' ');

test.each(MOTIFS.filter((motif) => !motif.startsWith('icon/')))(
  '%s is complete, stable and varies by seed',
  (motif) => {
    // Run twice, so that anything carried over from one drawing to the next shows up as a
    // difference.
    const drawAll = () => SEEDS.map((seed) => draw(motif, seed, SIZE));
    const pictures = drawAll();
    // Looks for values that slipped into the markup, and for `>,<`, which an array turned into a
    // string without a join leaves behind. The 20 characters before it make the failure message
    // show where it happened.
    expect(pictures.join('').match(/.{20}(NaN|undefined|Infinity|false|\[object|>,<)/)?.[0]).toBeUndefined();
    expect(new Set(pictures).size).toBe(SEEDS.length);
    expect(drawAll()).toEqual(pictures);
  },
);

test.each<Motif>(['logo/mark', 'logo/wordmark', 'card/gift', 'card/payment', 'product/grocery'])(
  '%s survives any name and never copies it into the markup',
  (motif) => {
    // Markup, letters outside the Latin alphabet, a key that every plain object inherits, and a
    // single letter.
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
  // Compares with the icon's whole body, so the right drawing must be there and not just its name.
  const { icons } = require('@iconify-json/noto/icons.json');
  expect(draw('product/grocery', name, SIZE).includes(icons[icon].body)).toBe(true);
});

describe('over HTTP', () => {
  const service = new Service({ routes: pictureRoutes, contentFields: [], socket: null, memberOf: () => '' });
  const server = serve(service, {}, null);
  const get = (path: string) => fetch(`http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`);
  // Port 0 lets the system choose a free one, so `get` reads the port only when it is called.
  beforeAll(() => new Promise<void>((done) => server.listen(0, done)));
  afterAll(() => new Promise((done) => server.close(done)));

  test.each([
    [pictureUrl('logo', 'mark', 'Salt & Pepper / 100%', { width: 90, height: 120 }), 'width="90" height="120"'],
    [pictureUrl('portrait', 'person', 'ada'), 'width="400" height="400"'],
    ['/-/pictures/dish/sushi/sora?w=-5&h=Infinity', 'width="600" height="400"'],
  ])('%s is drawn with %s', async (path, size) => {
    // The cases cover a seed with a slash and a percent sign, a default size, and sizes that can't
    // be used.
    expect(await (await get(path)).text()).toContain(size);
  });

  test('an unknown kind is logged as an unknown path, which fails a journey', async () => {
    expect((await get('/-/pictures/dish/haggis/sora')).status).toBe(501);
    // The last entry is the request made just above.
    expect(service.log.entries.at(-1)?.unknown).toBe(true);
  });
});

/*
 * Turns a motif, a seed and a size into a complete SVG document. `draw` makes a scene from motif
 * and seed, then looks for the motif among the graphics and after that among the compositions. A
 * graphic is told how large its frame is and fills it; a composition knows nothing of the size,
 * and `svg` shows a smaller or larger part of it.
 */
import type { Motif, PictureKind, PictureSize, PictureSubject } from './catalog.ts';
import { calendar, giftCard, mark, paymentCard, sparkle, wordmark } from './subjects/brands.ts';
import * as car from './subjects/car.ts';
import * as counterDishes from './subjects/counter-dishes.ts';
import * as destination from './subjects/destination.ts';
import * as dining from './subjects/dining.ts';
import * as event from './subjects/event.ts';
import * as exteriors from './subjects/exteriors.ts';
import * as fitness from './subjects/fitness.ts';
import { goods } from './subjects/goods.ts';
import * as home from './subjects/home.ts';
import * as hotel from './subjects/hotel.ts';
import * as mains from './subjects/mains.ts';
import * as payment from './subjects/payment.ts';
import { man, woman } from './subjects/portrait.ts';
import { product } from './subjects/product.ts';
import * as shop from './subjects/shop.ts';
import * as travel from './subjects/travel.ts';
import { type Composition, createScene, type Graphic } from './toolkit/scene.ts';
import { type Art, markup, mirror } from './toolkit/shapes.ts';

/**
 * These get a frame to fill. All other subjects fall to COMPOSITIONS through the Exclude there, so
 * each subject belongs to exactly one table.
 */
type GraphicSubject = 'product' | 'goods' | 'logo' | 'card' | 'portrait' | 'payment' | 'icon';
/** A kind that is in the catalog but has no drawing doesn't compile. */
type Drawings<Subjects extends PictureSubject, Drawing> = {
  [Subject in Subjects]: Record<PictureKind<Subject>, Drawing>;
};

/**
 * Each module's exports serve as its kinds. Names with a hyphen can't be plain exported
 * identifiers, so those are mapped by hand, as are `room` and `street`.
 */
const COMPOSITIONS: Drawings<Exclude<PictureSubject, GraphicSubject>, Composition> = {
  dish: { ...mains, ...counterDishes },
  dining,
  fitness,
  hotel: { ...hotel, room: hotel.guestRoom },
  destination: { ...destination, 'old-town': destination.oldTown },
  travel,
  home: { ...home, ...exteriors, 'living-room': home.livingRoom },
  car,
  event,
  shop: { ...shop, street: shop.shopStreet },
};

const GRAPHICS: Drawings<GraphicSubject, Graphic> = {
  product: { grocery: product('grocery'), health: product('health'), merch: product('merch') },
  goods,
  logo: { mark, wordmark },
  card: { payment: paymentCard, gift: giftCard },
  portrait: { person: (s, ...frame) => s.pick([woman, man])(s, ...frame), woman, man },
  payment,
  icon: { sparkle, calendar },
};

/**
 * Undefined means that the motif isn't in this table, which is how `draw` moves on to the next
 * one.
 */
function find<Drawing>(drawings: Record<string, Record<string, Drawing>>, motif: Motif): Drawing | undefined {
  const [subject = '', kind = ''] = motif.split('/');
  return drawings[subject]?.[kind];
}

/**
 * Zero is the middle across. With 600 by 400, a center of 200 and a shown height of 380, the width
 * is 570 and the viewBox is "-285 10 570 380".
 */
function svg({ width, height }: PictureSize, centerY: number, shownHeight: number, art: Art): string {
  const shownWidth = (shownHeight * width) / height;
  const viewBox = [-shownWidth / 2, centerY - shownHeight / 2, shownWidth, shownHeight].join(' ');
  const namespaces = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"';
  return `<svg ${namespaces} width="${width}" height="${height}" viewBox="${viewBox}" preserveAspectRatio="xMidYMid slice" stroke-linecap="round" stroke-linejoin="round">${markup(art)}</svg>`;
}

/** The same motif and seed always give the same picture; the size only decides how much of the setting shows. */
export function draw(motif: Motif, seed: string, size: PictureSize): string {
  // Knows nothing of the size, so the seed's choices are the same at every size.
  const scene = createScene(motif, seed);
  const aspect = size.width / size.height;

  const graphic = find<Graphic>(GRAPHICS, motif);
  if (graphic) {
    // The shorter side is always 200 units: 634 by 400 gives a frame of 317 by 200, and 100 by 200
    // gives 200 by 400.
    const height = Math.max(200, 200 / aspect);
    return svg(size, 0, height, graphic(scene, height * aspect, height));
  }

  const composition = find<Composition>(COMPOSITIONS, motif);
  if (!composition) throw new Error(`No drawing for ${motif}`);
  const art = composition(scene);
  // Tall enough to keep the subject's width in view, but never past the stage's edges.
  const height = Math.min(Math.max(380, 330 / aspect), 520, 1080 / aspect);
  // At 600 by 400 the height is 380; at 1200 by 200 the stage's width of 1080 limits it to 180.
  // Only compositions are mirrored, so lettering in a graphic is never reversed.
  return svg(size, 200, height, scene.isMirrored ? mirror(art) : art);
}

import { formatCents } from '@core/services/format/money';
import bwipjs from 'bwip-js/node';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { BARCODES, faceplateUrl, findBrand } from './brands.ts';
import { findGift, type GiftCard } from './cards.ts';

export const GIFT_PATH = '/gift';

const GONE = () =>
  page('This gift isn’t available', '<p>The person who sent it may have taken it back. Check with them.</p>', 404);

function look(card: GiftCard) {
  const brand = findBrand(card.brandId);
  if (!brand) return undefined;
  const title = `A gift card for you: ${formatCents(card.valueCents)}`;
  const face = `<p><img src="${faceplateUrl(brand)}" alt="${escapeHtml(brand.name)} gift card" style="width:100%;border-radius:16px"></p>`;
  return { title, face };
}

/** On white, also in dark mode: scanners need dark bars on a light ground. */
function barcode({ brandId, code }: GiftCard): string {
  const type = findBrand(brandId)?.barcodeType;
  if (!type) return '';
  const bcid = BARCODES[type];
  const svg = bwipjs.toSVG({ bcid, text: code, height: 15, includecheck: bcid === 'code93' });
  const sized = svg.replace(
    '<svg ',
    '<svg role="img" aria-label="Barcode" style="display:block;width:100%;height:140px" ',
  );
  return `<div style="background:#fff;padding:20px;border-radius:16px">${sized}</div>`;
}

function showCode(card: GiftCard) {
  const groups = card.code.replace(/(\d{4})(?=\d)/g, '$1 ');
  const pin = card.pin ? `<p>PIN<br><strong>${card.pin}</strong></p>` : '';
  return `${barcode(card)}<div class="card"><p>Card number<br><strong>${groups}</strong></p>${pin}</div>
<p>Keep this link. You’ll need it to see your card again.</p>`;
}

/** Opening the link shows the card's face; its number only follows a press, so that a link preview can't use it up. */
function showGift({ world, params: { token = '' }, method }: Exchange) {
  const card = findGift(world, token);
  const shown = card && look(card);
  if (!shown) return GONE();
  if (method === 'POST' && card.status === 'ACTIVE') card.status = 'CLAIMED';
  const content =
    card.status === 'ACTIVE' ? '<form method="post"><button>Open your gift</button></form>' : showCode(card);
  return page(shown.title, shown.face + content);
}

export const giftPageRoutes: Route[] = (['GET', 'POST'] as const).map((method) => ({
  host: 'web',
  method,
  path: `${GIFT_PATH}/:token`,
  handle: showGift,
}));

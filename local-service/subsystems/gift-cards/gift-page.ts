import bwipjs from 'bwip-js/node';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { formatDollars } from '../rent/pay.ts';
import { faceplateUrl, findBrand } from './brands.ts';
import { findGift, type GiftCard } from './cards.ts';

export const GIFT_PATH = '/gift';

const GONE = () =>
  page('This gift isn’t available', '<p>The person who sent it may have taken it back. Check with them.</p>', 404);

function look(card: GiftCard) {
  const brand = findBrand(card.brandId);
  if (!brand) return undefined;
  const title = `A ${formatDollars(card.valueCents)} gift card for you`;
  const face = `<p><img src="${faceplateUrl(brand)}" alt="${escapeHtml(brand.name)} gift card" style="width:100%;border-radius:16px"></p>`;
  return { title, face };
}

/** Always a QR code: it is read from a phone's or a laptop's screen. */
const barcode = (code: string) =>
  `<div style="background:#fff;padding:20px;border-radius:16px;max-width:200px;margin:0 auto">${bwipjs.toSVG({ bcid: 'qrcode', text: code })}</div>`;

function showCode({ code, pin }: GiftCard) {
  const groups = code.replace(/(\d{4})(?=\d)/g, '$1 ');
  return `${barcode(code)}<div class="card"><p>Card number<br><strong>${groups}</strong></p>${pin ? `<p>PIN<br><strong>${pin}</strong></p>` : ''}</div>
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

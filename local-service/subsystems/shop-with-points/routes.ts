import { page, partnerPage } from '../../kit/page.ts';
import type { Answer, Route } from '../../kit/types.ts';

export const SHOP_PATHS = { amazon: '/shop/amazon', amazonLink: '/shop/amazon/link', terms: '/shop/terms' };

const AMAZON = { name: 'Amazon', hue: 70 };

const website = (path: string, handle: () => Answer): Route => ({ host: 'web', method: 'GET', path, handle });

export const shopWithPointsRoutes: Route[] = [
  website(SHOP_PATHS.amazon, () =>
    partnerPage(
      AMAZON,
      'Shop with Zelk Points',
      '<p>Shopping happens on the partner’s own site, which isn’t part of this demo.</p>',
    ),
  ),
  website(SHOP_PATHS.amazonLink, () =>
    partnerPage(
      AMAZON,
      'Link Zelk Points',
      '<p>Linking happens on the partner’s own site, which isn’t part of this demo.</p>',
    ),
  ),
  website(SHOP_PATHS.terms, () =>
    page(
      'Shop with points terms',
      '<p>Points come out of your balance when you check out. If you return a purchase, the points you used go back to your account.</p>',
    ),
  ),
];

import { page, partnerPage } from '../../kit/page.ts';
import type { Answer, Route } from '../../kit/types.ts';
import { AMAZON, AMAZON_LINK_PATH, amazonLinkRoutes } from './linking.ts';

export const SHOP_PATHS = { amazon: '/shop/amazon', amazonLink: AMAZON_LINK_PATH, terms: '/shop/terms' };

const website = (path: string, handle: () => Answer): Route => ({ host: 'web', method: 'GET', path, handle });

export const shopWithPointsRoutes: Route[] = [
  website(SHOP_PATHS.amazon, () =>
    partnerPage(
      AMAZON,
      'Shop with Zelk Points',
      '<p>Shopping happens on the partner’s own site, which isn’t part of this demo.</p>',
    ),
  ),
  ...amazonLinkRoutes,
  website(SHOP_PATHS.terms, () =>
    page(
      'Shop with points terms',
      '<p>Points come out of your balance when you check out. If you return a purchase, the points you used go back to your account.</p>',
    ),
  ),
];

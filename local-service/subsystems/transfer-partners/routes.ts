import type { Route } from '../../kit/types.ts';
import { partnerRecordOf } from './content.ts';
import { directEarnRoutes } from './direct-earn.ts';
import { linkingRoutes } from './linking.ts';
import { partnerCardRoutes } from './partner-cards.ts';
import { PARTNERS } from './partners.ts';
import { statusMatchRoutes } from './status-match.ts';
import { transferRoutes } from './transfers.ts';

export const transferPartnerRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/public/point-transfer/loyalty-partners',
    auth: false,
    handle: () => PARTNERS.map(partnerRecordOf),
  },
  ...linkingRoutes,
  ...transferRoutes,
  ...directEarnRoutes,
  ...statusMatchRoutes,
  ...partnerCardRoutes,
];

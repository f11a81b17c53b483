import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { closeAccount, closureSummary } from './closure.ts';
import { documentRoutes } from './documents.ts';
import { firstSteps } from './first-steps.ts';
import { scheduledPaymentsOf } from './scheduled-payments.ts';
import { webSessionRoutes } from './web-sessions.ts';
import { accountOf } from './world.ts';

const FEATURES = ['INSTANT_LINK', 'CREDIT_EDUCATION', 'NEIGHBORHOOD_BENEFITS'];

const nothing = z.strictObject({});
const feedback = z.strictObject({ rating: z.int().min(1).max(5), message: z.string() });

/** 9 to 21 o'clock where the office is. */
const OPENS = 'T09:00:00-05:00';
const CLOSES = 'T21:00:00-05:00';

function switchFeature({ world, memberId, params }: Exchange, isOn: boolean) {
  const feature = params.feature ?? '';
  if (!FEATURES.includes(feature)) throw refuse({ status: 404, code: 'FEATURE_NOT_FOUND' });
  const account = accountOf(world, memberId);
  const others = account.switchedOff.filter((name) => name !== feature);
  account.switchedOff = isOn ? others : [...others, feature];
}

export const accountAreaRoutes: Route[] = [
  ...documentRoutes,
  ...webSessionRoutes,
  {
    host: 'api',
    method: 'GET',
    path: '/feature/subscription',
    handle: ({ world, memberId }) => {
      const { switchedOff } = accountOf(world, memberId);
      // Credit education is on for whoever has never switched it.
      const known = FEATURES.filter((feature) => feature !== 'CREDIT_EDUCATION' || switchedOff.includes(feature));
      return { features: known.map((feature) => ({ feature, subscribed: !switchedOff.includes(feature) })) };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/feature/:feature/subscription',
    body: nothing,
    handle: (exchange) => switchFeature(exchange, true),
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/feature/:feature/subscription',
    handle: (exchange) => switchFeature(exchange, false),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/public/customer-service/hours',
    auth: false,
    handle: ({ now }) => {
      const day = now().toISOString().slice(0, 10);
      return {
        cxBusinessHour: {
          openTime: day + OPENS,
          closeTime: day + CLOSES,
          availableContactMethods: ['PHONE', 'EMAIL', 'REQUEST_FORM'],
        },
      };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/resident/feedback',
    body: feedback,
    handle: ({ world, memberId, body, now }: Exchange<z.infer<typeof feedback>>) => {
      accountOf(world, memberId).feedback.push({ ...body, at: now().toISOString() });
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/user-onboarding',
    handle: firstSteps,
  },
  {
    host: 'api',
    method: 'GET',
    path: '/payment/scheduled',
    handle: ({ world, memberId }) => ({
      payments: scheduledPaymentsOf(world, memberId).map(({ stop, ...payment }) => payment),
    }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/user/account/closure',
    handle: closureSummary,
  },
  {
    host: 'api',
    method: 'POST',
    path: '/user/account/closure',
    body: nothing,
    handle: closeAccount,
  },
];

import { makeStandIn } from './stand-in';

export const cardSwitchingKit = makeStandIn((sessionId, status) =>
  fetch(`/-/partner/card-switching/sessions/${encodeURIComponent(sessionId)}`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ status }),
  }),
);

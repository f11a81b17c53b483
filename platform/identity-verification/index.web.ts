import { makeStandIn } from './stand-in';

export const identityVerificationKit = makeStandIn(async (question) => window.confirm(question));

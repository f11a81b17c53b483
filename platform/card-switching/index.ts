import { makeStandIn } from './stand-in';

export const cardSwitchingKit = makeStandIn(async () => {});

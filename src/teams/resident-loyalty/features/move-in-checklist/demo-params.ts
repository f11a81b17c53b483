import type { DemoParams } from '@core/services/navigation/route-params';

const unitUuid = '5e1f7c20-3a64-4b9d-8e52-000000005023';

export const demoParams: DemoParams = {
  MoveInChecklist: {
    // Eli has a lease, but hasn't added his home yet.
    member: 'eli',
    async params(ask) {
      await ask('POST', `/unit/${unitUuid}/connect`, {});
      return undefined;
    },
    shows: 'Add renters insurance',
  },
};

import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  StatusMatchForm: { params: { recordId: 'flying-blue' }, shows: 'Request Flying Blue Silver' },
  StatusMatchSuccess: {
    params: { recordId: 'flying-blue', confirmationText: 'We’ll email you soon.' },
    shows: 'Benefit request received',
  },
};

import type { AskService, DemoParams } from '@core/services/navigation/route-params';

async function linkVenmo(ask: AskService) {
  await ask('POST', '/venmo/linked-accounts', {
    paymentMethodId: 'demo',
    userName: 'dev-raman',
    status: 'APPROVED',
    payerInfo: { email: '', externalId: '', firstName: '', lastName: '', phoneNumber: '' },
  });
  return undefined;
}

export const demoParams: DemoParams = {
  SelectVenmoRecipient: { params: linkVenmo, shows: 'Rosa Petrakis' },
  VenmoEnterAmount: {
    params: linkVenmo,
    from: { screen: 'SelectVenmoRecipient', params: undefined, press: [/Rosa Petrakis/] },
    shows: 'Note (optional)',
  },
};

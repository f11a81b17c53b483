import type { Transfer } from '@core/features/transfer-partners/types';
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  TransferPartner: { params: { recordId: 'flying-blue' }, shows: 'Transfer bonus' },
  PartnerSettings: { params: { recordId: 'aeroplan' }, shows: 'Automatic transfers' },
  TransferPartnerLinking: { params: { recordId: 'etihad' }, shows: 'Link Etihad' },
  PointsCredentialCatcher: { params: { recordId: 'alaska' }, shows: 'Link Alaska' },
  TransferPoints: { params: { recordId: 'aeroplan' }, shows: 'Points to transfer' },
  TransferComplete: {
    async params(ask) {
      const { transactionId } = await ask<Transfer>('POST', '/loyalty/wallet/exchange', {
        lpId: '0062',
        partnerType: 'POINTS_DOT_COM',
        amount: 1000,
        token: null,
        extraDeviceInfo: { activateStatusMatch: false, deviceTokens: [] },
        configID: 0,
        activateStatusMatch: false,
      });
      return { recordId: 'aeroplan', transactionId };
    },
    shows: 'Transfer complete',
  },
};

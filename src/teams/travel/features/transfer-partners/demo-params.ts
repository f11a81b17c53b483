import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  TransferPartner: { params: { recordId: 'flying-blue' }, shows: 'Transfer bonus' },
  PartnerSettings: { params: { recordId: 'aeroplan' }, shows: 'Automatic transfers' },
  TransferPartnerLinking: { params: { recordId: 'etihad' }, shows: 'Link Etihad' },
  PointsCredentialCatcher: { params: { recordId: 'alaska' }, shows: 'Link Alaska' },
  TransferPoints: { params: { recordId: 'aeroplan' }, shows: 'Points to transfer' },
  TransferComplete: { params: { recordId: 'aeroplan' }, shows: 'We couldn’t find this transfer' },
};

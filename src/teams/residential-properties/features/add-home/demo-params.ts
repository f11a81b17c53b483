import type { DemoParams } from '@core/services/navigation/route-params';

const unitUuid = '5e1f7c20-3a64-4b9d-8e52-000000002133';
const contact = { type: 'PHONE', value: '(•••) •••-0190' } as const;

export const demoParams: DemoParams = {
  UnitOtpContacts: { params: { unitUuid, maskedUnitContactData: [contact] }, shows: '0190' },
  UnitOtpConfirm: { params: { unitUuid, contact: { ...contact, index: 0 } }, shows: '0190' },
};

import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  InvoiceDetails: { params: { invoiceId: 'invoice-venmo-30' }, shows: 'Return fee' },
  InvoicePaymentSuccess: {
    params: {
      invoice: { id: 'invoice-venmo-30', status: 'open' },
      paymentMethod: { id: 3101, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' },
    },
    shows: 'Payment submitted',
  },
};

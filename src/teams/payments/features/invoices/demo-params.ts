/*
 * Supplies sample route params for two invoice screens, each with a text expected there.
 */
import type { Cents } from '@core/services/format/money';
import type { DemoParams } from '@core/services/navigation/route-params';

/**
 * The success params hold both an invoice and a payment method, since that screen leaves when
 * either is absent. Amounts are in cents: 1345_00 is $1,345.00.
 */
export const demoParams: DemoParams = {
  InvoiceDetails: { params: { invoiceId: 'invoice-venmo-parking' }, shows: 'Return fee' },
  InvoicePaymentSuccess: {
    params: {
      invoice: {
        id: 'invoice-venmo-30',
        invoiceNumber: 'INV-240604-1320',
        status: 'open',
        amountRemainingCents: 1345_00 as Cents,
        lineItems: [{ type: 'fee', description: 'Return fee', amountCents: 25_00 as Cents }],
      },
      paymentMethod: { id: 3101, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' },
    },
    shows: 'Payment submitted',
  },
};

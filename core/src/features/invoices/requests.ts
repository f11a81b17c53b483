import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { getInvoiceStatus, splitInvoices } from './rules';
import type { HousingInvoice, InvoicePayment } from './types';

const invoiceSchema = s.object<HousingInvoice>({
  id: s.string,
  status: s.openEnum('open', 'processing', 'paid'),
  invoiceType: s.optional(s.string),
  amountRemainingCents: s.optional(s.number),
  totalAmountCents: s.optional(s.number),
  lineItems: s.optional(s.array(s.object({ type: s.optional(s.string), amountCents: s.optional(s.number) }))),
});

const request = { auth: true, svc: Svc.Payment };

export const invoiceApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['Invoices', 'PaymentHistory'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getInvoices: build.query<{ invoices: HousingInvoice[] }, { status: string[]; type: string[] }>({
        query: ({ status, type }) => ({
          method: 'get',
          url: '/invoices',
          params: { status: status.join(','), type: type.join(',') },
          schema: s.object({ invoices: s.withDefault(s.array(invoiceSchema), []) }),
          ...request,
        }),
        // A payment that the bank returns becomes one.
        providesTags: ['Invoices', 'PaymentHistory'],
      }),
      getInvoice: build.query<HousingInvoice, string>({
        query: (id) => ({ method: 'get', url: path`/invoices/${id}`, schema: invoiceSchema, ...request }),
        providesTags: ['Invoices'],
      }),
      payInvoice: build.mutation<unknown, InvoicePayment & { headers: Record<string, string> }>({
        query: ({ invoiceId, bankAccountId, amountCents, headers }) => ({
          method: 'post',
          url: path`/invoices/${invoiceId}/payment`,
          body: { paymentMethodType: 'ach', bankAccountId, amountCents },
          extraHeaders: headers,
          stepUpContext: 'payment',
          ...request,
        }),
        // Also after an error: the payment may have gone through, or the invoice may have changed. The payment that the
        // invoice is for says in the history whether it has been settled.
        invalidatesTags: ['Invoices', 'PaymentHistory'],
        ...editOnSuccess(({ invoiceId }: InvoicePayment) => showAsProcessing(invoiceId)),
      }),
    }),
  });

export const { useGetInvoicesQuery, useGetInvoiceQuery, usePayInvoiceMutation } = invoiceApi;

const UNSETTLED = { status: ['open', 'processing'], type: ['housing'] };
const NO_INVOICES: HousingInvoice[] = [];

function showAsProcessing(paidId: string): CacheEdit {
  return invoiceApi.util.updateQueryData('getInvoices', UNSETTLED, ({ invoices }) => {
    const paid = invoices.find(({ id }) => id === paidId);
    if (paid) paid.status = 'processing';
  });
}

/** The member's open and processing invoices; all readers share one request. */
export function useHousingInvoices() {
  const query = useGetInvoicesQuery(UNSETTLED, { refetchOnMountOrArgChange: 60, refetchOnFocus: true });
  const invoices = query.data?.invoices ?? NO_INVOICES;
  return { ...query, invoices, ...splitInvoices(invoices), getInvoiceStatus };
}

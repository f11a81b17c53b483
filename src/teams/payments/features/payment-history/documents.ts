import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { getPaymentMethod } from '@core/features/payment-history/method-labels';
import { displayStatusOf } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { formatDate } from '@core/services/time/date-pattern';
import { type Html, html } from '@platform/pdf/html';
import { randomUuid } from '@platform/random';
import { cancellationLines, paymentLines } from './detail-lines';
import { formatTime, type PaymentDetail, titleOf } from './rules';

export const documentFileName = (kind: 'payment_history' | 'payment_details') =>
  `${randomUuid()}-${kind}_${formatDate(new Date(), 'YYYY-MM-DD_HH-mm-ss')}`;

/** Without the payer's name, nobody takes a receipt as proof that they paid. */
const layout = (heading: string, payer: string, content: Html) => html`<style>
  h1 { font-size: 20px; margin: 4px 0; }
  p { font-size: 12px; margin: 0 0 18px; }
  h2 { font-size: 14px; margin: 22px 0 4px; }
  table { width: 100%; border-collapse: collapse; font-size: 11px; }
  th, td { padding: 7px 10px 7px 0; text-align: left; border-bottom: 1px solid #ddd; }
  th, .brand { color: #5c5f63; }
  th:last-child, td:last-child { padding-right: 0; text-align: right; }
</style>
<div class="brand">Zelk</div>
<h1>${heading}</h1>
<p>${payer && `Payer: ${payer}`}</p>
${content}`;

const row = (cells: (string | undefined)[]) => html`<tr>${cells.map((cell) => html`<td>${cell}</td>`)}</tr>`;

const historyRow = (payment: PaymentHistoryItem) =>
  row([
    formatTime(payment.time),
    titleOf(payment),
    payment.recipientName,
    getPaymentMethod(payment),
    displayStatusOf(payment),
    formatOptionalCents(payment.amountCents),
  ]);

export const generatePaymentHistoryHTML = (payments: PaymentHistoryItem[], rangeLabel: string, payer = '') =>
  layout(
    rangeLabel,
    payer,
    html`<table>
      <thead><tr><th>Date</th><th>Payment</th><th>Paid to</th><th>Method</th><th>Status</th><th>Amount</th></tr></thead>
      <tbody>${payments.map(historyRow)}</tbody>
    </table>`,
  );

export function generatePaymentDetailsHTML(payment: PaymentHistoryItem, detail: PaymentDetail, payer = ''): Html {
  const steps = detail.paymentProgress.filter(({ isReached }) => isReached);
  const lines = [...paymentLines(payment), ...cancellationLines(detail)];
  return layout(
    titleOf(payment),
    payer,
    html`<table>
      ${row(['Amount', formatOptionalCents(payment.amountCents)])}
      ${row(['Status', detail.paymentStatus])}
      ${lines.map(({ label, value }) => row([label, value]))}
      ${detail.paymentInfo.length > 0 && row(['Posted as', detail.paymentInfo.join(', ')])}
      ${row(['Reference', payment.id])}
    </table>
    ${steps.length > 0 && html`<h2>Timeline</h2>`}
    <table>${steps.map(({ name, timestamp }) => row([name, formatTime(timestamp)]))}</table>`,
  );
}

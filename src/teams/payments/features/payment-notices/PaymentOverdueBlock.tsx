import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useHousingInvoices } from '@core/features/invoices/requests';
import { findInvoiceAmountCents, getInvoiceAmountCents } from '@core/features/invoices/rules';
import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';

/** Tells of invoices that are open or being paid; nothing without any. */
export function PaymentOverdueBlock() {
  const { navigateTo } = useZelkNavigation();
  const { invoices, getInvoiceStatus } = useHousingInvoices();
  const status = getInvoiceStatus(invoices);
  if (status === 'none') return null;
  const counted = invoices.filter((invoice) => getInvoiceStatus([invoice]) === status);
  const isTotalKnown = counted.every((invoice) => findInvoiceAmountCents(invoice) !== undefined);
  const total = formatCents(counted.reduce((sum, invoice) => sum + getInvoiceAmountCents(invoice), 0));
  if (status === 'processing') {
    return (
      <NotificationBanner
        leftIconName="clock-regular"
        title="Your invoice payment is processing"
        description={`We’re processing your ${isTotalKnown ? `${total} ` : ''}payment. This takes 3-5 business days.`}
      />
    );
  }
  return (
    <NotificationBanner
      type="negative"
      leftIconName="warning-fill"
      title={isTotalKnown ? `You have ${total} to settle` : 'You have a payment to settle'}
      description="Your bank returned a housing payment that we had already sent."
    >
      <Button content="Settle now" size="small" onPress={() => navigateTo('SelectOverdueInvoice')} />
    </NotificationBanner>
  );
}

import { displayMethod } from '@app/shared/wallet/method-display';
import { useScheduledPayments } from '@core/features/payment-schedule/use-scheduled-payments';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatCents } from '@core/services/format/money';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Secondary } from '@kit/screen/text';

interface Props {
  cardId: string;
  /** In dollars. */
  balance: number;
}

/** A bank account pays off rent on the card without waiting for the bill, so nobody has to pay that part themselves. */
export function PayoffNotes({ cardId, balance }: Props) {
  const { zelkCards, bankAccounts } = useWallet();
  const card = zelkCards.find(({ uuid }) => uuid === cardId);
  // Read again whenever the balance changes.
  const { payments } = useScheduledPayments({ balance });
  const payoffs = payments?.filter(({ paidCardId }) => card && paidCardId === card.id) ?? [];
  return payoffs.map(({ id, title, bankAccountId, amountCents, date }) => {
    const account = bankAccounts.find((linked) => linked.id === bankAccountId);
    const name = account ? displayMethod(account).title : 'your bank account';
    const amount = amountCents === undefined ? 'Part' : formatCents(amountCents);
    const day = date ? ` on ${formatCalendarDate(date, 'MMMM D')}` : '';
    return (
      <Secondary.Xs key={id} mask>
        {`${amount} of your outstanding balance will be debited from ${name}${day}: ${title}.`}
      </Secondary.Xs>
    );
  });
}

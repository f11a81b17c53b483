import { displayMethod } from '@app/shared/wallet/method-display';
import { formatPaymentDay } from '@core/features/autopay/schedule';
import type { LenderAutopayConfig } from '@core/features/bill-pay/types';
import { useMortgageLoan } from '@core/features/bill-pay/use-mortgage-loans';
import { lineOneSelector } from '@core/features/residence/selectors';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { formatAccountName } from '@core/services/format/account-number';
import { formatCents } from '@core/services/format/money';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useSelector } from 'react-redux';
import { AutopaySettingsRow, AutopaySettingsSection } from '../../autopay/parts/settings-pieces';

function PaymentMethodContent({ paymentMethodId }: { paymentMethodId: string }) {
  const { zelkCards, loadingWallet, isIncomplete } = useWallet();
  const card = zelkCards.find(({ uuid }) => uuid === paymentMethodId);
  const missing = loadingWallet || isIncomplete ? 'Zelk Card' : 'This card is no longer in your wallet';
  return <AutopaySettingsRow label="Pay with" value={card ? displayMethod(card).title : missing} />;
}

export function MortgageAutoPaySettingBlock({ config }: { config: LenderAutopayConfig }) {
  const { loan } = useMortgageLoan(config.loanId);
  const home = useSelector(lineOneSelector);
  return (
    <AutopaySettingsSection>
      {config.amountCents !== undefined && (
        <AutopaySettingsRow label="Amount" value={formatCents(config.amountCents)} />
      )}
      {config.scheduleDay !== undefined && (
        <AutopaySettingsRow label="Payment day" value={formatPaymentDay(config.scheduleDay)} />
      )}
      {config.nextPaymentDate && (
        <AutopaySettingsRow label="Next payment" value={formatCalendarDate(config.nextPaymentDate, 'MMM D, YYYY')} />
      )}
      {config.paymentMethodId && <PaymentMethodContent paymentMethodId={config.paymentMethodId} />}
      {config.useZelkCash && <AutopaySettingsRow label="Use Zelk Cash" value="On" />}
      {loan && <AutopaySettingsRow label="Loan" value={formatAccountName(loan.billerName, loan.loanNumberLastFour)} />}
      {home && <AutopaySettingsRow label="Home" value={home} />}
    </AutopaySettingsSection>
  );
}

import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useFormDraft } from '@core/features/store/form-drafts';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import { EARN_BY_COVERING, useRentZelkCashDescription } from '@core/features/zelk-cash/messages';
import { unmaskEntry } from '@kit/controls/text-entries/entry-formats';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { textOf } from '../../payment-amount/parts/AmountEntry';
import { PaymentMethodSelectorOTP } from '../../payment-method/housing-sheet/PaymentMethodSelector';
import { useNewPayment } from '../../payment-method/use-kept-payment';
import PaymentDate from '../../payment-summary/parts/PaymentDate';
import type { ScheduledPaymentKind } from '../../payment-summary/payment-date';
import { useUsableMethods } from '../use-go-to-checkout';

interface Start {
  amountCents?: number;
  day: number;
  /** YYYY-MM-DD */
  lastPaymentDate?: string;
  useZelkCash?: boolean;
  isSavedMethod: (account: WalletAccount) => boolean;
  /** What a new autopay is for. Its entries stay while the member looks something up. */
  newFor?: string;
}

type Entries = { amountText?: string; day: number; isZelkCashOn: boolean; cardId?: number };

/** The entries of a monthly payment. Its card is the payment form's method, which the checkout's steps read. */
export function useAutopayFields(constraint: WalletUseCase, start: Start) {
  useNewPayment();
  const { paymentMethod: card, setPaymentMethod } = usePaymentForm();
  const usable = useUsableMethods(constraint);
  const { isTierCard } = useIsTierCard(card);
  const isFocused = useIsFocused();
  // Once the autopay that the form began with is turned off, its terms are no entries for a new one.
  const [isNew] = useState(start.newFor !== undefined);
  const newFor = isNew ? start.newFor : undefined;
  const { draft, save: keep, clear: forget } = useFormDraft<Entries>(`autopay:${constraint}:${newFor}`);
  const kept = newFor ? draft : undefined;
  const [suggested] = useState(textOf(start.amountCents ?? 0));
  const [amountText, setAmountText] = useState(kept?.amountText ?? suggested);
  const amountField = useRef<TextInputInstance>(null);
  const [day, setDay] = useState(kept?.day ?? start.day);
  const [isZelkCashOn, setZelkCashOn] = useState(kept?.isZelkCashOn ?? start.useZelkCash ?? false);
  // The lender may suggest another amount, and the wallet another card, by the time that the member returns.
  const typed = amountText === suggested ? undefined : amountText;
  const cardId = card?.id === usable[0]?.id ? undefined : card?.id;
  useKeptDraft(newFor ? () => keep({ amountText: typed, day, isZelkCashOn, cardId }) : undefined);

  const { error, setError } = useCheckoutError(undefined, {
    cardId: card?.id,
    details: [amountText, day, isZelkCashOn],
  });

  const needsCard = isFocused && !card && usable.length > 0;
  const isFirst = kept ? ({ id }: WalletAccount) => id === kept.cardId : start.isSavedMethod;
  const preselect = useEffectEvent(() => setPaymentMethod(usable.find(isFirst) ?? usable[0]));
  useEffect(() => {
    if (needsCard) preselect();
  }, [needsCard]);

  return {
    constraint,
    card,
    amountText,
    setAmountText,
    amountField,
    amountCents: Math.round(Number(unmaskEntry('currency', amountText)) * 100),
    day,
    setDay,
    lastPaymentDate: start.lastPaymentDate,
    /** Absent for a card that doesn't use Zelk Cash. */
    useZelkCash: checkIsZelkCardV2(card) && !isTierCard ? isZelkCashOn : undefined,
    setZelkCashOn,
    forget,
    /** Why the last save failed, for the button: the banner goes after a few seconds. */
    error,
    showFailure(reason: string) {
      setError(reason);
      showErrorBanner(reason);
    },
    forgetFailure: () => setError(undefined),
  };
}

interface ZelkCashRowProps {
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

function ZelkCashRow(row: ZelkCashRowProps) {
  const { description } = useRentZelkCashDescription();
  // Beside a mortgage, a check pays the association's dues.
  const { isRental } = useCheckoutSettings();
  const note = (isRental && description) || EARN_BY_COVERING;
  return <SwitchRow title="Use Zelk Cash" note={note} {...row} />;
}

interface Props {
  fields: ReturnType<typeof useAutopayFields>;
  kind: ScheduledPaymentKind;
}

export const AutopayFields = ({ fields, kind }: Props) => (
  <>
    <TextEntry
      ref={fields.amountField}
      type="currency"
      label="Monthly amount"
      value={fields.amountText}
      onChangeText={fields.setAmountText}
    />
    <Box gap="between-sm">
      <SectionHeading title={kind === 'check' ? 'Mail my check on' : 'Pay on'} />
      <PaymentDate
        kind={kind}
        selectedDay={fields.day}
        lastPaymentDate={fields.lastPaymentDate}
        onChangeDay={fields.setDay}
      />
    </Box>
    <RowGroup title="Pay with">
      <PaymentMethodSelectorOTP constraint={fields.constraint} />
      {fields.useZelkCash !== undefined && <ZelkCashRow isOn={fields.useZelkCash} onChange={fields.setZelkCashOn} />}
    </RowGroup>
  </>
);

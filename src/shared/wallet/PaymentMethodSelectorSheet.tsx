import { paymentMethodTypes } from '@core/features/pay-rent/constants';
import { walletFeeScheduleSelector } from '@core/features/payment/state';
import { isSupportedV2 } from '@core/features/wallet/accepted-methods';
import { isVerified } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount, getPaymentMethodType, selectAlaskaCard } from '@core/features/wallet/item-tests';
import { getWalletMethodFeeText } from '@core/features/wallet/method-fees';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import type { WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Rows } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading, Paragraph } from '@kit/typography/families';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { MethodRow } from './MethodRow';

interface Props {
  ref?: Ref<SheetHandle>;
  /** What the payment accepts. */
  scopes: readonly AcceptedPaymentMethod[];
  /** "hide" leaves out what the payment doesn't accept; otherwise it is shown and can't be chosen. */
  invalidMethodBehavior?: 'hide' | 'disable';
  /** The bank account that is chosen until the member picks another. */
  selectedBankAccountId?: number;
  showFees?: boolean;
  showPts?: boolean;
  onSelectCreditCard?: (id: number, cardNumber: string, isZelkCard?: boolean) => void;
  onSelectBankAccount?: (id: number) => void;
  onSelectZelkMastercard?: () => void;
  onCtaPress?: () => void;
}

type Method = WalletBankAccount | WalletCreditCard;

/** A card and a bank account may carry the same number. */
const keyOf = (method: Method) => `${getPaymentMethodType(method)}-${method.id}`;

/** The program's cards, other cards and bank accounts of the wallet, one of which is chosen for a payment. */
export function PaymentMethodSelectorSheet({ ref, scopes, invalidMethodBehavior = 'disable', ...props }: Props) {
  const { showFees = false, showPts = false, onSelectBankAccount, onSelectCreditCard } = props;
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => sheet.current as SheetHandle);
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  const { zelkCards, thirdPartyCards, bankAccounts } = useWallet();
  const feeSchedule = useSelector(walletFeeScheduleSelector);
  const [selectedKey, setSelectedKey] = useState<string>();
  const [notice, setNotice] = useState<string>();

  const isHiding = invalidMethodBehavior === 'hide';
  const takesBanks = scopes.includes(AcceptedPaymentMethod.ACH);
  const canPay = (method: Method) =>
    isSupportedV2(method, scopes) && (!checkIsBankAccount(method) || isVerified(method));
  const listsBanks = takesBanks || (onSelectBankAccount !== undefined && !isHiding);
  const listsCards = Boolean(onSelectCreditCard ?? props.onSelectZelkMastercard);
  const methods = [
    ...(listsCards ? [...zelkCards, ...thirdPartyCards] : []).filter((card) => !isHiding || canPay(card)),
    ...(listsBanks ? bankAccounts : []),
  ];
  const selected =
    methods.find((method) => keyOf(method) === selectedKey) ??
    bankAccounts.find(({ id }) => id === props.selectedBankAccountId) ??
    methods.find(canPay);

  function confirm() {
    if (!selected || !canPay(selected)) return;
    const type = getPaymentMethodType(selected);
    if (checkIsBankAccount(selected)) onSelectBankAccount?.(selected.id);
    else if (type === paymentMethodTypes.ZELK_MASTERCARD) props.onSelectZelkMastercard?.();
    else if (type === paymentMethodTypes.THIRD_PARTY_CARD) onSelectCreditCard?.(selected.id, selected.cardNumber);
    else onSelectCreditCard?.(selected.id, selected.cardNumberLastFour, true);
    sheet.current?.close();
    props.onCtaPress?.();
  }

  function verify({ id, verificationStatus }: WalletBankAccount) {
    sheet.current?.close();
    deferNavigationUntilSheetClosed(() => navigateToBankAccountVerify({ accountId: String(id), verificationStatus }));
  }

  /** A choice that was never confirmed goes with the sheet. */
  function forget() {
    setSelectedKey(undefined);
    setNotice(undefined);
  }

  function press(method: Method) {
    const isRefused = !canPay(method);
    setNotice(
      isRefused
        ? `This payment can’t be made with ${checkIsBankAccount(method) ? 'bank accounts' : 'this card'}.`
        : undefined,
    );
    if (!isRefused) setSelectedKey(keyOf(method));
  }

  return (
    <SheetPartial ref={sheet} accessibilityLabel="Payment method" testID="method-selector" onClosed={forget}>
      <Box gap="between-lg">
        <Heading.Md>Pay with</Heading.Md>
        <Box role="radiogroup" aria-label="Payment method">
          <Rows>
            {methods.map((method) => {
              const isBank = checkIsBankAccount(method);
              const isSelected = method === selected;
              const isSilent = isBank && !isVerified(method);
              const feeText =
                showFees &&
                isSelected &&
                getWalletMethodFeeText(feeSchedule, method, showPts, selectAlaskaCard(method));
              return (
                <MethodRow
                  key={keyOf(method)}
                  method={method}
                  isSelected={isSelected}
                  isDisabled={!canPay(method)}
                  note={
                    feeText && (
                      <Secondary.Xs color={showPts ? SECONDARY_COLOR : 'validation/foreground/content/warning'}>
                        {feeText}
                      </Secondary.Xs>
                    )
                  }
                  onPress={isSilent ? undefined : () => press(method)}
                  onVerify={isBank ? () => verify(method) : undefined}
                />
              );
            })}
          </Rows>
        </Box>
        {notice && <Paragraph.Sm role="status">{notice}</Paragraph.Sm>}
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          offReason={!(selected && canPay(selected)) && 'Choose how to pay'}
          onPress={confirm}
        />
      </Box>
    </SheetPartial>
  );
}

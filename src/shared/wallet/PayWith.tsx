import { isVerified } from '@core/features/wallet/bank-accounts';
import { isDisabledCard } from '@core/features/wallet/constraints';
import { checkIsBankAccount, checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import type { WalletAccount, WalletCreditCard } from '@core/features/wallet/types';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { useRefresh } from '@kit/screen/use-refresh';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ComponentProps, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { CheckoutPartnerCardFlowManager } from '../partner-cards/CheckoutPartnerCardFlowManager';
import { useZelkCardObstacle } from './delinquency';
import { MethodRow } from './MethodRow';
import { displayMethod } from './method-display';
import { type AddingMethod, keyOfMethod } from './use-added-method';
import { useObstacleNote } from './use-obstacle-note';

const { ACH, THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD } = AcceptedPaymentMethod;

export const CARD_SCOPES: readonly AcceptedPaymentMethod[] = [THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD];

function nameMethod(scopes: readonly AcceptedPaymentMethod[]): string {
  if (scopes.includes(ACH)) return 'payment method';
  return scopes.includes(THIRD_PARTY_DEBIT_CARD) ? 'card' : 'credit card';
}

export type PayWithHandle = Pick<SheetHandle, 'open'>;

const sayWhyNot = (card: WalletCreditCard) => (isDisabledCard(card) ? 'can’t be used right now' : 'can’t pay for this');

function describeObstacle(method: WalletAccount): string {
  if (checkIsBankAccount(method) && !isVerified(method)) return 'Not verified yet';
  return checkIsWalletCreditCard(method) ? `This card ${sayWhyNot(method)}` : 'Not available for this payment';
}

/** What a card that can’t pay would cost or earn doesn’t matter. */
const SheetRow = ({ note, ...row }: ComponentProps<typeof MethodRow>) => (
  <MethodRow {...row} note={useZelkCardObstacle(row.method)?.note ?? note} />
);

interface Props<Method extends WalletAccount> {
  /** Does from elsewhere on the page what a press on the row does. */
  ref?: Ref<PayWithHandle>;
  /** From the wallet's constraints: `useWallet(useCase)`, or `useCardChoice` for cards alone. */
  methods: readonly Method[];
  selected?: Method;
  onSelect: (method: Method) => void;
  /** Held above everything that may leave the page while the member adds one. */
  adding: AddingMethod;
  /** The others are listed, but can't be chosen. */
  canPay?: (method: Method) => boolean;
  /** What paying with a method costs or earns. */
  noteOf?: (method: Method) => string | undefined;
  /** What the row says about this payment, in place of the chosen method's note. */
  note?: string;
  /** What the member can add to the wallet from here. */
  addScopes?: readonly AcceptedPaymentMethod[];
  /** Adds a button that confirms the choice. Without it, a press on a method chooses. */
  hasConfirmButton?: boolean;
  isLoading?: boolean;
  isDisabled?: boolean;
}

/** The row with the method that pays, and the sheet to choose another from. For a `RowGroup` that holds more. */
export function PayWith<Method extends WalletAccount>({
  ref,
  methods,
  selected,
  onSelect,
  adding,
  canPay = () => true,
  noteOf,
  note = selected && noteOf?.(selected),
  addScopes = CARD_SCOPES,
  hasConfirmButton = false,
  isLoading = false,
  isDisabled,
}: Props<Method>) {
  const sheet = useRef<SheetHandle>(null);
  const { navigateToAddPaymentByScopes, navigateToBankAccountVerify } = useAddPaymentNavigation();
  const kind = nameMethod(addScopes);
  const { allCreditCards, walletError, refetchZelkWallet } = useWallet();
  const { isRefreshing, refresh } = useRefresh(refetchZelkWallet);
  const obstacleNote = useObstacleNote(selected);
  const [markedKey, setMarkedKey] = useState<string>();
  const marked = methods.find((method) => keyOfMethod(method) === markedKey) ?? selected;

  function add() {
    adding.expect();
    navigateToAddPaymentByScopes([...addScopes]);
  }

  function open() {
    if (methods.length === 0) return walletError ? void refresh() : add();
    setMarkedKey(undefined);
    adding.forget();
    sheet.current?.open();
  }
  useImperativeHandle(ref, () => ({ open }));

  function choose(method: Method) {
    adding.forget();
    onSelect(method);
    sheet.current?.close();
  }

  function leaveFor(navigate: () => void) {
    sheet.current?.close();
    deferNavigationUntilSheetClosed(navigate);
  }

  function rowOf(method: Method) {
    const isUsable = canPay(method);
    return (
      <SheetRow
        key={keyOfMethod(method)}
        method={method}
        isSelected={method === marked}
        isDisabled={!isUsable}
        note={isUsable ? noteOf?.(method) : describeObstacle(method)}
        onPress={isUsable ? () => (hasConfirmButton ? setMarkedKey(keyOfMethod(method)) : choose(method)) : undefined}
        onVerify={
          checkIsBankAccount(method)
            ? () =>
                leaveFor(() =>
                  navigateToBankAccountVerify({
                    accountId: String(method.id),
                    verificationStatus: method.verificationStatus,
                  }),
                )
            : undefined
        }
      />
    );
  }

  if (isLoading || isRefreshing) return <LoadingRows count={1} />;
  if (methods.length === 0 && walletError) {
    return (
      <LinkRow
        icon="warning-circle-regular"
        title="We couldn’t load your wallet"
        note="Tap to try again"
        isDisabled={isDisabled}
        onPress={open}
      />
    );
  }
  if (methods.length === 0) {
    // The member sees it in their wallet, and would look for it here.
    const refused = allCreditCards.find(isDisabledCard) ?? allCreditCards[0];
    return (
      <LinkRow
        mask="note"
        icon="plus-regular"
        title={`Add a ${kind}`}
        note={refused ? `${displayMethod(refused).title} ${sayWhyNot(refused)}` : note}
        isDisabled={isDisabled}
        onPress={open}
      />
    );
  }
  const { icon, title } = selected
    ? displayMethod(selected)
    : { icon: 'credit-card-regular', title: `Choose a ${kind}` };
  return (
    <>
      <LinkRow mask icon={icon} title={title} note={obstacleNote ?? note} isDisabled={isDisabled} onPress={open} />
      <CheckoutPartnerCardFlowManager selectedCard={selected} />
      <SheetPartial ref={sheet} accessibilityLabel={`Choose a ${kind}`} testID="pay-with">
        <Box gap="between-lg">
          <Heading.Md>Pay with</Heading.Md>
          <Rows>
            <View role="radiogroup" aria-label="Pay with">
              <Rows>{methods.map(rowOf)}</Rows>
            </View>
            <LinkRow icon="plus-regular" title={`Add a ${kind}`} onPress={() => leaveFor(add)} />
          </Rows>
          {hasConfirmButton && (
            <Button
              content="Confirm"
              size="large"
              behavior="fill"
              offReason={!(marked && canPay(marked)) && `Choose a ${kind}`}
              onPress={() => marked && choose(marked)}
            />
          )}
        </Box>
      </SheetPartial>
    </>
  );
}

/** The method that pays, under its heading. */
export const PayWithSection = <Method extends WalletAccount>(props: Props<Method>) => (
  <RowGroup title="Pay with">
    <PayWith {...props} />
  </RowGroup>
);

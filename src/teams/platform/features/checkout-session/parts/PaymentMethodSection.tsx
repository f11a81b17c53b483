import { CheckoutPartnerCardFlowManager } from '@app/shared/partner-cards/CheckoutPartnerCardFlowManager';
import { useZelkCardObstacle } from '@app/shared/wallet/delinquency';
import { useNewcomer } from '@app/shared/wallet/use-added-method';
import { CHECKOUT_COPY_SECTION, DEFAULT_PAYMENT_METHOD_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import { formatPaymentMethodLabel, resolveBondTo, resolveComponentDisabledState } from '@core/features/checkout/rules';
import { useCheckoutCopyFor, useMarkPendingWalletRefresh } from '@core/features/checkout/session-context';
import type { CheckoutPaymentMethod, UiComponent } from '@core/features/checkout/types';
import { selectIsCheckoutGuest } from '@core/features/checkout-guest/state';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Radio } from '@kit/controls/selection/Radio';
import { Divider } from '@kit/layout/Divider';
import { ItemRow, type ItemRowProps, LinkRow, Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useIsConfirmationOpen } from '../confirmation';
import { useChange, useOpenSession } from '../open-session';
import { PaymentMethodArt } from './PaymentMethodArt';
import { ChoiceError } from './rows';

const { patchCheckoutSessionPaymentMethod } = checkoutApi.endpoints;

interface ListProps {
  methods: readonly CheckoutPaymentMethod[];
  selectedId?: string;
  isDisabled: boolean;
  onChoose: (id: string) => void;
}

/** The session knows the wallet's cards by their ids. */
const useWalletCard = (methodId?: string) => useWallet().creditCards.find(({ id }) => String(id) === methodId);

function MethodRow({ method, ...row }: { method: CheckoutPaymentMethod } & Omit<ItemRowProps, 'title'>) {
  const title = formatPaymentMethodLabel(method);
  const note = useZelkCardObstacle(useWalletCard(method.id))?.note;
  return (
    <ItemRow
      {...row}
      leading={<PaymentMethodArt {...method} />}
      title={title}
      note={note}
      accessibilityLabel={[title, note].filter(Boolean).join(', ')}
    />
  );
}

const PaymentMethodList = ({ methods, selectedId, isDisabled, onChoose }: ListProps) => (
  <View role="radiogroup" aria-label="Payment method">
    <Rows>
      {methods.map((method) => (
        <MethodRow
          key={method.id}
          method={method}
          trailing={<Radio isSelected={method.id === selectedId} />}
          isDisabled={isDisabled}
          onPress={() => onChoose(method.id)}
        />
      ))}
    </Rows>
  </View>
);

const PartnerCardQuestion = ({ methodId }: { methodId?: string }) => (
  <CheckoutPartnerCardFlowManager selectedCard={useWalletCard(methodId)} />
);

/** What pays the rest of the order. */
export function PaymentMethodSection({ config, state }: UiComponent) {
  const { session, data } = useOpenSession();
  const isPaying = useIsConfirmationOpen(session.id);
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.PAYMENT_METHOD, DEFAULT_PAYMENT_METHOD_COPY);
  const { error, attempt } = useChange(copy.errorBody);
  const markPendingWalletRefresh = useMarkPendingWalletRefresh();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const isGuest = useSelector(selectIsCheckoutGuest);
  const { paymentMethods = [], selectedPaymentMethodId } = resolveBondTo(data, config.bondTo);
  const { isDisabled } = resolveComponentDisabledState(config.isDisabled, config.disabledReason, state);

  // The method that the member goes to add is the one they mean to pay with.
  const adding = useNewcomer(
    paymentMethods,
    ({ id }) => id,
    ({ id }) => choose(id),
  );
  // Whoever pays has gone on without it. The order is charged to the method that it names by then.
  if (isPaying && adding.isExpecting) adding.forget();

  function choose(id: string) {
    adding.forget();
    if (!id || id === selectedPaymentMethodId) return;
    void attempt({ config, values: { selectedPaymentMethodId: id } }, (key) =>
      patchCheckoutSessionPaymentMethod.initiate({ ...key, selectedPaymentMethodId: id }),
    );
  }

  function add() {
    const { THIRD_PARTY_CREDIT_CARD, THIRD_PARTY_DEBIT_CARD, ACH } = AcceptedPaymentMethod;
    adding.expect(paymentMethods.map(({ id }) => id));
    markPendingWalletRefresh?.();
    navigateToAddPaymentByScopes([
      THIRD_PARTY_CREDIT_CARD,
      THIRD_PARTY_DEBIT_CARD,
      ...(config.allowAch === true ? [ACH] : []),
    ]);
  }

  return (
    <>
      {paymentMethods.length > 0 ? (
        <PaymentMethodList
          methods={paymentMethods}
          selectedId={selectedPaymentMethodId}
          isDisabled={isDisabled}
          onChoose={choose}
        />
      ) : (
        <Secondary.Sm style={styles.empty}>{copy.empty}</Secondary.Sm>
      )}
      <ChoiceError>{error}</ChoiceError>
      <PartnerCardQuestion methodId={selectedPaymentMethodId} />
      {/* A guest has no wallet to add one to, and would lose the order by signing in. */}
      {!isGuest && (
        <>
          <Divider />
          <LinkRow icon="plus-regular" title={copy.addMethod} isDisabled={isDisabled} onPress={add} />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({ empty: { paddingVertical: 16 } });

/*
 * Shows the row of actions under a card and carries out freezing and unfreezing. Details and More
 * report the click and open a screen; Activity opens the transactions. The freeze tile sends its
 * change, reads the card again if an error came back, and then shows either an error banner or a
 * notice. After a freeze, the notice is put together from the scheduled payments and the wallet,
 * which know the card by different ids.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { useDelinquency } from '@app/shared/wallet/delinquency';
import { useOpenTransactions } from '@app/teams/consumer/features/card-transactions/parts/TransactionsBlock';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { fetchScheduledPayments } from '@core/features/payment-schedule/requests';
import { summarizeScheduledPayment } from '@core/features/payment-schedule/rules';
import { useAppDispatch } from '@core/features/store/hooks';
import { useWallet } from '@core/features/wallet/WalletProvider';
import {
  useFreezeCardMutation,
  useLazyGetZelkCardQuery,
  useUnfreezeCardMutation,
} from '@core/features/zelk-card/requests';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { CardBlockProps } from '../blocks';
import { FREEZE_NOTICE } from '../freeze-notice';

/**
 * The remaining props go to the press target as they are, so isDisabled both blocks the press and
 * dims the tile.
 */
const ActionTile = ({
  icon,
  label,
  ...press
}: {
  icon: IconToken;
  label: string;
  isDisabled?: boolean;
  onPress: () => void;
}) => (
  <PressTarget {...press} style={[styles.tile, press.isDisabled && styles.disabled]} pressedStyle={styles.pressed}>
    <Box bg="element/background/container" radius="radius-max" p="padding-3xl">
      <Icon token={icon} size="content-sm" />
    </Box>
    {/* As far as “Unfreeze” stays on one line on a small phone. */}
    <Label.Sm maxFontSizeMultiplier={1.3}>{label}</Label.Sm>
  </PressTarget>
);

/** What a frozen card says it won't pay: the rent would otherwise be late without a word. */
function useFreezeNotice(cardId: string) {
  const dispatch = useAppDispatch();
  const { zelkCards } = useWallet();
  // The hook returns a function so that the payments are fetched only once a freeze went through,
  // not whenever the tile renders.
  return async () => {
    const { data: scheduled } = await dispatch(fetchScheduledPayments());
    const title = 'Your card is frozen. New purchases will be declined.';
    // Scheduled payments name the card by its wallet id, while this page knows it by its uuid.
    // Comparing a payment's cardId with the page's own would find nothing and hide the warning.
    const walletId = zelkCards.find(({ uuid }) => uuid === cardId)?.id;
    // Without the wallet, nobody can say which of them the card pays.
    if (!scheduled || walletId === undefined) {
      return { title: `${title} So will any scheduled payments, unless you unfreeze it first.`, requireDismiss: true };
    }
    // Payments from other cards go through as before, so they aren't listed.
    const failing = scheduled.filter((payment) => payment.cardId === walletId);
    // With nothing at stake the toast needn't be closed by hand. The two warnings ask for that, so
    // that they aren't missed.
    if (failing.length === 0) return { title };
    const list = failing.map(summarizeScheduledPayment).join(', ');
    return { title: `${title} So will these, unless you unfreeze it first: ${list}`, requireDismiss: true };
  };
}

function FreezeTile({ card: { cardId, cardStatus } }: CardBlockProps) {
  const [freezeCard] = useFreezeCardMutation();
  const [unfreezeCard] = useUnfreezeCardMutation();
  const [getZelkCard] = useLazyGetZelkCardQuery();
  // Dims and blocks the tile while a change runs. A second press would otherwise send the same
  // request again, since isFrozen is still the old value.
  const toggling = useTask();
  const describeFreeze = useFreezeNotice(cardId);
  const isFrozen = cardStatus === 'FROZEN';

  // The direction comes from isFrozen as it was at the press, and stays the same through all the
  // awaits below, even if the card is updated meanwhile.
  async function toggle() {
    const { error } = await (isFrozen ? unfreezeCard : freezeCard)({ cardId });
    // A request that was called off is no failure to report, so neither a banner nor a toast
    // appears.
    if (isAbortError(error)) return;
    // If only the response was lost, the card itself says that it worked.
    const isUnchanged = error && (await getZelkCard({ cardId })).data?.cardStatus !== (isFrozen ? 'ACTIVE' : 'FROZEN');
    // Say a freeze fails with an error: if the card now reads FROZEN, it worked and the notice
    // follows. If it reads ACTIVE, or no status could be had, the banner is shown.
    if (isUnchanged)
      return showErrorBanner(
        getErrorMessage(error, `We couldn’t ${isFrozen ? 'unfreeze' : 'freeze'} your card. Please try again.`),
      );
    // Both outcomes use one id, so dismissFreezeNotice applies to either. Only a freeze waits for
    // the payments to be read.
    showToast({ id: FREEZE_NOTICE, ...(isFrozen ? { title: 'You unfroze your card' } : await describeFreeze()) });
  }

  return (
    <ActionTile
      icon={isFrozen ? 'snowflake-fill' : 'snowflake-regular'}
      label={isFrozen ? 'Unfreeze' : 'Freeze'}
      isDisabled={toggling.isRunning}
      onPress={() => void toggling.run(toggle)}
    />
  );
}

export function ActionTilesBlock({ card }: CardBlockProps) {
  const { cardId } = card;
  const { navigateTo } = useZelkNavigation();
  const { trackObjectClick } = useEventTracking();
  const openTransactions = useOpenTransactions(cardId);
  const { disableViewCardNumber } = useDelinquency(cardId);
  // Returns the press handler for a tile. Tracking isn't awaited, so a slow report can't hold up
  // the navigation.
  const open = (screen: 'CardNumberScreen' | 'ManageCardScreen', code: string) => () => {
    void trackObjectClick({ code, objectType: 'TILE', metadata: { cardId } });
    navigateTo(screen, { cardId });
  };
  return (
    <Row alignItems="flex-start">
      <ActionTile
        icon="eye-regular"
        label="Details"
        isDisabled={disableViewCardNumber}
        onPress={open('CardNumberScreen', WalletTrackingEvents.CLICK_VIEW_CARD_NUMBER)}
      />
      <FreezeTile card={card} />
      <ActionTile icon="receipt-regular" label="Activity" onPress={openTransactions} />
      <ActionTile
        icon="dots-three-regular"
        label="More"
        onPress={open('ManageCardScreen', WalletTrackingEvents.CLICK_MANAGE_CARD)}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  tile: { flex: 1, alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.4 },
});

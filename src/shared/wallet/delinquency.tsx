import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { getStore } from '@core/features/store/current-store';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { delinquencyOf, overdueOf } from '@core/features/zelk-card/delinquency';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { useGetCardAccountQuery, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { CardAccount, CardMoney, ZelkCard } from '@core/features/zelk-card/types';
import { useCardAccount, useLatestZelkCard } from '@core/features/zelk-card/use-card';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

export const useDelinquency = (cardId: string) => delinquencyOf(useGetCardAccountQuery({ cardId }).currentData);

export const ZELK_CARD_FROZEN = 'Your Zelk Card can’t pay while it’s frozen.';

/** The card was frozen, or its account for a missed payment: it can't be charged. */
const isFrozen = (card?: ZelkCard, account?: CardAccount) =>
  card?.cardStatus === 'FROZEN' || account?.accountStatus === 'DELINQUENT';

export const useIsCardFrozen = (cardId: string | undefined) =>
  isFrozen(useLatestZelkCard(cardId).currentData, useCardAccount(cardId).currentData);

const OBSTACLES = {
  frozen: { note: 'Can’t pay while it’s frozen', text: ZELK_CARD_FROZEN },
  /** That its owner has set for whoever else uses the account. */
  monthlyLimit: { note: 'Monthly limit reached', text: 'Your Zelk Card has reached its monthly limit.' },
  creditLimit: { note: 'Credit limit reached', text: 'Your Zelk Card has reached its credit limit.' },
};

const isUsedUp = (left?: CardMoney) => left !== undefined && left.amount <= 0;

function findObstacle(card?: ZelkCard, account?: CardAccount) {
  if (isFrozen(card, account)) return OBSTACLES.frozen;
  if (isUsedUp(card?.monthlyAvailable)) return OBSTACLES.monthlyLimit;
  return account?.creditLimit && isUsedUp(account.availableCredit) ? OBSTACLES.creditLimit : undefined;
}

const cardIdOf = (account?: WalletAccount) => (selectZelkV2Card(account) ? account.uuid : undefined);

export const useIsZelkCardFrozen = (account?: WalletAccount) => useIsCardFrozen(cardIdOf(account));

/** Why the Zelk Card can’t be charged for anything: `note` for its row, in place of what it costs or earns. */
export function useZelkCardObstacle(account?: WalletAccount) {
  const cardId = cardIdOf(account);
  return findObstacle(useLatestZelkCard(cardId).currentData, useCardAccount(cardId).currentData);
}

/** Asks the service now. What it doesn't answer is as it was last known. */
export async function readIsZelkCardFrozen(account: WalletAccount): Promise<boolean> {
  const cardId = cardIdOf(account);
  if (!cardId) return false;
  const { dispatch } = getStore();
  const { getZelkCard, getCardAccount } = zelkCardServicingApi.endpoints;
  const fresh = { forceRefetch: true, subscribe: false };
  const [card, cardAccount] = await Promise.all([
    dispatch(getZelkCard.initiate({ cardId }, fresh)),
    dispatch(getCardAccount.initiate({ cardId }, fresh)),
  ]);
  return isFrozen(card.data, cardAccount.data);
}

const BANNERS = {
  overdue: {
    type: 'warning',
    leftIconName: 'warning-regular',
    title: 'Your payment is overdue',
    text: (amount: string) => `Pay at least ${amount} to keep your account in good standing.`,
  },
  frozen: {
    type: 'negative',
    leftIconName: 'lock-regular',
    title: 'Your account is frozen',
    text: (amount: string) => `Pay the ${amount} that’s overdue and we’ll restore it.`,
  },
  'being-restored': {
    type: 'secondary',
    leftIconName: 'clock-regular',
    title: 'We’re restoring your account',
    text: () => 'Thanks for your payment. This usually takes about a day.',
  },
} as const;

export function DelinquencyBanner({ account }: { account: CardAccount }) {
  const { bannerVariant } = delinquencyOf(account);
  if (!bannerVariant) return null;
  const { text, ...banner } = BANNERS[bannerVariant];
  return <NotificationBanner {...banner} description={text(formatCardAmount(overdueOf(account)))} />;
}

const ON_SCRIM = 'visual/foreground/content/on-scrim-black';

/** Covers the picture of a card whose account is restricted. */
export function DelinquencyOverlay({ cardId }: { cardId: string }) {
  const { cardOverlay } = useDelinquency(cardId);
  if (!cardOverlay) return null;
  return (
    <Box
      bg="visual/background/scrim/scrim-black-alpha/scrim-black-500"
      radius="radius-lg"
      alignItems="center"
      justifyContent="center"
      gap="between-xs"
      style={StyleSheet.absoluteFill}
    >
      <Icon token={BANNERS[cardOverlay].leftIconName} size="content-md" color={ON_SCRIM} />
      <Strong.Xs color={ON_SCRIM} maxFontSizeMultiplier={1.3}>
        {cardOverlay === 'frozen' ? 'Account frozen' : 'Being restored'}
      </Strong.Xs>
    </Box>
  );
}

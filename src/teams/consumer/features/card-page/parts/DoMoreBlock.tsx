/*
 * Offers further things to do with the card, a few at a time. The block works out which tiles
 * apply to this card, lets the rotation hook pick from them, and renders each with its own
 * destination. It shows nothing, and saves no rotation, until the balance transfer summary is
 * ready.
 */
import { useBalanceTransferTileSummary } from '@app/teams/consumer/features/balance-transfer/use-balance-transfer-tile-summary';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { getBalanceTransferTileCopy, type TileOffer } from '../../balance-transfer/balance-transfer-tile';
import type { CardBlockProps } from '../blocks';
import { DO_MORE_ITEM_IDS, type DoMoreItemId, useRotatedVisibleItems } from '../do-more';

interface TileProps {
  onPress: () => void;
}

function BalanceTransferEntryTile({ offers = [], onPress }: TileProps & { offers?: TileOffer[] }) {
  const { title, subtitle } = getBalanceTransferTileCopy(offers);
  return <LinkRow icon="arrows-left-right-regular" title={title} note={subtitle} onPress={onPress} />;
}

const KnotBlock = ({ onPress }: TileProps) => (
  <LinkRow
    icon="arrows-clockwise-regular"
    title="Switch your subscriptions"
    note="Earn on bills you already pay"
    onPress={onPress}
  />
);

const ReferralEntryTile = ({ onPress }: TileProps) => (
  <LinkRow icon="gift-regular" title="Refer a friend" note="Earn points when they get the card" onPress={onPress} />
);

/**
 * The id serves as the key, so a tile keeps its identity when the order changes. The offers matter
 * only to the balance transfer tile, and an unknown id renders nothing.
 */
export function renderDoMoreItem(id: string, { onPress, offers }: TileProps & { offers?: TileOffer[] }) {
  if (id === 'balance-transfer') return <BalanceTransferEntryTile key={id} offers={offers} onPress={onPress} />;
  if (id === 'knot') return <KnotBlock key={id} onPress={onPress} />;
  return id === 'referral' ? <ReferralEntryTile key={id} onPress={onPress} /> : null;
}

export function DoMoreBlock({ card }: CardBlockProps) {
  const { cardId } = card;
  const isOwner = !isAuthorizedUsersCard(card);
  const { navigateTo } = useZelkNavigation();
  const transfer = useBalanceTransferTileSummary();
  const { isReady, summary } = transfer;
  // An authorized user is left with the referral alone, which then shows on every visit.
  const applies: Record<DoMoreItemId, boolean> = {
    // The page of another card would announce one offer and open another.
    'balance-transfer': isOwner && transfer.isEligible && transfer.cardId === cardId,
    knot: isOwner,
    referral: true,
  };
  // Typed by tile id, like applies, so a new id in DO_MORE_ITEM_IDS won't compile until both have
  // an entry for it.
  const open: Record<DoMoreItemId, () => void> = {
    'balance-transfer': () => navigateTo('BalanceTransferScreen', { cardId }),
    knot: () => navigateTo('KnotLinkCardScreen', { cardId }),
    referral: () => navigateTo('Referrals'),
  };
  // The list may grow when the summary arrives, which makes the hook choose again. Saving before
  // that would count tiles as shown that the member never saw.
  const { visibleIds } = useRotatedVisibleItems(
    DO_MORE_ITEM_IDS.filter((id) => applies[id]),
    'card-page',
    { shouldPersist: isReady },
  );
  // This return has to stay below the hooks, which React needs to run in the same order on every
  // render.
  if (!isReady || visibleIds.length === 0) return null;
  return (
    <RowGroup title="Do more with your card">
      {visibleIds.map((id) => renderDoMoreItem(id, { onPress: open[id], offers: summary?.offers }))}
    </RowGroup>
  );
}

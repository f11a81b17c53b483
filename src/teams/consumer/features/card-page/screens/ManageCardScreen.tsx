import { HelpRow } from '@app/shared/links/HelpRow';
import { AddCardToPhoneWallet } from '@app/teams/consumer/features/card-phone-wallet/AddToWalletButton';
import { useFlag } from '@core/features/flags/flag-client';
import { legalTerms } from '@core/features/legal-documents/legal-terms';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { getCardDisplayName } from '@core/features/zelk-card/products';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { maskLastFour } from '@core/services/format/account-number';
import { openLink } from '@core/services/links/open-link';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import type { CardBlockProps } from '../blocks';
import { CardArt } from '../parts/CardArt';

/** Each of these screens takes `{ cardId }`. */
const ACCOUNT_ROWS = [
  { screen: 'CardStatementsScreen', icon: 'document-lines-regular', title: 'Statements' },
  { screen: 'CardAutopayScreen', icon: 'arrows-clockwise-regular', title: 'Autopay' },
  { screen: 'ConfirmBankAccountScreen', icon: 'bank-regular', title: 'Payment account' },
  { screen: 'BonusRewardsScreen', icon: 'coins-regular', title: 'How your card earns' },
  { screen: 'AuthorizedUsersScreen', icon: 'users-regular', title: 'Authorized users' },
  { screen: 'BalanceTransferScreen', icon: 'arrows-left-right-regular', title: 'Balance transfer' },
] as const;

function Settings({ card }: CardBlockProps) {
  const { navigateTo } = useZelkNavigation();
  const { cardId } = card;
  const isAuthorizedUser = isAuthorizedUsersCard(card);
  const hasBalanceTransfer = useFlag('appBalanceTransfer');
  const accountRows = ACCOUNT_ROWS.filter(({ screen }) => hasBalanceTransfer || screen !== 'BalanceTransferScreen');
  return (
    <>
      <ItemRow
        leading={<CardArt imageUrl={card.cardImageUrl} />}
        title={getCardDisplayName(card.cardProduct)}
        note={maskLastFour(card.cardNumberLast4)}
      />
      <AddCardToPhoneWallet key={cardId} card={card} />
      <RowGroup title="Card">
        <LinkRow
          icon="bell-regular"
          title="Notifications"
          onPress={() => navigateTo('ManageNotificationsScreen', { cardId })}
        />
        <LinkRow
          icon="lock-key-regular"
          title="Set or change PIN"
          onPress={() => navigateTo('ChangePinScreen', { cardId })}
        />
        <LinkRow
          icon="credit-card-regular"
          title="Replace a lost or stolen card"
          onPress={() => navigateTo('ReplaceCardScreen', { cardId, isAuthorizedUser })}
        />
      </RowGroup>
      {!isAuthorizedUser && (
        <RowGroup title="Account">
          {accountRows.map(({ screen, ...row }) => (
            <LinkRow key={screen} {...row} onPress={() => navigateTo(screen as 'BonusRewardsScreen', { cardId })} />
          ))}
          <LinkRow
            icon="signature-regular"
            title="Cardholder agreement"
            isExternal
            onPress={() => void openLink(legalTerms.CardholderAgreement)}
          />
        </RowGroup>
      )}
      {/* Such as to close the card, raise its limit or correct the name on it. */}
      <HelpRow subject="card" />
    </>
  );
}

export default function ManageCardScreen({ route }: ScreenProps<'ManageCardScreen'>) {
  const query = useGetZelkCardQuery({ cardId: route.params.cardId });
  return (
    <Page title="Manage card" testID="manage-card">
      <QueryView query={query} errorTitle="We couldn’t load your card">
        {(card) => <Settings card={card} />}
      </QueryView>
    </Page>
  );
}

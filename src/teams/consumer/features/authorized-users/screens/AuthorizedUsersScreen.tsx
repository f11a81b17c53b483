/*
 * Lists a card's authorized users, both as a step of the card set-up and as a page for managing
 * them later. The set-up step supplies the card's id and says which of the two it is, and that
 * decides where a row leads, what the buttons say and whether finishing sends invitations. The
 * list query drives the rows, the room left for another person and the monthly total, while the
 * card and its product supply the artwork and disclosures. Both buttons depend on the step's
 * finishing state, so nobody is added while it is being recorded.
 */
import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import { SetupPage } from '@app/teams/consumer/features/card-setup/parts/SetupPage';
import { useSetupStep } from '@app/teams/consumer/features/card-setup/use-setup-step';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { AuthorizedUserInvitation } from '@core/features/zelk-card/authorized-user-types';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { CardProduct, InvitationStatus } from '@core/features/zelk-card/vocabulary';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRowGroup } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { AuthorizedUserDisclosureInfo } from '../parts/disclosures';
import { EmptyStateView } from '../parts/EmptyStateView';
import {
  fullNameOf,
  getAuthorizedUserCardArtUrl,
  getStatusBadgeProps,
  getTotalMonthlySettledSpend,
  hasRoomForAnother,
  MAX_AUTHORIZED_USERS,
} from '../rules';
import { useAuthorizedUsers, useCardWithProduct } from '../use-authorized-users';

export default function AuthorizedUsersScreen() {
  const { navigateTo } = useZelkNavigation();
  const step = useSetupStep('AuthorizedUsersScreen');
  const { cardId, isOnboarding } = step;
  const query = useAuthorizedUsers(cardId);
  const { card, product } = useCardWithProduct(cardId);
  // The wallet's entry for this card is looked up by its id. It is undefined when the wallet
  // doesn't hold the card.
  const { isTierCard } = useIsTierCard(useWallet().zelkCards.find(({ uuid }) => uuid === cardId));
  // `currentData` is undefined until this card's own list has loaded, so another card's people
  // aren't shown in the meantime.
  const users = query.currentData;
  const source = isOnboarding ? 'onboarding' : 'manage';
  // An unknown list isn't an empty one: until it has loaded, the button for adding stays away,
  // since the limit may already be reached.
  const canAdd = users !== undefined && hasRoomForAnother(users);
  const spend = getTotalMonthlySettledSpend(users ?? []);
  // Called without a user for the empty state: spreading undefined adds nothing, which leaves the
  // product and the card's own image to choose from.
  const artOf = (user?: AuthorizedUserInvitation) =>
    getAuthorizedUserCardArtUrl({ ...user, matchingProduct: product, defaultCardArtUrl: card?.cardImageUrl });

  // During the set-up a row reopens the form to correct the invitation; afterwards it opens the
  // person's detail. An empty invitation id becomes undefined for the form, which would otherwise
  // take it for an invitation to edit.
  function open({ invitationId, cardlessUserUuid }: AuthorizedUserInvitation) {
    // The id may be undefined, and both destinations need it.
    if (!cardId) return;
    if (isOnboarding)
      navigateTo('AuthorizedUserFormScreen', { cardId, source, editingInvitationId: invitationId || undefined });
    else
      navigateTo('AuthorizedUserDetailScreen', {
        cardId,
        invitationId,
        authorizedUserId: cardlessUserUuid ?? undefined,
      });
  }

  // The service sends them once the step is recorded.
  const sendsInvites = isOnboarding && users?.some(({ status }) => status === InvitationStatus.UNSENT);
  // The message is what the member reads if finishing fails. With one UNSENT and one ACTIVE person
  // in the set-up it speaks of invites; with ACTIVE people alone, or outside the set-up, it is
  // undefined and the step's own handling applies.
  const finish = () => step.finish(sendsInvites ? 'We couldn’t send your invites. Please try again.' : undefined);

  // Either way the step is done, and the set-up doesn't offer it again.
  const onboardingLabel = users?.length ? 'Continue' : 'No thanks';
  // Decides which button stands out. In the set-up with one person listed, "Continue" is solid and
  // adding is secondary. With nobody listed, adding is primary and "No thanks" is a ghost. Once
  // the limit is reached, adding disappears and the remaining button is solid.
  const isContinueFirst = isOnboarding && Boolean(users?.length);
  // Pulling to refresh reads the list again, not the card or its product. The total below the rows
  // appears only when there is spend data, so missing data isn't shown as an amount.
  return (
    <SetupPage
      step={step}
      testID="authorized-users"
      heading="Authorized users"
      description="Give family or a partner their own card on your account."
      onRefresh={query.refetch}
      footer={
        <>
          <ErrorText isTriedAgain={step.isFinishing}>{step.refusal}</ErrorText>
          {cardId && canAdd && (
            <Button
              content="Add an authorized user"
              color={isContinueFirst ? 'secondary' : 'primary'}
              size="large"
              behavior="fill"
              // Only who is listed at the press is invited.
              isWaiting={step.isFinishing}
              onPress={() => navigateTo('AuthorizedUserFormScreen', { cardId, source })}
            />
          )}
          <Button
            content={isOnboarding ? onboardingLabel : 'Done'}
            treatment={canAdd && !isContinueFirst ? 'ghost' : 'solid'}
            size="large"
            behavior="fill"
            isLoading={step.isFinishing}
            onPress={() => void finish()}
          />
        </>
      }
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your authorized users"
        loading={<LoadingRowGroup />}
        empty={
          <EmptyStateView
            cardArtUrl={artOf()}
            hasPriorityPass={card?.cardProduct === CardProduct.ELBRIN}
            isTierCard={isTierCard}
            authorizedUserDetails={product?.authorizedUserDetails}
          />
        }
      >
        {(loaded) => (
          <>
            <RowGroup>
              {loaded.map((user) => (
                <LinkRow
                  mask
                  key={user.invitationId}
                  leading={<CardFace imageUrl={artOf(user)} width={56} />}
                  title={fullNameOf(user)}
                  note={
                    <Box flexDirection="row" mt="between-2xs">
                      <Badge {...getStatusBadgeProps(user.status)} size="XS" hasTint />
                    </Box>
                  }
                  onPress={() => open(user)}
                />
              ))}
              {spend.hasSpendData && (
                <Box py="padding-lg">
                  <ValueLine label="Spent this month" value={formatCardAmount(spend.amount)} />
                </Box>
              )}
            </RowGroup>
            <Secondary.Sm>
              {isOnboarding && 'We’ll send new invites when you continue. '}
              {`You can have up to ${MAX_AUTHORIZED_USERS} authorized users.`}
            </Secondary.Sm>
          </>
        )}
      </QueryView>
      <AuthorizedUserDisclosureInfo authorizedUserDetails={product?.authorizedUserDetails} />
    </SetupPage>
  );
}

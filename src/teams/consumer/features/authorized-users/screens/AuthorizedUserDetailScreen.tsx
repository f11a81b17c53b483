import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import type { AuthorizedUserInvitation } from '@core/features/zelk-card/authorized-user-types';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { InvitationStatus } from '@core/features/zelk-card/vocabulary';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StackActions, useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { AUCardStatusBlock } from '../parts/AUCardStatusBlock';
import { InfoRow } from '../parts/InfoRow';
import { AuthorizedUserPermissions, PermissionsComingSoon } from '../parts/permissions';
import { fullNameOf, getAuthorizedUserCardArtUrl, getStatusBadgeProps } from '../rules';
import { useAuthorizedUsers, useCardWithProduct } from '../use-authorized-users';

const POLL_MS = 5000;

function UserDetail({
  cardId,
  user,
  hasUserId,
}: {
  cardId: string;
  user: AuthorizedUserInvitation;
  hasUserId: boolean;
}) {
  const { navigateTo } = useZelkNavigation();
  const { card, product } = useCardWithProduct(cardId);
  const { status, permissions, email, dateOfBirth, currentMonthSettledSpend: spend } = user;
  const imageUrl = getAuthorizedUserCardArtUrl({
    ...user,
    matchingProduct: product,
    defaultCardArtUrl: card?.cardImageUrl,
  });
  const isInvited = status !== InvitationStatus.UNSENT && status !== InvitationStatus.CANCELLED;
  const { invitationId: editingInvitationId, cardDesign } = user;
  /** Once it is sent, the service takes no corrections. */
  const edit =
    status === InvitationStatus.UNSENT
      ? () => navigateTo('AuthorizedUserFormScreen', { cardId, source: 'manage', editingInvitationId, cardDesign })
      : undefined;
  return (
    <>
      <Box alignItems="center" gap="between-sm">
        <CardFace imageUrl={imageUrl} width={200} />
        <Heading.Lg mask style={{ textAlign: 'center', marginTop: 8 }}>
          {fullNameOf(user)}
        </Heading.Lg>
        <Badge {...getStatusBadgeProps(status)} size="small" hasTint style={{ alignSelf: 'center' }} />
      </Box>
      <AUCardStatusBlock cardId={cardId} user={user} />
      {isInvited &&
        (hasUserId && permissions ? (
          <AuthorizedUserPermissions cardId={cardId} user={user} permissions={permissions} />
        ) : (
          <PermissionsComingSoon />
        ))}
      <RowGroup title="Details">
        {spend && <InfoRow label="Spent this month" value={formatCardAmount(spend.amount)} />}
        {dateOfBirth ? (
          <InfoRow label="Date of birth" value={formatCalendarDate(dateOfBirth, 'MMMM D, YYYY')} onEdit={edit} />
        ) : null}
        {email ? <InfoRow label="Email" value={email} onEdit={edit} /> : null}
      </RowGroup>
      {status !== InvitationStatus.CANCELLED && (
        <RowGroup>
          <LinkRow
            icon="user-minus-regular"
            title="Remove this person"
            note="Contact support to take them off your card"
            onPress={() => navigateTo('Support')}
          />
        </RowGroup>
      )}
    </>
  );
}

export default function AuthorizedUserDetailScreen({ route }: ScreenProps<'AuthorizedUserDetailScreen'>) {
  const { cardId, invitationId, authorizedUserId, fromReview } = route.params;
  const leave = useNavigationGoBack();
  const { navigation } = useZelkNavigation();
  const isFocused = useIsFocused();
  const [isAwaitingIssuer, setIsAwaitingIssuer] = useState(false);
  const query = useAuthorizedUsers(cardId, isAwaitingIssuer && isFocused ? POLL_MS : 0);
  const user = query.currentData?.find((candidate) => candidate.invitationId === invitationId);
  const hasUserId = Boolean(user?.cardlessUserUuid ?? authorizedUserId);
  const isOpen =
    user?.status === InvitationStatus.PENDING || (user?.status === InvitationStatus.ACCEPTED && !hasUserId);
  if (isOpen !== isAwaitingIssuer) setIsAwaitingIssuer(isOpen);

  return (
    <Page
      title="Authorized user"
      testID="authorized-user"
      leave={fromReview ? 'close' : 'back'}
      onLeave={leave}
      onRefresh={query.refetch}
      footer={fromReview && <Button content="Done" size="large" behavior="fill" onPress={leave} />}
    >
      {user ? (
        <UserDetail cardId={cardId} user={user} hasUserId={hasUserId} />
      ) : (
        <MissingRecord
          query={query}
          errorTitle="We couldn’t load this authorized user"
          empty={
            <EmptyState
              icon="users-regular"
              title="We couldn’t find this person"
              action={{
                label: 'See who’s on your card',
                onPress: () => navigation.dispatch(StackActions.popTo('AuthorizedUsersScreen', { cardId })),
              }}
            />
          }
        />
      )}
    </Page>
  );
}

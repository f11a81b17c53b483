/*
 * Shows one row that tells how far a user's card has come, and lets the owner send the invite or
 * start the activation from there. The cases are tried from the earliest stage to the latest, and
 * the first that fits returns, so their order decides what is shown. Failures of either action end
 * up in a banner.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { useDelinquency } from '@app/shared/wallet/delinquency';
import type { AuthorizedUserInvitation } from '@core/features/zelk-card/authorized-user-types';
import { InvitationStatus } from '@core/features/zelk-card/vocabulary';
import { maskLastFour } from '@core/services/format/account-number';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Caret, ItemRow, type ItemRowProps } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { showErrorBanner, showInfoBanner } from '@kit/toasts/banners';
import { useCheckAuthorizedUserActivationMutation, useGetAuthorizedUsersQuery } from '../requests';
import { namesOfUnsent } from '../rules';
import { useQueryError, useSendInvitation } from '../use-authorized-users';

/**
 * The caret appears together with an action, so a row that merely informs doesn't look as if it
 * could be pressed.
 */
const Block = (row: ItemRowProps) => (
  <Box bg="action/background/status-container" radius="radius-lg" px="padding-3xl">
    <ItemRow {...row} trailing={row.onPress && <Caret />} />
  </Box>
);

/** Where the user's card stands, and the next thing to do about it. */
export function AUCardStatusBlock({ cardId, user }: { cardId: string; user: AuthorizedUserInvitation }) {
  const { moveOnTo } = useZelkNavigation();
  const { getErrorMessage } = useQueryError();
  const [checkActivation, check] = useCheckAuthorizedUserActivationMutation();
  const sendInvitation = useSendInvitation(cardId);
  const sending = useTask();
  const { data: users = [] } = useGetAuthorizedUsersQuery({ cardId });
  // The freeze of the whole account is separate from the user's own permission to make purchases,
  // and both are looked at below.
  const isAccountFrozen = useDelinquency(cardId).cardOverlay !== null;
  const { invitationId, status, physicalCard, permissions } = user;

  // Catching here turns a failure into a banner, so the promise handed to the task settles
  // normally.
  const send = () =>
    sendInvitation(invitationId).catch((error: unknown) =>
      showErrorBanner(getErrorMessage(error, 'Failed to send invitation. Please try again.').message),
    );

  // Asks first whether the card can be activated, and opens the confirmation with the id of the
  // user's own card rather than the owner's. A card that isn't eligible yet gets an informing
  // banner, and other failures an error banner.
  async function activate(userCardId: string) {
    const { error } = await checkActivation({ cardId, invitationId });
    if (!error) return moveOnTo('ConfirmCard', { cardId: userCardId });
    const { code, message } = getErrorMessage(error);
    if (code === 'AU_CARD_ACTIVATION_NOT_ELIGIBLE') showInfoBanner('This card can’t be activated yet', message);
    else showErrorBanner(message);
  }

  if (status === InvitationStatus.CANCELLED) return null;
  if (status === InvitationStatus.UNSENT) {
    // Sending covers all unsent invitations of the card, so the row has to name the others. With
    // Sam open and Kim also unsent, the note names Kim; with no one else, it speaks of shipping.
    const othersUnsent = namesOfUnsent(users.filter((other) => other.invitationId !== invitationId));
    return (
      <Block
        icon="envelope-regular"
        title={user.role === 'CHILD' ? 'Order their card' : 'Send invite'}
        note={othersUnsent ? `This also sends your unsent invite for ${othersUnsent}` : 'Their card ships after this'}
        isDisabled={sending.isRunning}
        onPress={() => void sending.run(send)}
      />
    );
  }
  if (!physicalCard) return <Block icon="clock-regular" title="We’re preparing their card" />;
  const lastFour = maskLastFour(physicalCard.cardNumberLast4);
  // Compared with false, so that a user whose permissions aren't known isn't called frozen. It
  // comes before the account's freeze because restoring the account wouldn't allow these purchases
  // again.
  if (physicalCard.isActivated && permissions?.canMakePurchases === false) {
    return <Block icon="snowflake-regular" title="Their card is frozen" note={lastFour} />;
  }
  if (physicalCard.isActivated && isAccountFrozen) {
    const note = `${lastFour} works again once your account is restored`;
    return <Block icon="lock-regular" title="Their card is frozen" note={note} />;
  }
  // Reached after both kinds of freeze are ruled out; moved up, it would call a frozen card
  // active.
  if (physicalCard.isActivated) return <Block icon="check-bold" title="Their card is active" note={lastFour} />;
  return (
    <Block
      icon="truck-regular"
      title="Activate their card"
      note={`When card ${lastFour} arrives`}
      isDisabled={check.isLoading}
      onPress={() => void activate(physicalCard.cardId)}
    />
  );
}

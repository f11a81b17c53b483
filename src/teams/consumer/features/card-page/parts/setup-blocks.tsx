import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useCheckCardActivationMutation } from '@app/teams/consumer/features/card-activation/requests';
import { SETUP_STEPS } from '@app/teams/consumer/features/card-setup/use-setup-step';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useGetUserActionsQuery } from '@core/features/zelk-card/requests';
import type { UserActionType } from '@core/features/zelk-card/vocabulary';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import type { CardBlockProps } from '../blocks';

/** The set-up series, without the steps that are done. */
export function OnboardingActionsBlock({ card: { cardId } }: CardBlockProps) {
  const { navigateTo } = useZelkNavigation();
  const { currentData: done, refetch } = useGetUserActionsQuery({ cardId });
  // The issuer records a PIN by itself, also when the member closes its page without "Done".
  useRefetchOnReturn(refetch);
  const isDone = (type?: UserActionType) => done?.some(({ actionType }) => actionType === type);
  const recorded = SETUP_STEPS.filter(({ actionType }) => actionType);
  // Nothing records the choice of how the card earns, which follows the merchants.
  const steps = SETUP_STEPS.filter(({ actionType = 'KNOT_LINK_CARD' }) => !isDone(actionType)).map(
    ({ route }) => route,
  );
  const [first] = steps;
  if (!done || !first) return null;
  const doneCount = recorded.filter(({ actionType }) => isDone(actionType)).length;
  return (
    <RowGroup>
      <LinkRow
        icon="list-checks-regular"
        title="Finish setting up your card"
        note={`${doneCount} of ${recorded.length} steps done`}
        onPress={() => navigateTo(first as 'ChangePinScreen', { cardId, isOnboarding: true, steps })}
      />
    </RowGroup>
  );
}

/** For a card that is in the mail. */
export function TransitionCardDetailsBlock({ card }: CardBlockProps) {
  const { cardId } = card;
  const { moveOnTo } = useZelkNavigation();
  const [checkActivation, check] = useCheckCardActivationMutation();
  const [isBlocked, setIsBlocked] = useState(false);

  async function activate() {
    // Any other failure is left to the activation itself to report.
    const error = isAuthorizedUsersCard(card) ? (await checkActivation({ cardId })).error : undefined;
    if (checkIsSameErrorCode(error, 'PRIMARY_CARD_NOT_ACTIVE')) setIsBlocked(true);
    else moveOnTo('ConfirmCard', { cardId });
  }

  return (
    <>
      <RowGroup>
        <ItemRow
          icon="envelope-regular"
          title="Got your new card?"
          note="Tap it or enter its CVC"
          trailing={
            <Button content="Activate" size="small" isLoading={check.isLoading} onPress={() => void activate()} />
          }
        />
      </RowGroup>
      <ConfirmDialog
        show={isBlocked}
        title="Not quite yet"
        text={check.error?.message}
        onClose={() => setIsBlocked(false)}
      />
    </>
  );
}

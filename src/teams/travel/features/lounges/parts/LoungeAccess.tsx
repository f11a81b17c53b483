import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { priorityPassStrings } from '@core/features/zelk-card/lounges';
import { useMorvaneCheck } from '@core/features/zelk-card/use-card';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { usePriorityPassInstructions } from '../pass-instructions';
import { MembershipCard } from './MembershipCard';

function MorvaneMemberCard({ showDetails = false }: { showDetails?: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const { cardIds, isMorvaneCardholder, isLoading } = useMorvaneCheck();
  const { walletError, isIncomplete, refetchZelkWallet } = useWallet();
  if (isLoading || isMorvaneCardholder) {
    return <MembershipCard cardId={cardIds[0]} showDetails={showDetails} loadingWallet={isLoading} />;
  }
  if (isIncomplete)
    return <ErrorState title="We couldn’t check your cards" onRetry={refetchZelkWallet} error={walletError} />;
  return (
    <EmptyState
      icon="armchair-regular"
      title={priorityPassStrings.PRIORITY_PASS_MORVANE_CARD_REQUIRED}
      text="The Zelk Morvane Card opens Priority Pass lounges worldwide to you and your guests."
      action={{ label: 'Explore the card', onPress: () => navigateTo('CardSelectorScreen') }}
    />
  );
}

/** The member's lounge card, or what they need to get one. */
export const LoungeAccess = ({ showDetails }: { showDetails?: boolean }) => (
  <MembersOnly
    invitation={{ title: 'Have a Morvane card?', text: 'Sign in to show your lounge card at the entrance.' }}
  >
    <MorvaneMemberCard showDetails={showDetails} />
  </MembersOnly>
);

/** Leads to the lounge card. Nobody else sees it, because the card would be missing. */
export function LoungeCardButton() {
  const { navigateTo } = useZelkNavigation();
  const { isMorvaneCardholder } = useMorvaneCheck();
  const { ctaText } = usePriorityPassInstructions({ skip: !isMorvaneCardholder });
  if (!isMorvaneCardholder) return null;
  return (
    <Button
      content={ctaText ?? 'Show my lounge card'}
      size="large"
      behavior="fill"
      onPress={() => navigateTo('MembershipCard')}
    />
  );
}

import { useEarnOption } from '@app/teams/consumer/features/card-setup/use-earn-option';
import { legalTerms } from '@core/features/legal-documents/legal-terms';
import { useUser } from '@core/features/user/use-user';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { getCardDisplayName } from '@core/features/zelk-card/products';
import { initialsOf } from '@core/services/format/initials';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Row } from '@kit/layout/Row';
import { LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { View } from 'react-native';
import type { CardBlockProps } from '../blocks';
import { CardArtFan } from './CardArt';
import RewardsBlock from './RewardsBlock';

export const CardProductHeader = ({ card }: CardBlockProps) => (
  // Closer to the block below, whose heading it is.
  <View style={{ marginBottom: -12 }}>
    <SectionHeading
      title={getCardDisplayName(card.cardProduct)}
      action={card.cardStatus === 'FROZEN' && <Badge content="Frozen" leftIcon="snowflake-regular" />}
    />
  </View>
);

export function CardRewardsBlock({ card }: CardBlockProps) {
  const { cardId } = card;
  const { navigateTo } = useZelkNavigation();
  const { firstName, lastName } = useUser();
  const isOwner = !isAuthorizedUsersCard(card);
  return (
    <RewardsBlock
      isAuthorizedUser={!isOwner}
      headerAvatarInitials={initialsOf(firstName, lastName)}
      showPreferencesButton={isOwner}
      onHeaderActionPress={() => (isOwner ? navigateTo('BonusRewardsScreen', { cardId }) : navigateTo('Account'))}
    />
  );
}

export const RewardsTermsLink = () => (
  <Row justifyContent="center">
    <ButtonLink size="small" content="Rewards terms" onPress={() => void openLink(legalTerms.RewardsAndBenefits)} />
  </Row>
);

export function OtherBenefitsBlock({ card: { cardId } }: CardBlockProps) {
  const { navigateTo } = useZelkNavigation();
  const { currentOption, nextOption, loading } = useEarnOption(cardId);
  if (loading) return <LoadingRowGroup />;
  return (
    <RowGroup>
      {currentOption && (
        <LinkRow
          icon={currentOption.icon}
          title={currentOption.title}
          note={nextOption ? `${nextOption.title} start next statement` : currentOption.summary}
          onPress={() => navigateTo('BonusRewardsScreen', { cardId })}
        />
      )}
      <LinkRow
        icon="receipt-regular"
        title="Get a statement credit"
        note="Starting at 1,000 points"
        onPress={() => navigateTo('StatementCreditSheetV2Screen', { cardId })}
      />
    </RowGroup>
  );
}

export function ReferralBlock() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Box
      bg="element/background/container"
      radius="radius-lg"
      px="padding-3xl"
      pb="padding-4xl"
      alignItems="center"
      gap="between-sm"
    >
      <CardArtFan />
      <Strong.Xs style={{ textAlign: 'center' }}>Know someone who’d love this card?</Strong.Xs>
      <Row>
        <Button content="Share your link" size="small" onPress={() => navigateTo('Referrals')} />
      </Row>
    </Box>
  );
}

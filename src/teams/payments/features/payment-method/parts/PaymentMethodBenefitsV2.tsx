import { useCmsCardBenefitsAtCheckout } from '@app/teams/payments/features/payment-method/use-card-benefits';
import { checkIsWalletCreditCard, selectAlaskaCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { UnderRow } from '@kit/screen/UnderRow';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useItemBenefits } from './BenefitsItemProviderV2';
import { RewardsIcon } from './RewardsIcon';
import { SvgAtmosLogo } from './SvgAtmosLogo';

function RewardDetails({ account }: { account: WalletAccount }) {
  const { header, description } = useItemBenefits();
  const { benefits } = useCmsCardBenefitsAtCheckout(checkIsWalletCreditCard(account) ? account.cardProduct : undefined);
  return (
    <Box gap="between-lg">
      <Row style={styles.earned}>
        <RewardsIcon customIcon={selectAlaskaCard(account) ? <SvgAtmosLogo /> : undefined} />
        <Box gap="between-2xs" style={styles.text}>
          <Heading.Xs>{header}</Heading.Xs>
          <Secondary.Sm>{description}</Secondary.Sm>
        </Box>
      </Row>
      {benefits?.map((benefit) => (
        <Box key={benefit.title} gap="between-2xs">
          <Strong.Xs>{benefit.title}</Strong.Xs>
          <Secondary.Sm>{benefit.description}</Secondary.Sm>
        </Box>
      ))}
    </Box>
  );
}

function Rewards({ account, name }: { account: WalletAccount; name: string }) {
  const { header } = useItemBenefits();
  const sheet = useZelkSheet();
  if (!header) return null;
  return (
    <Row style={styles.chin}>
      <Icon token="zelk-points-fill" size="content-xs" color="visual/accent/accent-primary" />
      <Label.Sm style={styles.text}>{`Earns ${header.charAt(0).toLowerCase()}${header.slice(1)}`}</Label.Sm>
      <ButtonIcon
        icon="info-regular"
        treatment="ghost"
        color="harmony"
        size="small"
        accessibilityLabel={`About rewards with ${name}`}
        onPress={sheet.open}
      />
      <TitledSheet ref={sheet.ref} title={`Rewards • ${name}`}>
        <RewardDetails account={account} />
      </TitledSheet>
    </Row>
  );
}

/** Under the chosen row: what the payment earns with it, and more on request. */
export const PaymentMethodBenefitsV2 = ({
  infoBanner,
  ...method
}: {
  account: WalletAccount;
  name: string;
  infoBanner?: ReactNode;
}) => (
  <UnderRow>
    <Rewards {...method} />
    {infoBanner}
  </UnderRow>
);

const styles = StyleSheet.create({
  chin: { gap: 8, marginTop: -8, minHeight: 40 },
  earned: { gap: 12, alignItems: 'flex-start' },
  text: { flex: 1 },
});

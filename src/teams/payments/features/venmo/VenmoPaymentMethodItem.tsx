import { VenmoLogoPair } from '@app/shared/wallet/VenmoPaymentAccountItem';
import { VENMO_BLUE } from '@app/shared/wallet/VenmoStatusRow';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import {
  formatVenmoPaymentMethodSubtitle,
  getVenmoFeeFundingInstrumentType,
  getVenmoFundingSourceForPayment,
} from '@core/features/wallet/venmo';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { ItemRow } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { UnderRow } from '@kit/screen/UnderRow';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body, Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { getVenmoEstimatedPoints, VENMO_RELINK_SUBTITLE, VENMO_UNLINKED_SUBTITLE } from './rules';
import { useVenmoMethod } from './use-venmo-method';

const NOT_LOADED = 'We couldn’t load Venmo';

function LinkingCard({ heading, text, children }: { heading: string; text: string; children?: ReactNode }) {
  const styles = useThemedStyles(venmoPaymentMethodStyles);
  return (
    <View style={styles.card}>
      <VenmoLogoPair />
      <Strong.Xs style={styles.centered}>{heading}</Strong.Xs>
      <Secondary.Sm style={styles.centered}>{text}</Secondary.Sm>
      <View>{children}</View>
    </View>
  );
}

function Details() {
  const styles = useThemedStyles(venmoPaymentMethodStyles);
  const { navigateTo } = useZelkNavigation();
  const { method, needsRelink, retry } = useVenmoMethod();
  const amount = usePaymentForm().dueAfterRewardsInCents / 100;
  if (needsRelink) {
    return (
      <LinkingCard
        heading="Reconnect your Venmo account"
        text="We couldn't access your Venmo details. Unlink and relink your account in Wallet to keep paying with Venmo."
      >
        <Button
          content="Go to Wallet"
          size="medium"
          onPress={() => navigateTo('WalletHome', { screen: TabNames.BANK_ACCOUNTS })}
        />
      </LinkingCard>
    );
  }
  if (retry) {
    return (
      <LinkingCard heading={NOT_LOADED} text="Please try again in a moment.">
        <RetryButton size="medium" onRetry={retry} />
      </LinkingCard>
    );
  }
  if (!method)
    return <LinkingCard heading="Connect your Venmo account to Zelk" text="Split rent with roommates easily" />;
  const isTooLittle =
    method.primaryFIType === 'BALANCE' &&
    method.currentBalance !== undefined &&
    getVenmoFundingSourceForPayment(method, amount) !== 'VENMO_BALANCE';
  const backup = getVenmoFeeFundingInstrumentType(method, amount)
    ? 'so Venmo will use your backup method'
    : 'and your Venmo account has no backup method';
  return (
    <UnderRow style={styles.chin}>
      <Row style={styles.benefit}>
        <Icon token="zelk-points-fill" size="content-xs" color="visual/accent/accent-primary" />
        <Label.Sm
          style={{ flexShrink: 1 }}
        >{`Earns ${formatNumber(getVenmoEstimatedPoints(method, amount))} Zelk Points`}</Label.Sm>
      </Row>
      {isTooLittle && (
        <Body.Xs color="validation/foreground/content/warning">
          {`Your Venmo balance won’t cover this payment, ${backup}.`}
        </Body.Xs>
      )}
    </UnderRow>
  );
}

export function VenmoPaymentMethodItem({ selected, onPress }: { selected: boolean; onPress: () => void }) {
  const { method, needsRelink, retry } = useVenmoMethod();

  function describe() {
    if (method) return formatVenmoPaymentMethodSubtitle(method);
    if (retry) return NOT_LOADED;
    return needsRelink ? VENMO_RELINK_SUBTITLE : VENMO_UNLINKED_SUBTITLE;
  }

  return (
    <View>
      <ItemRow
        leading={
          <Thumbnail
            icon="logo-venmo-regular"
            iconColor="visual/foreground/content/on-scrim-black"
            style={{ backgroundColor: VENMO_BLUE }}
          />
        }
        title="Venmo"
        note={describe()}
        trailing={<Radio isSelected={selected} />}
        onPress={onPress}
      />
      {selected && <Details />}
    </View>
  );
}

export const venmoPaymentMethodStyles = createThemedStyleSheet({
  chin: { gap: 6, paddingBottom: 12 },
  benefit: { gap: 8 },
  card: {
    alignItems: 'center',
    gap: 8,
    padding: 16,
    marginBottom: 12,
    borderRadius: 'radius:radius-lg',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/outline-alternate',
  },
  centered: { textAlign: 'center' },
});

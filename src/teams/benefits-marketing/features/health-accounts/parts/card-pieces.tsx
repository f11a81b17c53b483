import { HealthGradient } from '@app/shared/wallet/HealthGradient';
import type { OnboardedTpaUser } from '@core/features/pharmacy/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { ACCOUNT_MASK } from '@core/services/format/account-number';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Row } from '@kit/layout/Row';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { titleOfHealthCard } from '../rules';
import { ConsentLoaded } from './ConsentLoaded';

interface CardProps {
  hsaFsaCard?: WalletCreditCard;
}

export const HsaFsaCardTopRow = ({ hsaFsaCard, onboardedUser }: CardProps & { onboardedUser?: OnboardedTpaUser }) => (
  <SplitRow
    end={
      hsaFsaCard?.cardNumberLastFour && (
        <Label.Sm tabular mask>{`${ACCOUNT_MASK} ${hsaFsaCard.cardNumberLastFour}`}</Label.Sm>
      )
    }
  >
    <Strong.Sm>{titleOfHealthCard(hsaFsaCard, onboardedUser)}</Strong.Sm>
  </SplitRow>
);

export function HsaFsaCardArt({ hsaFsaCard, onPressView }: CardProps & { onPressView: () => void }) {
  const picture = hsaFsaCard?.imageUrl ? (
    <CoreImage source={{ uri: hsaFsaCard.imageUrl }} style={StyleSheet.absoluteFill} />
  ) : (
    <>
      <HealthGradient radius={8} />
      <Icon token="first-aid-fill" size="content-sm" color="visual/foreground/content/on-scrim-black" />
    </>
  );
  if (!hsaFsaCard) return <View style={styles.art}>{picture}</View>;
  return (
    <PressTarget accessibilityLabel="View HSA/FSA card" onPress={onPressView} style={styles.art}>
      {picture}
    </PressTarget>
  );
}

/** Invites a member with an account to link its card as well. */
export const LinkCardPromptRow = ({ onPress }: { onPress: () => void }) => (
  <Row style={styles.prompt}>
    <Box flex={1} gap="between-3xs">
      <Strong.Xs>Link your FSA or HSA card</Strong.Xs>
      <Secondary.Sm>Linking your HSA card allows you to enable instant reimbursement</Secondary.Sm>
    </Box>
    <Button content="Link" size="small" behavior="hug" onPress={onPress} />
  </Row>
);

const AUTO_REIMBURSE = 'Auto-reimburse instant claims';

export function AutoReimburseRow({ isEnabled, onPress }: { isEnabled: boolean; onPress: () => void }) {
  const state = isEnabled ? 'On' : 'Off';
  return (
    <ConsentLoaded title={AUTO_REIMBURSE}>
      <View>
        <View aria-hidden style={styles.footer}>
          <Icon token="arrows-clockwise-plus-regular" size="content-sm" />
          <SplitRow
            style={styles.growing}
            end={
              <Row style={styles.state}>
                <Badge
                  content={state}
                  size="XS"
                  treatment="fill"
                  color={isEnabled ? 'success' : 'secondary'}
                  leftIcon="circle-small-fill"
                />
                <Icon token="caret-right-bold" size="content-2xs" />
              </Row>
            }
          >
            <Body.Sm>{AUTO_REIMBURSE}</Body.Sm>
          </SplitRow>
        </View>
        {/* Over the texts, since its name joins them with a colon. */}
        <PressTarget
          role="button"
          accessibilityLabel={`${AUTO_REIMBURSE}: ${state}`}
          accessibilityHint="Opens auto-reimbursement preferences"
          onPress={onPress}
          style={styles.over}
        />
      </View>
    </ConsentLoaded>
  );
}

const styles = StyleSheet.create({
  growing: { flex: 1, columnGap: 8 },
  state: { gap: 8 },
  art: {
    width: 92,
    height: 58,
    borderRadius: 8,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  prompt: { gap: 12 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  over: { ...StyleSheet.absoluteFill, borderRadius: 8 },
});

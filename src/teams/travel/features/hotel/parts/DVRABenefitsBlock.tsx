import { useAuth } from '@core/features/auth/selectors';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading, Label } from '@kit/typography/families';
import type { HotelBenefit } from '@travel/hotels/types';
import { StyleSheet, View } from 'react-native';
import { DVRALogo } from '../../hotel-search/parts/DVRALogo';
import { type UpgradeOffer, useDvraUpgradeTexts, useDvraUpgradeUI } from '../content';
import { useGetDvraUpgradeOfferQuery } from '../requests';

/** From the hotel, or from the content service. */
export type BenefitLine = HotelBenefit | { title: string; iconLink?: { derizName?: IconToken | null } | null };

type BlockType = 'drillin' | 'checkout';

const CONTEXT_COLOR = 'action/foreground/content/context';

export function Benefit({ benefit, type }: { benefit: BenefitLine; type: BlockType }) {
  const isOfHotel = 'benefit' in benefit;
  const icon = isOfHotel ? benefit.icon : benefit.iconLink?.derizName;
  const indent = (isOfHotel && benefit.indent) || 1;
  const Text = type === 'drillin' ? Heading.Xxs : Body.Sm;
  return (
    <View style={[styles.benefit, { paddingLeft: (indent - 1) * 16 }]}>
      {icon && <Icon token={icon} size="content-sm" color={CONTEXT_COLOR} />}
      <Text isHeading={false} color={CONTEXT_COLOR} style={styles.fill}>
        {isOfHotel ? benefit.benefit : benefit.title}
      </Text>
    </View>
  );
}

const VirtuosoLogo = () => <Secondary.Xs>In partnership with Virtuoso</Secondary.Xs>;

interface UpgradeProps {
  /** The upgrade is part of the stay that is being booked. */
  isUpgraded?: boolean;
  onPress: () => void;
}

function UpgradeOfferView({ offer, isUpgraded = false, onPress }: UpgradeProps & { offer: UpgradeOffer }) {
  const { upgradeText, upgradedText, description, ctaText, ctaDisabled } = useDvraUpgradeUI(offer);
  if (!upgradeText) return null;
  return (
    <>
      <Divider />
      <View style={styles.upgrade}>
        <Box flex={1} gap="between-3xs">
          <Strong.Xxs>{isUpgraded ? (upgradedText ?? upgradeText) : upgradeText}</Strong.Xxs>
          {description && !isUpgraded && <Secondary.Sm>{description}</Secondary.Sm>}
          <Label.Sm color={CONTEXT_COLOR}>You have {toCurrencyString(offer.currentZelkCash)} in Zelk Cash</Label.Sm>
        </Box>
        {isUpgraded ? (
          <Button
            content="Remove"
            accessibilityLabel="Remove upgrade"
            size="small"
            color="secondary"
            onPress={onPress}
          />
        ) : (
          ctaText && <Button content={ctaText} size="small" isDisabled={ctaDisabled} onPress={onPress} />
        )}
      </View>
    </>
  );
}

/** The room upgrade for members; it is added to the stay at checkout. */
function DVRAUpgrade(props: UpgradeProps) {
  const { isAuthenticated } = useAuth();
  const { data, isError, refetch } = useGetDvraUpgradeOfferQuery(undefined, { skip: !isAuthenticated });
  if (data) return <UpgradeOfferView offer={data} {...props} />;
  // Chosen before the member looked elsewhere.
  if (!isError || !props.isUpgraded) return null;
  return (
    <>
      <ErrorText>We couldn’t load your room upgrade, so it isn’t part of this booking yet.</ErrorText>
      <RetryButton size="small" color="secondary" onRetry={refetch} />
    </>
  );
}

/** For a page on which the member has yet to choose a rate: only some come with the benefits. */
function LockedNote() {
  const { dvraBenefitsLockedText } = useDvraUpgradeTexts();
  return dvraBenefitsLockedText ? <Secondary.Sm>{dvraBenefitsLockedText}</Secondary.Sm> : null;
}

interface Props {
  dvraBenefits?: BenefitLine[];
  hotelName: string;
  showVirtuosoLogo?: boolean;
  type: BlockType;
  isUpgraded?: boolean;
  /** Without it, the upgrade isn't offered. */
  onPressUpgrade?: () => void;
}

/** What a stay through the curated program adds. */
export function DVRABenefitsBlock({
  dvraBenefits = [],
  hotelName,
  showVirtuosoLogo = false,
  type,
  isUpgraded,
  onPressUpgrade,
}: Props) {
  return (
    <Box bg="action/background/context-container" radius="radius-lg" p="padding-3xl" gap="between-md">
      <DVRALogo size="large" />
      <Secondary.Sm>Included with a Dovrena rate at {hotelName}</Secondary.Sm>
      {dvraBenefits.map((benefit) => (
        <Benefit key={'benefit' in benefit ? benefit.benefit : benefit.title} benefit={benefit} type={type} />
      ))}
      {type === 'drillin' && onPressUpgrade && <LockedNote />}
      {showVirtuosoLogo && <VirtuosoLogo />}
      {onPressUpgrade && <DVRAUpgrade isUpgraded={isUpgraded} onPress={onPressUpgrade} />}
    </Box>
  );
}

const styles = StyleSheet.create({
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
  upgrade: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});

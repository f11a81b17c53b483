import { useEquinoxMemberStatus } from '@core/features/gym/member-status';
import type { SignUpBenefit } from '@core/features/gym/types';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useEquinoxBenefits } from '../content';
import { useIsSignedIn } from '../flow/use-is-signed-in';

export const BONUS_BENEFIT: SignUpBenefit = {
  iconToken: 'zelk-points-fill',
  description: 'Get 10,000 points or complimentary PT or Spa session from Zelk',
};

export const SignUpBenefits = ({
  benefits,
  hideTitle,
}: {
  benefits: readonly SignUpBenefit[];
  hideTitle?: boolean;
}) => (
  <Box gap="between-md">
    {!hideTitle && <Heading.Sm>Member benefits</Heading.Sm>}
    <Box gap="between-lg">
      {benefits.map(({ iconToken, description }) => (
        <View key={description} style={styles.row}>
          <Box bg="action/background/context-container" style={styles.tile}>
            <Icon token={iconToken as IconToken} size="content-sm" />
          </Box>
          <Box flex={1}>
            <Body.Md>{description}</Body.Md>
          </Box>
        </View>
      ))}
    </Box>
  </Box>
);

/** A line with a plus in it, between what is chosen and what comes with it. */
export const CutoutDivider = () => (
  <View aria-hidden style={styles.cutout}>
    <View style={styles.line}>
      <Divider />
    </View>
    <Icon token="plus-circle-bold" size="content-xs" style={styles.plus} />
    <View style={styles.line}>
      <Divider />
    </View>
  </View>
);

/** For members who can still join. */
export function EquinoxSignupBenefits() {
  const { benefits } = useEquinoxBenefits();
  const { linkStatusVariant, isMemberDetailsSettled, hasFailed } = useEquinoxMemberStatus(useIsSignedIn(), true);
  if (!benefits.length || !isMemberDetailsSettled || hasFailed || linkStatusVariant !== 'signup') return null;
  return (
    <Box gap="between-md">
      <Heading.Sm>Equinox sign up benefits</Heading.Sm>
      <SignUpBenefits benefits={[BONUS_BENEFIT]} hideTitle />
      <CutoutDivider />
      <SignUpBenefits benefits={benefits} hideTitle />
    </Box>
  );
}

export default EquinoxSignupBenefits;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: { width: 40, height: 40, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  cutout: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { flex: 1 },
  plus: { opacity: 0.36 },
});

import { TpaLogoImage } from '@app/teams/benefits-marketing/features/reimbursements/parts/TpaLogoImage';
import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import type { AutoClaimConsent, OnboardedTpaUser } from '@core/features/pharmacy/types';
import { CustomSwitch } from '@kit/controls/older/CustomSwitch';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Row } from '@kit/layout/Row';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Caret } from '@kit/screen/rows';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet } from 'react-native';
import { nameOfPlanKind } from '../rules';

interface Props {
  userTPAData?: OnboardedTpaUser;
  autoClaimSubmitData?: AutoClaimConsent;
  isLoading?: boolean;
  /** While no account is linked. */
  placeholder: string;
  hasChevron?: boolean;
  onPress: () => void;
}

/** The member's linked administrator, and whether its claims are filed automatically. */
export function HsaFsaAccountListItem(props: Props) {
  const name = [styles.name, { minWidth: useWordsWidth() }];
  const { userTPAData: account, autoClaimSubmitData: consent, isLoading = false, hasChevron = true } = props;
  if (isLoading) {
    return (
      <Box alignItems="center" justifyContent="center" style={styles.row}>
        <ActivityIndicator />
      </Box>
    );
  }
  return (
    <PressTarget onPress={props.onPress} style={styles.row} pressedStyle={styles.pressed}>
      {account?.logo && <TpaLogoImage logoUrl={account.logo} style={{ borderRadius: 8 }} />}
      {account ? (
        <Strong.Xxs mask style={name}>
          {`${account.tpaName} ${nameOfPlanKind(account.subType ?? '')}`}
        </Strong.Xxs>
      ) : (
        <Strong.Xxs color={SECONDARY_COLOR} style={name}>
          {props.placeholder}
        </Strong.Xxs>
      )}
      <Row style={styles.end}>
        <Box alignItems="flex-end" gap="between-2xs">
          <CustomSwitch on={account !== undefined} textOverride={account ? 'Linked' : 'Not linked'} />
          {account && hasAutoClaimConsent(consent, 'traditional') && <CustomSwitch on textOverride="Auto submit" />}
        </Box>
        {hasChevron && <Caret />}
      </Row>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    gap: 12,
    width: '100%',
    minHeight: 64,
    paddingVertical: 8,
  },
  name: { flex: 1 },
  end: { gap: 12, marginLeft: 'auto' },
  pressed: { opacity: 0.6 },
});

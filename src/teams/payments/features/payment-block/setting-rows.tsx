import useAutopay, { useLoadAutopay } from '@app/shared/home/use-autopay';
import { useMethodTrouble } from '@app/shared/home/use-method-obstacle';
import { useOtherHomesPayments } from '@app/shared/home/use-other-homes-payments';
import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { isAutopaySetUp } from '@core/features/autopay/selectors';
import { selectAutopayState } from '@core/features/autopay/state';
import { AUTOPAY_STATUS_BADGES } from '@core/features/autopay/texts';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { selectIsEnrolledInRentReporting, selectRentReportingRecords } from '@core/features/rent-reporting/state';
import { selectResidentUnit } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Label } from '@kit/typography/families';
import { useHasLargerText, useWordsWidth } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useIsRentReported } from '../../parts/use-member-facts';
import { useMortgageAutopay } from '../bill-pay-lender/requests';
import { MIN_POINTS } from '../pay-with-points/rules';
import { useRentCreditConversion } from '../pay-with-points/use-housing-pay-with-points';
import { findByAccountId } from '../payment-method/payment-account-id';

export const ON_SURFACE = 'element/foreground/content/on-surface';
const SECONDARY_ACTION = 'action/foreground/content/secondary';

export const SettingRowDivider = () => <Divider size="XS" />;

interface SettingRowProps {
  onPress: () => void;
  isDisabled?: boolean;
  children: ReactNode;
}

export const SettingRow = ({ onPress, isDisabled = false, children }: SettingRowProps) => (
  <>
    <SettingRowDivider />
    <PressTarget
      role="button"
      isDisabled={isDisabled}
      onPress={onPress}
      style={[styles.row, useHasLargerText() && styles.wrapping]}
    >
      {children}
    </PressTarget>
  </>
);

export const SettingRowTitle = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" alignItems="center" gap="between-xs" style={[styles.title, { minWidth: useWordsWidth() }]}>
    {children}
  </Box>
);

interface Colored {
  color?: ColorToken;
}

interface LabeledRowProps extends Colored {
  icon: IconToken;
  label: string;
  /** An arrow when absent. */
  end?: ReactNode;
  onPress: () => void;
}

export const LabeledRow = ({ icon, label, color = ON_SURFACE, end, onPress }: LabeledRowProps) => (
  <SettingRow onPress={onPress}>
    <SettingRowTitle>
      <Icon token={icon} size="content-sm" color={color} />
      <Label.Sm weight="standard" color={color} style={styles.label}>
        {label}
      </Label.Sm>
    </SettingRowTitle>
    {/* A badge aligns itself to the start of its parent. */}
    <View style={styles.end}>{end ?? <Icon token="caret-right-regular" size="content-sm" color={color} />}</View>
  </SettingRow>
);

const OnOffBadge = ({ isOn }: { isOn: boolean }) => (
  <Badge size="XS" leftIcon="circle-small-fill" content={isOn ? 'On' : 'Off'} color={isOn ? 'primary' : 'secondary'} />
);

/** Where a bare "Off" would also deny what another home has. */
const OffHereBadge = ({ scope = 'home' }: { scope?: 'home' | 'loan' }) => (
  <Badge size="XS" color="secondary" content={`Off for this ${scope}`} />
);

/** For an autopay whose bank account or card is no longer in the wallet, or no longer taken. */
export const NeedsMethodBadge = () => <Badge size="XS" color="warning" content="Needs a payment method" />;

/** For an autopay that can't pay until the member unfreezes its card. */
export const FrozenCardBadge = () => <Badge size="XS" color="warning" content="Zelk Card is frozen" />;

/** For an autopay whose bank wants the member to sign in again. */
export const RelinkBadge = () => <Badge size="XS" color="warning" content="Relink required" />;

/**
 * Whoever has moved would take "Off" for the autopay of their former home, too. That one may itself wait for a roommate
 * or a payment method, so this doesn't call it on.
 */
export function AutopayOffBadge({ scope = 'home' }: { scope?: 'home' | 'loan' }) {
  const hasOthers = Boolean(useOtherHomesPayments().payments?.length);
  return hasOthers ? <OffHereBadge scope={scope} /> : <OnOffBadge isOn={false} />;
}

/** Says "Off" only when the service has said so. */
function AutopayBadge() {
  const { autopayConfig, autopayActive } = useAutopay();
  const hasFailed = useSelector((state: RootState) => selectAutopayState(state).fetchError);
  const { needsMethod, isFrozen, isRelinkDue } = useMethodTrouble(autopayConfig);
  if (!autopayConfig && hasFailed) return <Badge size="XS" color="warning" content="Couldn’t load" />;
  if (!autopayConfig) return <Skeleton width={44} height={20} borderRadius={10} />;
  if (isAutopaySetUp(autopayConfig) && needsMethod) return <NeedsMethodBadge />;
  if (isAutopaySetUp(autopayConfig) && isFrozen) return <FrozenCardBadge />;
  if (isAutopaySetUp(autopayConfig) && isRelinkDue) return <RelinkBadge />;
  if (autopayConfig.status === 'PENDING') {
    return <Badge size="XS" color="warning" leftIcon="circle-small-fill" content={AUTOPAY_STATUS_BADGES.pending} />;
  }
  if (isAutopaySetUp(autopayConfig) && !autopayActive) return <Badge size="XS" color="secondary" content="Set up" />;
  return autopayActive ? <OnOffBadge isOn /> : <AutopayOffBadge />;
}

export function HistorySettingRow({ color = 'action/foreground/content/primary' }: Colored) {
  const { navigateTo } = useZelkNavigation();
  return (
    <LabeledRow
      icon="clock-counter-clockwise-regular"
      label="Payment history"
      color={color}
      onPress={() => navigateTo('PaymentHistory')}
    />
  );
}

export function AutopaySettingRow() {
  const { navigateToAutopay } = useAutopay();
  return (
    <LabeledRow
      icon="calendar-check-regular"
      label="Autopay"
      end={<AutopayBadge />}
      onPress={() => navigateToAutopay()}
    />
  );
}

export function CheckAutoPaySettingRow({ color = SECONDARY_ACTION }: Colored) {
  const { navigateTo } = useZelkNavigation();
  return (
    <LabeledRow
      icon="calendar-check-regular"
      label="Autopay for check"
      color={color}
      end={<AutopayBadge />}
      onPress={() => navigateTo('CheckAutoPay')}
    />
  );
}

/** For a way to pay that has no autopay, whose page would lead to those of other homes. */
export function OtherAutopaysSettingRow() {
  const { navigateTo } = useZelkNavigation();
  const home = useSelector(selectResidentUnit);
  const { autopayConfig } = useAutopay();
  useLoadAutopay(home);
  const hasOthers = Boolean(useOtherHomesPayments().payments?.length);
  // It goes on from when the property was in the network. One that mails checks shows beside them.
  const isLeftOver = isAutopaySetUp(autopayConfig) && home?.propertyManagerPaymentMethod !== 'PHYSICAL_CHECK';
  if (isLeftOver) return <AutopaySettingRow />;
  if (!hasOthers) return null;
  return (
    <LabeledRow
      icon="calendar-check-regular"
      label="Autopay for other homes"
      onPress={() => navigateTo('AutopayList')}
    />
  );
}

interface MortgageProps extends Colored {
  loanId: string;
}

export function OONMortgageAutoPaySettingRow({ loanId, color = SECONDARY_ACTION }: MortgageProps) {
  const { isActiveForLoan, needsMethod, config, autopayQuery } = useMortgageAutopay({ loanId });
  const isCardFrozen = useIsZelkCardFrozen(findByAccountId(useWallet().creditCards, config?.paymentMethodId));
  const { navigateTo } = useZelkNavigation();
  // While it is unknown, the settings load it or say why they can't.
  const isKnownToBeOff = autopayQuery.currentData !== undefined && !isActiveForLoan;
  const onOff = isActiveForLoan ? <OnOffBadge isOn /> : <AutopayOffBadge scope="loan" />;
  const badge = isCardFrozen ? <FrozenCardBadge /> : onOff;
  return (
    <LabeledRow
      icon="calendar-check-regular"
      label="Autopay"
      color={color}
      end={autopayQuery.currentData && (needsMethod ? <NeedsMethodBadge /> : badge)}
      onPress={() => navigateTo(isKnownToBeOff ? 'OONMortgageAutopaySetup' : 'OONMortgageAutopaySettings', { loanId })}
    />
  );
}

interface DifferentBillProps extends Colored {
  variant?: 'default' | 'oon-rent' | 'oon-mortgage';
}

export function PayDiffBillSettingRow({ variant = 'default', color = SECONDARY_ACTION }: DifferentBillProps) {
  const { navigateTo } = useZelkNavigation();
  const open = () =>
    variant === 'oon-rent'
      ? navigateTo('BillPayRentOption')
      : navigateTo('BillPayOption', { showMortgageOnly: variant === 'oon-mortgage' });
  return <LabeledRow icon="plus-regular" label="Pay for a different bill" color={color} onPress={open} />;
}

/** An enrollment ends with its lease, also with one that is renewed: whoever had one sees that it's off. */
export function CreditBoostSettingRow() {
  const { navigateTo } = useZelkNavigation();
  const isReported = useIsRentReported();
  const isReportedElsewhere = useSelector(selectIsEnrolledInRentReporting) && !isReported;
  const wasEnrolled = useSelector(selectRentReportingRecords).length > 0;
  const onOff = isReported || wasEnrolled ? <OnOffBadge isOn={isReported} /> : undefined;
  return (
    <LabeledRow
      icon="trend-up-regular"
      label="Credit Boost"
      end={isReportedElsewhere ? <OffHereBadge /> : onOff}
      onPress={() => navigateTo('RentReportingView')}
    />
  );
}

/** Nothing while the balance or its value is unknown. */
function describePoints(points: number | undefined, value: number) {
  if (points === undefined) return undefined;
  if (points < MIN_POINTS) return 'Earn at least 1,000 pts';
  return value > 0 ? `Up to ${toCurrencyString(value)}` : undefined;
}

export function PayWithPointsRow() {
  const { navigateTo } = useZelkNavigation();
  const points = useAvailablePoints();
  const { pointsValue } = useRentCreditConversion(0, points);
  const offer = describePoints(points, pointsValue);
  return (
    <LabeledRow
      icon="zelk-coins-fill"
      label="Pay with points"
      end={offer && <Badge size="XS" color="secondary" content={offer} />}
      onPress={() => navigateTo('RentCredit')}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, minHeight: 56 },
  /** With larger text, a badge that leaves no room for a word beside it goes below. */
  wrapping: { flexWrap: 'wrap', alignContent: 'center', paddingVertical: 8 },
  title: { flex: 1 },
  label: { flexShrink: 1 },
  end: { flexShrink: 1, marginStart: 'auto' },
});

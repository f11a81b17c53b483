import { displayMethod } from '@app/shared/wallet/method-display';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { FeeExplanation, getFeeSheduleCCDisclaimer } from '@app/teams/payments/features/fees/fee-explanations';
import { ExclusiveCampaign } from '@app/teams/payments/features/fees/parts/ExclusiveCampaign';
import { TransactionFeesSheet } from '@app/teams/payments/features/fees/parts/TransactionFeesSheet';
import { feeSheetCopy, partnerThirdPartyCardDisclosure } from '@app/teams/payments/features/fees/texts';
import { useFeeAmount, useNetPaymentAmount } from '@app/teams/payments/features/fees/use-fee-amount';
import { useFeeSchedule } from '@app/teams/payments/features/fees/use-fee-schedule';
import { useFreeWays } from '@app/teams/payments/features/fees/use-free-ways';
import { MIN_POINTS } from '@app/teams/payments/features/pay-with-points/rules';
import { getZelkCardlessPointsSummary } from '@app/teams/payments/features/payment-method/cardless-points';
import { earningConfigOf } from '@app/teams/payments/features/payment-method/rewards-config';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { HomeLine } from '@app/teams/payments/parts/HomeLine';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { findFeeRule, netFeeOf } from '@core/features/payment-fees/rules';
import { checkIsWalletCreditCard, checkIsZelkCreditCard, selectZelkV2Card } from '@core/features/wallet/item-tests';
import { getMethodName } from '@core/features/wallet/method-names';
import { shouldHideLearnToPayWithoutFeesLink } from '@core/features/wallet/partner-cards';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod, formatVenmoPaymentMethodSubtitle } from '@core/features/wallet/venmo';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { formatCents } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Card } from '@kit/surfaces/cards/Card';
import { STROKE } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { type EarningConfiguration, useEarningPoints } from '../../payment-method/use-earning-points';
import { getVenmoEstimatedPoints } from '../../venmo/rules';
import { RegularChinContent, ZelkPointsChinContent } from './earned-rewards';

const COPY = { transactionFee: 'Transaction fee' };
const REWARDS_LABEL = 'You’ll earn';
const SUCCESS = 'validation/foreground/content/success';

interface HeaderProps {
  iconToken: IconToken;
  title: string;
  subtitle?: string;
}

export function HeaderSection({ iconToken, title, subtitle }: HeaderProps) {
  // In the largest text, the name goes below its picture.
  const minWidth = useWordsWidth();
  return (
    <Row style={styles.header}>
      <Thumbnail variant="icon-tile" size="xl" hasHighlight icon={iconToken} style={styles.tile} />
      <View style={[styles.names, { minWidth }]}>
        <Strong.Xs numberOfLines={1}>{title}</Strong.Xs>
        <Secondary.Sm>{subtitle}</Secondary.Sm>
      </View>
    </Row>
  );
}

function FeeValue() {
  const { grossFeeAmount = 0, netFeeAmount, hasFailed } = useFeeAmount();
  if (hasFailed) return <Label.Sm>Unavailable</Label.Sm>;
  if (netFeeAmount === undefined) return <Skeleton width={52} height={14} />;
  const isWaived = grossFeeAmount > 0 && netFeeAmount === 0;
  return (
    <Label.Sm tabular>
      {isWaived && (
        <Label.Sm aria-hidden tabular lineThrough color={SECONDARY_COLOR}>
          {toCurrencyString(grossFeeAmount)}
        </Label.Sm>
      )}
      {isWaived && ' '}
      {toCurrencyString(netFeeAmount)}
    </Label.Sm>
  );
}

/** Whose fee it is; where there is a way around it, that way. */
function useFeeDisclosure(method: WalletAccount) {
  const { amount, latestSchedule } = useFeeSchedule();
  const { netFeeAmount } = useFeeAmount();
  // While the fee for other points is looked up these lines stay, or the slider would move away from the finger.
  const feeItem = latestSchedule && !checkIsZelkCreditCard(method) ? findFeeRule(latestSchedule, method) : undefined;
  // The other words for a property's own fee speak of debit cards.
  const isCreditFee = feeItem?.paymentMethod === 'THIRD_PARTY_CREDIT_CARD' && feeItem.feeValue > 0;
  const text = isCreditFee ? partnerThirdPartyCardDisclosure : getFeeSheduleCCDisclaimer({ feeItem });
  const hidesLink = checkIsWalletCreditCard(method) && shouldHideLearnToPayWithoutFeesLink(method);
  const hasFee = (netFeeAmount ?? netFeeOf(feeItem, amount) ?? 0) > 0;
  const ways = useFreeWays(latestSchedule?.feeSchedule);
  const showLearnMoreLink = hasFee && !hidesLink && (ways.zelkCard || ways.bankAccount);
  return { text, feeItem: hasFee ? feeItem : undefined, showLearnMoreLink };
}

function FeeSection({ method }: { method: WalletAccount }) {
  const { transactionFee } = useHousingCopyFor('reviewAndPay', COPY);
  const { text, feeItem, showLearnMoreLink } = useFeeDisclosure(method);
  const sheet = useZelkSheet();
  return (
    <View>
      <ValueLine
        label={
          <Row style={styles.feeLabel}>
            <Label.Sm color={SECONDARY_COLOR} style={{ flexShrink: 1 }}>
              {transactionFee}
            </Label.Sm>
            <ButtonIcon
              icon="info-regular"
              treatment="ghost"
              color="harmony"
              size="small"
              accessibilityLabel="Transaction fee information"
              onPress={sheet.open}
              style={styles.info}
            />
          </Row>
        }
        value={<FeeValue />}
      />
      <ExclusiveCampaign method={method} />
      {text && <Secondary.Xs>{text}</Secondary.Xs>}
      {!text && feeItem && (
        <FeeExplanation
          {...(feeItem.paymentMethod === 'ACH'
            ? { isBankAccount: true, isBankProcessingFee: true }
            : { source: 'ZELK_PLATFORM' })}
        />
      )}
      {showLearnMoreLink && (
        <ButtonLink
          size="small"
          content="Learn how to pay without fees"
          rightIcon="caret-right-regular"
          accessibilityLabel="Learn how to pay without fees"
          accessibilityHint="Opens transaction fee details"
          onPress={sheet.open}
        />
      )}
      <TransactionFeesSheet ref={sheet.ref} copy={feeSheetCopy} onClose={sheet.close} />
    </View>
  );
}

/** What the amount is made of before the method pays the rest. */
function Parts() {
  const { paymentAmountInCents } = usePaymentForm();
  const { pointsCashValue, rentCreditAmount, zelkCashAmount } = useNetPaymentAmount().breakdown;
  const canUsePoints = (useAvailablePoints() ?? 0) >= MIN_POINTS;
  const off: [string, number][] = [
    ['Rent credit', rentCreditAmount],
    ['Zelk Cash', zelkCashAmount],
  ];
  return (
    <View>
      <HomeLine />
      <ValueLine label="Rent and charges" value={formatCents(paymentAmountInCents)} />
      {/* There from the start, so that nothing moves away from the finger on the slider. */}
      {canUsePoints && (
        <ValueLine
          label="Points"
          value={pointsCashValue > 0 ? formatDeduction(pointsCashValue) : toCurrencyString(0)}
          valueColor={pointsCashValue > 0 ? SUCCESS : SECONDARY_COLOR}
        />
      )}
      {off.map(
        ([label, amount]) =>
          amount > 0 && <ValueLine key={label} label={label} value={formatDeduction(amount)} valueColor={SUCCESS} />,
      )}
    </View>
  );
}

function EarnedChin({ configuration }: { configuration: EarningConfiguration }) {
  const { paymentMethod, zelkCashAmountInCents } = usePaymentForm();
  const { points, unit } = useEarningPoints(configuration);
  const { netPaymentAmount } = useNetPaymentAmount();
  const card = selectZelkV2Card(paymentMethod) ? paymentMethod : undefined;
  const { isTierCard } = useIsTierCard(card);
  if (card) {
    const fromCash = getZelkCardlessPointsSummary({
      zelkCashAmount: zelkCashAmountInCents,
      isZelkCashEnabled: zelkCashAmountInCents > 0,
    });
    return (
      <RegularChinContent
        rewardsLabel={REWARDS_LABEL}
        summary={{ points: fromCash.points, copy: `+${formatNumber(fromCash.points)} Zelk Points` }}
        isTierCard={isTierCard}
        cardProductId={getMethodName(card)}
      />
    );
  }
  if (configuration.unit === 'Zelk Points') {
    // Where points pay everything, the method earns none.
    const earned = netPaymentAmount > 0 ? points : 0;
    return <ZelkPointsChinContent rewardsLabel={REWARDS_LABEL} points={formatNumber(earned)} />;
  }
  return <RegularChinContent rewardsLabel={REWARDS_LABEL} summary={{ points, unit }} showZelkCashPreference={false} />;
}

interface Props {
  method: WalletAccount;
  onChangeMethod: () => void;
}

/** The method, what is charged to it, and what it earns. */
export function PaymentSummaryCard({ method, onChangeMethod }: Props) {
  const { icon, name, digits } = displayMethod(method);
  const obstacleNote = useObstacleNote(method);
  const configuration = earningConfigOf(method);
  const { netPaymentAmount } = useNetPaymentAmount();
  const isVenmo = checkIsVenmoPaymentMethod(method);
  const earned = isVenmo ? (
    <ZelkPointsChinContent
      rewardsLabel={REWARDS_LABEL}
      points={formatNumber(getVenmoEstimatedPoints(method, netPaymentAmount))}
    />
  ) : (
    configuration && <EarnedChin configuration={configuration} />
  );
  return (
    <Card layout="dense" extension={earned ? 'cutout' : 'none'} list={earned}>
      <InteractiveRow
        isPressOfTrailing
        middle={
          <HeaderSection
            iconToken={icon}
            title={name}
            subtitle={
              isVenmo ? formatVenmoPaymentMethodSubtitle(method) : [digits, obstacleNote].filter(Boolean).join(' · ')
            }
          />
        }
        trailing={
          <ButtonIcon
            icon="caret-right-bold"
            treatment="ghost"
            color="harmony"
            size="small"
            accessibilityLabel="Change payment method"
            onPress={onChangeMethod}
          />
        }
        onPress={onChangeMethod}
      />
      <Divider />
      <View>
        <Parts />
        <FeeSection method={method} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { flex: 1, flexWrap: 'wrap', gap: 12 },
  names: { flex: 1 },
  /** The bright rim can't be seen on a card: what is inside it stands in line with the amounts below. */
  tile: { marginLeft: -STROKE['stroke-xl'] },
  feeLabel: { flexShrink: 1, gap: 2 },
  info: { marginVertical: -10, alignSelf: 'center' },
});

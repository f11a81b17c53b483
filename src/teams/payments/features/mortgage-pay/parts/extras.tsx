import { PointsField } from '@app/shared/loyalty/PointsField';
import { sumFees } from '@core/features/mortgage/amounts';
import { PAY_WITH_POINTS_SHEET_MESSAGES } from '@core/features/mortgage/points';
import { checkIfFeePaymentPending } from '@core/features/mortgage/restrictions';
import type { MortgageDateRestriction, MortgageLoanFee } from '@core/features/mortgage/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { TextEntryCurrency } from '@kit/controls/text-entries/TextEntryCurrency';
import { SplitRow } from '@kit/layout/SplitRow';
import { RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import type { PointsChoice } from '../use-pay-with-points';
import { useFeeSelection } from '../use-payment-summary';

interface AmountProps {
  label: string;
  value: string;
  onChangeText: (text: string) => void;
  error?: string;
}

export const ExtraAmountField = ({ error, ...field }: AmountProps) => (
  <TextEntryCurrency {...field} placeholder="$0.00" hasError={error !== undefined} helperText={error} />
);

export const PayWithPointsSection = ({ points }: { points: PointsChoice }) => (
  <RowGroup>
    <SwitchRow
      title={points.title || 'Pay with points'}
      note={points.balanceError ?? points.description}
      isOn={points.enabled}
      isDisabled={!points.canToggle}
      onChange={points.toggle}
    />
    {points.enabled && (
      <Box gap="between-xs" py="padding-xl">
        <PointsField
          points={points.entry}
          onPointsChange={points.setEntry}
          hasError={points.errorMessage !== undefined}
          helperText={points.errorMessage ?? points.availableText}
        />
        <Secondary.Xs>{PAY_WITH_POINTS_SHEET_MESSAGES.principalOnlyDisclaimer}</Secondary.Xs>
      </Box>
    )}
    {points.retry && <RetryButton size="small" color="secondary" onRetry={points.retry} />}
  </RowGroup>
);

interface FeeRowProps {
  label: string;
  amount: number;
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
}

const FeeCheckboxRow = ({ label, amount, isChecked, onChange }: FeeRowProps) => (
  <CheckboxRow
    color="context"
    isSelected={isChecked}
    accessibilityLabel={`${label} ${toCurrencyString(amount)}`}
    accessibilityHint={isChecked ? 'Selected. Tap to deselect' : 'Tap to include in payment'}
    onPress={() => onChange(!isChecked)}
    style={styles.fee}
  >
    <View aria-hidden>
      <SplitRow
        end={
          <Label.Sm tabular color={SECONDARY_COLOR}>
            {toCurrencyString(amount)}
          </Label.Sm>
        }
      >
        <Label.Sm color={SECONDARY_COLOR}>{label}</Label.Sm>
      </SplitRow>
    </View>
  </CheckboxRow>
);

interface FeesProps {
  fees: MortgageLoanFee[];
  initialSelectedFees?: MortgageLoanFee[];
  restriction?: MortgageDateRestriction;
  onSelectionChange: (fees: MortgageLoanFee[]) => void;
}

/** The loan's fees that this payment can include. It stays mounted without any, to report an empty selection. */
export function FeesSection({ fees, initialSelectedFees, restriction, onSelectionChange }: FeesProps) {
  const selection = useFeeSelection(fees, onSelectionChange, initialSelectedFees, restriction);
  return fees.map((fee, index) =>
    checkIfFeePaymentPending(fee, restriction) ? null : (
      <FeeCheckboxRow
        key={index}
        label={selection.getFeeLabel(fee)}
        amount={sumFees([fee])}
        isChecked={selection.checkedStates[index] === true}
        onChange={(isChecked) => selection.toggleFeeSelection(index, isChecked)}
      />
    ),
  );
}

const styles = StyleSheet.create({
  fee: { paddingVertical: 5 },
});

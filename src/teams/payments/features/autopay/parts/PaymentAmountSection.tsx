import { useNextRun } from '@app/shared/home/use-next-run';
import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { formatPaymentDay } from '@core/features/autopay/schedule';
import { getAutopayDisplaySettings, getAutopayPropSettings } from '@core/features/autopay/selectors';
import { AUTOPAY_SPLIT_MESSAGES } from '@core/features/autopay/texts';
import { selectLedger } from '@core/features/pay-rent/selectors';
import { formatCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { DaySelector } from '@kit/calendar/DaySelector';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { FormTextField } from '@kit/screen/form';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { FormNumberField } from '../../../parts/FormNumberField';
import { rentDueDay } from '../../rent-home/rules';
import { autopaySelectedDueDateWarning } from '../rules';
import { useCorvantaAutopay } from '../use-corvanta-autopay';
import { OtherMembersAutopayList } from './household';
import { NOTICE_TONES, Notice } from './Notice';

const TYPE_LABELS = { FULL: 'Full balance', PERCENTAGE: 'Percentage', FIXED: 'Fixed amount' };

interface ButtonProps {
  label: string;
  isSelected: boolean;
  onPress: () => void;
  flex?: number;
}

export const PaymentAmountButton = ({ label, isSelected, onPress, flex = 1 }: ButtonProps) => (
  <PressTarget role="radio" aria-checked={isSelected} onPress={onPress} style={{ flex, minWidth: useWordsWidth() }}>
    <Box
      radius="radius-md"
      bg={isSelected ? 'action/background/primary-container' : undefined}
      borderColor={
        isSelected ? 'action/foreground/contour/outline-status' : 'element/foreground/contour/outline-alternate'
      }
      style={[styles.button, { borderWidth: isSelected ? 1.25 : 1 }]}
    >
      <Label.Sm color={isSelected ? 'action/foreground/content/primary' : SECONDARY_COLOR} style={styles.centered}>
        {label}
      </Label.Sm>
    </Box>
  </PressTarget>
);

function PercentageEntry() {
  const { form, percentageValue, cappedPercentage } = useCorvantaAutopay();
  const { totalBalanceValue: balance } = usePaymentButtons();
  const shareCents = Math.round(balance * percentageValue);
  const example = `That’s ${formatCents(shareCents)} of today’s ${toCurrencyString(balance)} balance.`;
  const canCap = cappedPercentage >= 1 && cappedPercentage < percentageValue;
  const [lowered, setLowered] = useState<number>();

  function lower() {
    setLowered(cappedPercentage);
    form.setValue('percentage', String(cappedPercentage), { shouldValidate: true });
  }

  return (
    <>
      <FormNumberField
        form={form}
        name="percentage"
        label="Your share (%)"
        helperText={shareCents > 0 ? example : undefined}
      />
      {canCap && <ButtonLink content={`Use ${cappedPercentage}%`} size="small" onPress={lower} />}
      <SpokenMessage text={percentageValue === lowered ? `Your share is ${lowered}%` : undefined} />
    </>
  );
}

function AutopaySplitAlert() {
  const { household, constraints, percentageValue } = useCorvantaAutopay();
  const { autopaySplitPercentagePending: taken, autopaySplitPercentageGap: gap } = household;
  const remaining = gap - (percentageValue || 0);
  const mustReach100 = household.isAutopaySplit100 && constraints.isPercentageTab && !constraints.hasCompletedSplit;
  const openTone = mustReach100 ? 'warning' : 'info';
  const tone = constraints.hasCompletedSplit ? 'success' : openTone;
  return (
    <Notice
      tone={tone}
      lines={[
        constraints.hasCompletedSplit && AUTOPAY_SPLIT_MESSAGES.canEnrollFully,
        mustReach100 && remaining > 0 && AUTOPAY_SPLIT_MESSAGES.remainingRequired(remaining),
        mustReach100 && AUTOPAY_SPLIT_MESSAGES.requiresTotal100,
        !mustReach100 && taken > 0 && AUTOPAY_SPLIT_MESSAGES.otherMembersSetup(taken),
      ]}
    >
      <OtherMembersAutopayList
        configs={household.otherMembersConfigs}
        showFixedAmounts={constraints.isFixedTab}
        fontColor={NOTICE_TONES[tone].color}
      />
    </Notice>
  );
}

function PaymentDaySelector() {
  const { day, setDay, showDropdown, availableDays, isRoommatesDay } = useCorvantaAutopay();
  const home = useSelector(getAutopayPropSettings);
  const { submittedBy } = useSelector(getAutopayDisplaySettings);
  const nextRun = useNextRun(day);
  const { charges } = useSelector(selectLedger);
  const warnings = [
    autopaySelectedDueDateWarning({ ...home, paymentDayOfMonth: day, rentDueDay: rentDueDay(charges) }),
    nextRun.isSameDay && AUTOPAY_SPLIT_MESSAGES.sameDayAutopayMessage(formatCalendarDate(nextRun.date, 'MMMM D, YYYY')),
  ].filter((warning) => typeof warning === 'string');
  return (
    <Box gap="between-sm">
      <SectionHeading title="Payment day" />
      {showDropdown ? (
        <DaySelector
          label="Payment day"
          days={availableDays}
          selectedDay={String(day)}
          onChangeDay={(next) => setDay(Number(next))}
        />
      ) : (
        <RowGroup>
          <ItemRow
            icon="calendar-blank-regular"
            title={formatPaymentDay(day)}
            note={isRoommatesDay ? 'Same day as your household' : 'Set by your property'}
          />
        </RowGroup>
      )}
      <Secondary.Xs>{submittedBy}</Secondary.Xs>
      <SpokenMessage text={warnings.join(' ')} />
      {warnings.map((warning) => (
        <Notice key={warning} tone="warning" lines={[warning]} />
      ))}
    </Box>
  );
}

export function PaymentAmountSection() {
  const { form, constraints, offeredTypes, paymentType, setPaymentType } = useCorvantaAutopay();
  return (
    <>
      <Box gap="between-sm">
        {/* A field on its own is headed by its label. */}
        {(constraints.showButtonSwitcher || paymentType === 'FULL') && <SectionHeading title="Amount" />}
        {constraints.showButtonSwitcher && (
          <Box
            role="radiogroup"
            aria-label="Amount"
            flexDirection="row"
            flexWrap="wrap"
            gap="between-sm"
            pb="padding-3xl"
          >
            {offeredTypes.map((type) => (
              <PaymentAmountButton
                key={type}
                label={TYPE_LABELS[type]}
                isSelected={type === paymentType}
                onPress={() => setPaymentType(type)}
              />
            ))}
          </Box>
        )}
        {paymentType === 'FULL' && (
          <RowGroup>
            <ItemRow icon="receipt-regular" title="Pay full balance" note="Everything due that day" />
          </RowGroup>
        )}
        {constraints.isPercentageTab && <PercentageEntry />}
        {constraints.isFixedTab && (
          <FormTextField form={form} name="amount" type="currency" label="Monthly amount" placeholder="$0.00" />
        )}
        {constraints.showSplitAlert && <AutopaySplitAlert />}
      </Box>
      <PaymentDaySelector />
    </>
  );
}

const styles = StyleSheet.create({
  button: { flexGrow: 1, minHeight: 48, padding: 6, alignItems: 'center', justifyContent: 'center' },
  centered: { textAlign: 'center' },
});

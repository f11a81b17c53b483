import { AUTOPAY_SPLIT_MESSAGES } from '@core/features/autopay/texts';
import type { AutopayConfig, CorvantaAutopayConfig } from '@core/features/autopay/types';
import { useProperty } from '@core/features/residence/use-property';
import { getNumberWithOrdinal, toCurrencyString } from '@core/services/format/shared-formatters';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { useAutopayFormatting } from '../rules';
import { useHousehold } from '../use-household';
import { NOTICE_TONES, Notice } from './Notice';

/** Nothing for a record that doesn't say it. */
function shareOf({ payInFull, percentageOfBalance, amount }: AutopayConfig | CorvantaAutopayConfig) {
  if (percentageOfBalance) return `${percentageOfBalance}%`;
  if (payInFull) return '100%';
  return amount ? toCurrencyString(amount) : '';
}

interface ListProps {
  configs: CorvantaAutopayConfig[];
  showFixedAmounts?: boolean;
  fontColor?: ColorToken;
}

export function OtherMembersAutopayList({
  configs,
  showFixedAmounts = false,
  fontColor = 'validation/foreground/content/warning',
}: ListProps) {
  const { formatResidentName } = useAutopayFormatting();
  return configs
    .filter(({ percentageOfBalance, amount }) => percentageOfBalance || (showFixedAmounts && amount))
    .map((config) => (
      <Body.Sm key={config.id} color={fontColor}>
        {AUTOPAY_SPLIT_MESSAGES.otherMemberAutopay(
          formatResidentName(config.resident?.firstName, config.resident?.lastName),
          shareOf(config),
        )}
      </Body.Sm>
    ));
}

/** Who pays what, and what is still missing before a pending split can run. */
export function HouseholdStatus({ config }: { config: AutopayConfig }) {
  const { otherMembersConfigs, autopaySplitPercentageGap } = useHousehold();
  const { unitName } = useProperty();
  const isPending = config.status === 'PENDING';
  if (otherMembersConfigs.length === 0 && !isPending) return null;

  const [tone, state] = isPending ? (['warning', 'pending'] as const) : (['info', 'on'] as const);
  const { color } = NOTICE_TONES[tone];
  const remaining = autopaySplitPercentageGap - (config.percentageOfBalance ?? 0);
  const share = shareOf(config);
  const day = getNumberWithOrdinal(config.paymentDayOfMonth ?? 1);
  return (
    <Notice
      tone={tone}
      lines={[
        unitName && AUTOPAY_SPLIT_MESSAGES.autopayTitle(unitName, state),
        isPending && remaining > 0
          ? AUTOPAY_SPLIT_MESSAGES.remainingRequired(remaining)
          : AUTOPAY_SPLIT_MESSAGES.splitMessage(day, state),
      ]}
    >
      {share ? <Body.Sm color={color}>{AUTOPAY_SPLIT_MESSAGES.currentUserAutopay(share)}</Body.Sm> : null}
      <OtherMembersAutopayList configs={otherMembersConfigs} showFixedAmounts fontColor={color} />
    </Notice>
  );
}

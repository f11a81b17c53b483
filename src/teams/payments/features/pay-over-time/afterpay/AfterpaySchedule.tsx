import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ValueLine } from '@kit/screen/rows';
import { View } from 'react-native';

/** In dollars. An odd cent is paid today. */
export const afterpayPartsOf = (cents: number) => ({
  today: Math.ceil(cents / 2) / 100,
  later: Math.floor(cents / 2) / 100,
});

export function AfterpaySchedule({ amountCents }: { amountCents: number }) {
  const { today, later } = afterpayPartsOf(amountCents);
  return (
    <View>
      <ValueLine label="Today" value={toCurrencyString(today)} />
      <ValueLine label="In 2 weeks" value={toCurrencyString(later)} />
    </View>
  );
}

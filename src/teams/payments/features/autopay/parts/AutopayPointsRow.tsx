import { PointsField } from '@app/shared/loyalty/PointsField';
import type { AutopayConfig } from '@core/features/autopay/types';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { pointsError } from '../../pay-with-points/rules';
import { useRentCreditConversion } from '../../pay-with-points/use-housing-pay-with-points';
import { usePointsSettings } from '../../pay-with-points/use-points-settings';
import { useSaveAutopay } from '../use-save-autopay';
import { AutopaySettingsRow } from './settings-pieces';

/** Points that go toward each run. Not for a Corvanta autopay, whose service can't store them. */
export function AutopayPointsRow({ config }: { config: AutopayConfig }) {
  const { ref, open, close } = useZelkSheet();
  const saved = config.payWithPointsStrategy === 'FIXED_AMOUNT' ? (config.pointAmount ?? 0) : 0;
  const [points, setPoints] = useState(saved);
  const [failure, setFailure] = useState<string>();
  const [isSaving, setSaving] = useState(false);
  const availablePoints = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  const { pointsValue: cashValue } = useRentCreditConversion(0, points);
  const error = pointsError({ points, availablePoints, cashValue, paymentAmount: config.amount ?? cashValue });

  const saveAutopay = useSaveAutopay();
  async function send(request: AutopayConfig) {
    setSaving(true);
    const result = await saveAutopay(request);
    setSaving(false);
    if (result.saved) close();
    else setFailure(result.message);
  }
  const { save } = usePointsSettings({ context: 'autopay', autopay: { config, save: send } });

  function edit(next: number) {
    setPoints(next);
    setFailure(undefined);
  }

  return (
    <>
      <AutopaySettingsRow
        label="Pay with points"
        value={saved > 0 ? `${formatNumber(saved)} points each month` : 'Off'}
        trailing={
          <ButtonLink
            content="Change"
            size="small"
            accessibilityLabel="Change points"
            style={styles.link}
            onPress={() => {
              edit(saved);
              open();
            }}
          />
        }
      />
      <SheetPartial ref={ref} accessibilityLabel="Pay with points">
        <Box gap="between-lg">
          <Box gap="between-xs">
            <Heading.Md>Pay with points</Heading.Md>
            <Secondary.Md>Put points toward every autopay payment. Enter 0 to turn this off.</Secondary.Md>
          </Box>
          <PointsField
            points={points}
            onPointsChange={edit}
            hasError={Boolean(error || failure)}
            helperText={error || failure || (cashValue > 0 ? `${toCurrencyString(cashValue)} off each payment` : '')}
          />
          <Button
            content="Save points"
            size="large"
            behavior="fill"
            isDisabled={Boolean(error)}
            isLoading={isSaving}
            onPress={() => save({ strategy: points > 0 ? 'FIXED_AMOUNT' : 'DISABLED', points, cashValue })}
          />
        </Box>
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({ link: { alignSelf: 'center' } });

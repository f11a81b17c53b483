import type { AutopayConfig } from '@core/features/autopay/types';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showErrorBanner } from '@kit/toasts/banners';
import { StyleSheet } from 'react-native';
import { PointsSettingSheet } from '../../pay-with-points/parts/PointsSettingSheet';
import { describePoints, usePointsSettings } from '../../pay-with-points/use-points-settings';
import { HAS_CHANGED, useSaveAutopay, type WholeAutopay } from '../use-save-autopay';
import { AutopaySettingsRow } from './settings-pieces';

/** Points that go toward each run. Not for a Corvanta autopay, whose service can't store them. */
export function AutopayPointsRow({ config }: { config: AutopayConfig }) {
  const sheet = useZelkSheet();
  const availablePoints = useAvailablePoints();
  const saved = config.payWithPointsStrategy === 'FIXED_AMOUNT' ? (config.pointAmount ?? 0) : 0;
  const saveAutopay = useSaveAutopay();
  async function send(request: WholeAutopay) {
    const result = await saveAutopay(request, config);
    if (result.saved) return { isSaved: true };
    if (result.message !== HAS_CHANGED) return { isSaved: false, message: result.message };
    // An autopay that was turned off takes the sheet with it.
    showErrorBanner(HAS_CHANGED);
    return { isSaved: false };
  }
  const { save } = usePointsSettings({ context: 'autopay', autopay: { config, save: send } });
  return (
    <>
      <AutopaySettingsRow
        label="Pay with points"
        value={describePoints(config, 'each month', availablePoints)}
        trailing={
          <ButtonLink
            content="Change"
            size="small"
            accessibilityLabel="Change points"
            style={styles.link}
            onPress={sheet.open}
          />
        }
      />
      <PointsSettingSheet
        sheet={sheet}
        description="Put points toward every autopay payment. Enter 0 to turn this off."
        saved={saved}
        // An autopay of the whole balance may come with an amount of 0.
        paymentAmount={config.amount || undefined}
        onSave={save}
      />
    </>
  );
}

const styles = StyleSheet.create({ link: { alignSelf: 'center' } });

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showToast } from '@kit/toasts/show-toast';
import { AutoReimburseConsentSheet } from '../../health-accounts/parts/AutoReimburseConsentSheet';
import { createSheetToastHandlers } from '../../health-accounts/sheet-toasts';
import { MISSING_DETAILS } from '../../health-accounts/texts';
import { AUTOMATIC_SAVINGS_COPY } from '../texts';
import { useAutomaticSavings } from '../use-automatic-savings';

const { handleSheetSuccess, handleSheetError } = createSheetToastHandlers(showToast);

/** On a checkout: whether what is bought gets claimed by itself. */
export function AutomaticSavingsRow() {
  const { navigateTo } = useZelkNavigation();
  const { isLoading, isError, isLinked, lacksDetails, isOn, type, update } = useAutomaticSavings();
  const sheet = useZelkSheet();
  if (isError) {
    return (
      <ItemRow
        icon="first-aid-regular"
        title="Automatic savings"
        note="We couldn’t check this. You can claim this order from your wallet."
      />
    );
  }
  if (!isLoading && !isLinked) {
    return (
      <LinkRow
        icon="first-aid-regular"
        title={lacksDetails ? MISSING_DETAILS.heading : 'Link your HSA or FSA'}
        note={lacksDetails ? MISSING_DETAILS.text : 'Get paid back for this order'}
        onPress={() => navigateTo('HealthcareProviderSearch')}
      />
    );
  }
  return (
    <>
      <SwitchRow
        icon="first-aid-regular"
        title="Automatic savings"
        note={isOn ? AUTOMATIC_SAVINGS_COPY[type] : 'Off. You can claim this order from your wallet.'}
        isOn={isOn}
        isDisabled={isLoading}
        onChange={sheet.open}
      />
      <AutoReimburseConsentSheet
        sheet={sheet}
        isEnabled={isOn}
        enableText={AUTOMATIC_SAVINGS_COPY[type]}
        onChange={update}
        onSuccess={handleSheetSuccess}
        onError={handleSheetError}
      />
    </>
  );
}

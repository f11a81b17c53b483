import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Row } from '@kit/layout/Row';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { AutoReimburseConsentSheet } from '../../health-accounts/parts/AutoReimburseConsentSheet';
import { FAQs, LearnMore } from '../../health-accounts/parts/help';
import { createSheetToastHandlers } from '../../health-accounts/sheet-toasts';
import { MISSING_DETAILS } from '../../health-accounts/texts';
import { GradientPage } from '../parts/frame';
import { AUTOMATIC_SAVINGS_COPY } from '../texts';
import { useAutomaticSavings } from '../use-automatic-savings';

const { handleSheetSuccess, handleSheetError } = createSheetToastHandlers(showToast);

/** Explains automatic savings and turns them on or off. */
export default function AutomaticHealthcareSavingsIntroScreen() {
  const { navigateTo } = useZelkNavigation();
  const { isLoading, isError, error, refetch, isLinked, lacksDetails, isOn, type, update } = useAutomaticSavings();
  const sheet = useZelkSheet();
  const showReceipt = useReceipt();

  function finish(text: string) {
    // `isOn` is still what it was when the member was asked.
    if (isOn) handleSheetSuccess(text);
    else showReceipt(text, () => navigateTo('AutomaticHealthcareSavingsSuccess'));
  }

  const turnOn = { content: 'Turn on automatic savings', onPress: sheet.open };
  const link = {
    content: lacksDetails ? MISSING_DETAILS.button : 'Link FSA or HSA',
    onPress: () => navigateTo('HealthcareProviderSearch'),
  };
  const invitation = lacksDetails ? MISSING_DETAILS.text : 'Link your HSA or FSA to get started.';
  return (
    <GradientPage
      heading="Automatic Healthcare Savings"
      description="Use your HSA or FSA for eligible items at Walgreens without filing a claim."
      footer={
        isOn ? (
          <Button content="Turn off" color="secondary" size="large" behavior="fill" onPress={sheet.open} />
        ) : (
          <Button
            // After an error nobody knows whether an account is linked.
            {...(isLinked || isError ? turnOn : link)}
            color="context"
            size="large"
            behavior="fill"
            isLoading={isLoading}
            offReason={isError && 'Try again to see your savings'}
          />
        )
      }
    >
      {isLoading && (
        <Card>
          <LoadingRows count={1} />
        </Card>
      )}
      {!isLoading && isError && <ErrorState title="We couldn’t load your savings" onRetry={refetch} error={error} />}
      {!isLoading && !isError && (
        <Card>
          <Row justifyContent="space-between" style={{ gap: 12 }}>
            <Box flex={1} gap="between-3xs">
              <Strong.Xs>Automatic savings</Strong.Xs>
              <Secondary.Sm>{isLinked ? AUTOMATIC_SAVINGS_COPY[type] : invitation}</Secondary.Sm>
            </Box>
            <Badge content={isOn ? 'On' : 'Off'} color={isOn ? 'success' : 'secondary'} size="small" />
          </Row>
        </Card>
      )}
      <RowGroup>
        <LinkRow
          icon="receipt-regular"
          title="Pharmacy purchases"
          note="Get paid back or order again"
          onPress={() => navigateTo('AutomaticHealthcareSavingsReimbursements')}
        />
      </RowGroup>
      <FAQs />
      <LearnMore />
      <AutoReimburseConsentSheet
        sheet={sheet}
        isEnabled={isOn}
        enableText={AUTOMATIC_SAVINGS_COPY[type]}
        onChange={update}
        onSuccess={finish}
        onError={handleSheetError}
      />
    </GradientPage>
  );
}

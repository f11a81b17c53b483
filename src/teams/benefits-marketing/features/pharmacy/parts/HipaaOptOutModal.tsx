import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { ComponentName, pharmacyLog } from '@core/features/pharmacy/events';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { useSheetWork } from '@kit/sheets/sheet-work';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { ClickEventName } from '../events';
import { useWithdrawHipaaAuthorizationMutation } from '../requests';
import { HIPAA_COPY as COPY } from '../texts';
import { AuthorizationText } from './AuthorizationText';

/** Holds the dialog open meanwhile: it alone tells of a failure, after which the pharmacy goes on sharing. */
function OptOutSwitch({ isLoading, onPress }: { isLoading: boolean; onPress: () => void }) {
  useSheetWork(isLoading);
  return <SwitchRow title={COPY.title} isOn={!isLoading} isDisabled={isLoading} onChange={onPress} />;
}

/** The member's HIPAA authorization, to read again, and the switch that withdraws it. */
export function HipaaOptOutModal({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const [withdraw] = useWithdrawHipaaAuthorizationMutation();
  const { run, isRunning, error, clearError } = useInlineTask(COPY.disableError);
  const [isReading, setIsReading] = useState(false);

  function close() {
    clearError();
    setIsReading(false);
    onClose();
  }

  async function optOut() {
    pharmacyLog(ComponentName.HipaaOptOutModal).click(ClickEventName.RxTogglePressed);
    await withdraw().unwrap();
    close();
    showToast({ title: COPY.disabled, type: 'positive', animationType: 'TOP' });
  }

  return (
    <SheetDialog show={isOpen} close={close} accessibilityLabel={COPY.optOutTitle} testID="hipaa-opt-out">
      <Box gap="between-lg" pt="padding-3xl">
        <Row justifyContent="space-between">
          <Heading.Md style={{ flexShrink: 1 }}>{COPY.optOutTitle}</Heading.Md>
          <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={close} />
        </Row>
        <Secondary.Md>{COPY.optOutText}</Secondary.Md>
        <Box
          radius="radius-lg"
          px="padding-3xl"
          borderWidth="stroke-sm"
          borderColor="element/foreground/contour/outline-alternate"
        >
          <OptOutSwitch isLoading={isRunning} onPress={() => void run(optOut)} />
        </Box>
        <ErrorText>{error}</ErrorText>
        <ButtonLink
          content={isReading ? COPY.hide : COPY.read}
          style={{ alignSelf: 'center' }}
          onPress={() => setIsReading(!isReading)}
        />
        {isReading && <AuthorizationText />}
      </Box>
    </SheetDialog>
  );
}

import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { AUTO_REIMBURSE_CONSENT_SHEET_COPY as COPY, AUTO_REIMBURSE_CONSENT_SHEET_TOAST_COPY as TOASTS } from '../texts';

const INSTANT_TEXT = `${COPY.descriptionEnable} ${COPY.feeNote}`;

interface Props {
  sheet: SheetController;
  isEnabled: boolean;
  /** What turning it on means, where that isn't an instant refund. */
  enableText?: string;
  /** Rejects when the consent couldn't be changed. */
  onChange: (isEnabled: boolean) => Promise<void>;
  onSuccess: (text: string) => void;
  onError: (text: string) => void;
}

/** Asks before automatic reimbursement is turned on or off. */
export function AutoReimburseConsentSheet({ sheet, isEnabled, enableText = INSTANT_TEXT, ...props }: Props) {
  // The consent changes at once, before the answer; the question stays as it was asked.
  const [changingTo, setChangingTo] = useState<boolean>();
  const [refusal, setRefusal] = useState<string>();
  const isTurningOn = changingTo ?? !isEnabled;

  const { onChange, onSuccess, onError } = props;

  async function change() {
    if (changingTo !== undefined) return;
    setChangingTo(isTurningOn);
    setRefusal(undefined);
    try {
      await onChange(isTurningOn);
      sheet.close();
      onSuccess(isTurningOn ? TOASTS.successEnabled : TOASTS.successDisabled);
    } catch (error) {
      const reason = getErrorMessage(error, TOASTS.error);
      setRefusal(reason);
      onError(reason);
      setChangingTo(undefined);
    }
  }

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={COPY.title}
      onClosed={() => {
        setChangingTo(undefined);
        setRefusal(undefined);
      }}
      toolbar={{
        actionRight: (
          <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel={COPY.closeLabel} onPress={sheet.close} />
        ),
      }}
    >
      <Box gap="between-2xl">
        <Box gap="between-sm">
          <Heading.Md>{COPY.title}</Heading.Md>
          <Secondary.Md>{isTurningOn ? enableText : COPY.descriptionDisable}</Secondary.Md>
        </Box>
        <Box gap="between-sm">
          <ErrorText isTriedAgain={changingTo !== undefined}>{refusal}</ErrorText>
          <Button
            content={isTurningOn ? COPY.enableCta : COPY.disableCta}
            size="large"
            behavior="fill"
            isLoading={changingTo !== undefined}
            onPress={() => void change()}
          />
          <Button content={COPY.cancelCta} color="secondary" size="large" behavior="fill" onPress={sheet.close} />
        </Box>
      </Box>
    </SheetPartial>
  );
}

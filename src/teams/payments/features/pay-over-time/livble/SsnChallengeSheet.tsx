import { useTask } from '@app/shared/tasks/use-task';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatSSN } from '@core/services/format/locale-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { Box } from '@kit/styles/Box';
import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAnswerSsnChallengeMutation } from '../requests';

interface InputProps {
  isFullSsn: boolean;
  /** Digits only. */
  value: string;
  onChangeText: (digits: string) => void;
  errorText?: string;
  disabled?: boolean;
}

const lengthOf = (isFullSsn: boolean) => (isFullSsn ? 9 : 4);

export const SsnChallengeInput = ({ isFullSsn, value, onChangeText, errorText, disabled }: InputProps) => (
  <TextEntry
    label={isFullSsn ? 'Full SSN or ITIN' : 'Last 4 digits of SSN or ITIN'}
    placeholder={isFullSsn ? 'xxx - xx - xxxx' : 'xxxx'}
    inputMode="numeric"
    autoComplete="off"
    maxLength={15}
    value={isFullSsn ? formatSSN(value) : value}
    onChangeText={(text) => onChangeText(text.replace(/\D/g, '').slice(0, lengthOf(isFullSsn)))}
    hasError={Boolean(errorText)}
    helperText={errorText}
    isDisabled={disabled}
  />
);

interface Props {
  onPassed: () => Promise<void>;
  /** Why the step after the challenge failed. */
  message?: ReactNode;
}

/** Mounted only while the sheet is open, so the digits go when it closes. */
function Challenge({ onPassed, message }: Props) {
  const [answerChallenge, { reset }] = useAnswerSsnChallengeMutation();
  const [isFullSsn, setIsFullSsn] = useState(false);
  const [digits, setDigits] = useState('');
  const [errorText, setErrorText] = useState<string>();
  const { isRunning, run } = useTask();

  function enter(next: string) {
    setDigits(next);
    setErrorText(undefined);
  }

  function switchLength() {
    setIsFullSsn(!isFullSsn);
    enter('');
  }

  async function submit() {
    const { error } = await answerChallenge(digits);
    reset();
    if (error) setErrorText(getErrorMessage(error, 'We couldn’t check those digits. Please try again.'));
    else await onPassed();
  }

  return (
    <Box gap="between-lg">
      <Secondary.Sm>We need to confirm your identity before Livble can offer you a plan.</Secondary.Sm>
      <SsnChallengeInput
        isFullSsn={isFullSsn}
        value={digits}
        onChangeText={enter}
        errorText={errorText}
        disabled={isRunning}
      />
      <ButtonLink
        size="small"
        content={isFullSsn ? 'Use the last 4 digits' : 'Use my full number'}
        onPress={switchLength}
      />
      <Row style={styles.note}>
        <Icon token="lock-fill" size="content-xs" color={SECONDARY_COLOR} />
        <Secondary.Xs style={styles.text}>Your information is encrypted in transit.</Secondary.Xs>
      </Row>
      {message}
      <Button
        content="Confirm"
        size="large"
        behavior="fill"
        offReason={digits.length < lengthOf(isFullSsn) && `Enter all ${lengthOf(isFullSsn)} digits`}
        isLoading={isRunning}
        onPress={() => void run(submit)}
      />
    </Box>
  );
}

export const SsnChallengeSheet = ({ ref, ...challenge }: Props & { ref: Ref<SheetHandle> }) => (
  <TitledSheet ref={ref} title="Confirm it’s you">
    <Challenge {...challenge} />
  </TitledSheet>
);

const styles = StyleSheet.create({ note: { gap: 8 }, text: { flex: 1 } });

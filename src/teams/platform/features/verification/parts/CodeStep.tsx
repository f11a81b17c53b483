import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Box } from '@kit/styles/Box';
import { CODE_LENGTH, CodeField } from './CodeField';

interface Props {
  code: string;
  onChange: (code: string) => void;
  onSubmit: (code: string) => void;
  isSubmitting: boolean;
  error?: string;
  /** Asks for the code again, where that is possible. */
  onResend?: () => void;
  isSending?: boolean;
  /** Why no new code is coming. */
  sendError?: string;
  /** Leads to the other ways, where there are any. */
  onTryAnother?: () => void;
}

const QUIET = { treatment: 'ghost', color: 'secondary', behavior: 'fill' } as const;

/** Types a code in. The last digit sends it; the button is there for whoever corrects one. */
export function CodeStep(props: Props) {
  const { code, onChange, onSubmit, isSubmitting, error, onResend, isSending = false, sendError, onTryAnother } = props;
  return (
    <Box gap="between-xl">
      <CodeField
        value={code}
        onChange={onChange}
        onComplete={onSubmit}
        isBusy={isSubmitting}
        isSending={isSending}
        error={error}
      />
      <Button
        content="Continue"
        size="large"
        behavior="fill"
        offReason={code.length < CODE_LENGTH && `Enter all ${CODE_LENGTH} digits`}
        isLoading={isSubmitting}
        onPress={() => onSubmit(code)}
      />
      <Box gap="between-2xs">
        <ErrorText isTriedAgain={isSending}>{sendError}</ErrorText>
        {onResend && (
          <Button
            {...QUIET}
            content="Send a new code"
            isLoading={isSending}
            isDisabled={isSubmitting}
            onPress={onResend}
          />
        )}
        {onTryAnother && <Button {...QUIET} content="Try another way" onPress={onTryAnother} />}
      </Box>
    </Box>
  );
}

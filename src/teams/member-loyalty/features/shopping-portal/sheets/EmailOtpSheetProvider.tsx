/*
 * Offers `withEmailOtp`, which wraps a call that needs an emailed one-time code. It sends the
 * code, opens the sheet and hands `runWithCode` the steps to ask for a code, make the call and
 * show a refusal. The link between the call and the screen is a promise: `askForCode` waits on it,
 * a complete entry resolves it, and leaving the sheet rejects it. What the entry displays is
 * state, while the address, the code's id and whether the member left are refs, as they are read
 * between renders.
 */
import { CodeField } from '@app/teams/platform/features/verification/parts/CodeField';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shoppingPortalApi } from '../requests';
import type { EmailOtpFields } from '../types';
import { runWithCode } from './email-otp';
import { Toolbar } from './Toolbar';
import { usePromiseWithResolvers } from './use-promise-with-resolvers';

interface EmailOtpSheet {
  /**
   * Sends a code to the address, asks for it and runs the call with it. Settles as the call does, and rejects when the
   * code can't be sent or the member leaves the sheet.
   */
  withEmailOtp<Result>(email: string, call: (fields: EmailOtpFields) => Promise<Result>): Promise<Result>;
}

const EmailOtpSheetContext = createContext<EmailOtpSheet | undefined>(undefined);

export function useEmailOtpSheet(): EmailOtpSheet {
  const sheet = useContext(EmailOtpSheetContext);
  // Fails at once outside the provider, where no sheet could open and no code could be asked for.
  if (!sheet) throw new Error('useEmailOtpSheet must be used within EmailOtpSheetProvider');
  return sheet;
}

/** Shows a part as unavailable, and keeps touches from it. */
export const State = ({ disabled, children }: { disabled: boolean; children: ReactNode }) =>
  disabled ? (
    <View pointerEvents="none" aria-disabled style={styles.disabled}>
      {children}
    </View>
  ) : (
    children
  );

interface ResendProps {
  onPress: () => void;
  isSending: boolean;
  hasSent: boolean;
}

/**
 * The text becomes a status once a new code was sent, so that screen readers announce it. The copy
 * keeps a minimum height.
 */
const Resend = ({ onPress, isSending, hasSent }: ResendProps) => (
  <View style={styles.resend}>
    <View style={styles.copy}>
      <Secondary.Sm role={hasSent ? 'status' : undefined}>
        {hasSent ? 'A new code is on its way.' : 'Didn’t get a code?'}
      </Secondary.Sm>
    </View>
    <Button
      content="Send a new code"
      color="secondary"
      size="small"
      isLoading={isSending}
      onPress={onPress}
      style={styles.resendButton}
    />
  </View>
);

interface EntryProps {
  destination: string;
  isChecking: boolean;
  error?: string;
  onComplete: (code: string) => void;
  onResend: () => Promise<unknown>;
}

/** Mounted only while the sheet is open, so the digits go when it closes. */
function CodeEntry({ destination, isChecking, error: refusal, onComplete, onResend }: EntryProps) {
  const [code, setCode] = useState('');
  const [resend, setResend] = useState<{ isSending?: boolean; hasSent?: boolean; error?: string }>({});
  const [isEdited, setIsEdited] = useState(false);
  // A failed resend is the latest news and goes first. A refusal belongs to the digits that were
  // refused, so it disappears with the first edit.
  const error = resend.error ?? (isEdited ? undefined : refusal);

  // A refused code leaves empty boxes.
  const [checked, setChecked] = useState(isChecking);
  // Reacts to a change of the prop during render, so the old digits aren't shown for a frame as an
  // effect would allow. Setting `checked` first ends the loop.
  if (checked !== isChecking) {
    setChecked(isChecking);
    // Typing had set this to true; without the reset the refusal of those digits would stay
    // hidden. When a check then ends, the boxes are emptied but not marked as edited, so the error
    // shows over them.
    setIsEdited(false);
    if (!isChecking) setCode('');
  }

  function edit(digits: string) {
    setCode(digits);
    setIsEdited(true);
    setResend({});
  }

  async function sendAgain() {
    // Clears digits that belong to the old code, and the old error. It also empties `resend`, so
    // it must come before the line that sets `isSending`.
    edit('');
    setResend({ isSending: true });
    // Both outcomes become state, so a failed resend is shown here and doesn't end the
    // `withEmailOtp` call, which goes on waiting for a code.
    setResend(
      await onResend().then(
        () => ({ hasSent: true }),
        (failure) => ({ error: getErrorMessage(failure, 'We couldn’t send a new code. Please try again.') }),
      ),
    );
  }

  return (
    <Box gap="between-lg">
      <Secondary.Md>{`Enter the 6-digit code we sent to ${destination}.`}</Secondary.Md>
      <View {...replayClass(true)}>
        <CodeField
          value={code}
          onChange={edit}
          onComplete={onComplete}
          isBusy={isChecking}
          isSending={resend.isSending}
          error={error}
        />
      </View>
      <State disabled={isChecking}>
        <Resend onPress={sendAgain} isSending={Boolean(resend.isSending)} hasSent={Boolean(resend.hasSent)} />
      </State>
    </Box>
  );
}

const LEFT = 'The code sheet was closed';

export function EmailOtpSheetProvider({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const sheet = useRef<SheetHandle>(null);
  // What the last send returned. A resend replaces the id, and `askForCode` reads it only after
  // the digits are complete, so the code goes with the newest id.
  const sent = useRef({ email: '', verificationId: '' });
  /** The member may leave while a code is being checked, when there is no entry to reject. */
  const hasLeft = useRef(false);
  // The promise for the next code. `askForCode` creates one each time it asks, and the sheet's
  // handlers settle it.
  const { createPromise, resolve, reject } = usePromiseWithResolvers<string>();
  const [entry, setEntry] = useState({ destination: '', isChecking: false, error: undefined as string | undefined });

  function leave() {
    hasLeft.current = true;
    reject(new Error(LEFT));
  }
  // If the provider unmounts while a code is awaited, nobody could enter it any more; rejecting
  // lets the waiting call end.
  useEffect(
    () => () => {
      hasLeft.current = true;
      reject(new Error(LEFT));
    },
    [reject],
  );

  // Serves both the first code and a resend. State changes only after the send succeeded, so a
  // failure leaves the earlier id and destination in use.
  async function sendCode(email: string) {
    const request = shoppingPortalApi.endpoints.sendEmailOtp.initiate(email, { track: false });
    const { verificationId, maskedDestination } = await dispatch(request).unwrap();
    sent.current = { email, verificationId };
    setEntry({ destination: maskedDestination, isChecking: false, error: undefined });
  }

  async function askForCode(): Promise<EmailOtpFields> {
    // Covers leaving during a check: if that code is then refused, a new promise would wait for an
    // entry on a closed sheet and never settle.
    if (hasLeft.current) throw new Error(LEFT);
    const otpCode = await createPromise();
    // The code is complete and the call is about to run, so the entry is locked and the last
    // refusal removed.
    setEntry((shown) => ({ ...shown, isChecking: true, error: undefined }));
    return { otpCode, verificationId: sent.current.verificationId };
  }

  // Ends the check but keeps the destination. The change of `isChecking` back to false is what
  // makes `CodeEntry` empty its boxes.
  const refuse = (failure: unknown) =>
    setEntry((shown) => ({
      ...shown,
      isChecking: false,
      error: getErrorMessage(failure, 'That code didn’t work. Please try again.'),
    }));

  const value: EmailOtpSheet = {
    async withEmailOtp(email, call) {
      // The ref still says that the member left if an earlier sheet was closed, and `askForCode`
      // would then reject straight away.
      hasLeft.current = false;
      // Sent before the sheet opens, so a failed send rejects to the caller without a sheet
      // appearing.
      await sendCode(email);
      sheet.current?.open();
      // Closes the sheet however the run ends, and passes its result or error on unchanged.
      return runWithCode(askForCode, call, refuse).finally(() => sheet.current?.close());
    },
  };

  return (
    <EmailOtpSheetContext value={value}>
      {children}
      <SheetPartial ref={sheet} accessibilityLabel="Check your email" onClosed={leave} testID="email-code-sheet">
        <Toolbar content="Check your email" />
        <CodeEntry {...entry} onComplete={resolve} onResend={() => sendCode(sent.current.email)} />
      </SheetPartial>
    </EmailOtpSheetContext>
  );
}

const styles = StyleSheet.create({
  disabled: { opacity: 0.5 },
  resend: { alignItems: 'center', gap: 6 },
  resendButton: { alignSelf: 'center' },
  copy: { minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

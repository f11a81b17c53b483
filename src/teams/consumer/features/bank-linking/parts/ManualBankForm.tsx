import { DepositVerificationSuccessModal } from '@app/shared/bank-linking/NoticeModal';
import { MAX_NICKNAME_LENGTH, nicknameOf } from '@app/shared/bank-linking/rules';
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { useAppDispatch } from '@core/features/store/hooks';
import { getIsInstitutionSupportedByPlaid } from '@core/features/wallet/bank-linking';
import { useAddManualBankAccountMutation } from '@core/features/wallet/requests';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { handleError } from '@core/services/errors/handle-error';
import { BankErrors } from '@core/services/errors/zelk-error-codes';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { achAccountRegex, achNicknameRegex, achRoutingRegex } from '@core/services/text/patterns';
import { SvcTypes } from '@core/services-query/svc';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Paragraph } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import { useRoutingNumber } from '../use-routing-number';

const ACCOUNT_TYPES = ['checking', 'savings'] as const;
const LINKED_BEFORE = "You've already linked this account. Please enter a different account number.";
const NOT_LINKED = "We're unable to link this account. Please try again later.";

interface Props {
  /** The new account still has to prove itself. */
  onVerify: (accountId: string, verificationStatus: string, canLinkInstantly?: boolean) => void;
  /** The new account is in the wallet, and the member has read so. */
  onDone: () => void;
}

/** Adds a bank account by its numbers. */
export function ManualBankForm({ onVerify, onDone }: Props) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const [addManualBankAccount] = useAddManualBankAccountMutation();
  const routingField = useRef<TextInputInstance>(null);
  const accountField = useRef<TextInputInstance>(null);
  const nameField = useRef<TextInputInstance>(null);
  const [values, setValues] = useState({ achRouting: '', achAccount: '', nickname: '' });
  const [typeIndex, setTypeIndex] = useState(0);
  const [isChecked, setIsChecked] = useState(false);
  const { isRunning: isLoading, run } = useTask(NOT_LINKED);
  const [isVerified, setIsVerified] = useState(false);
  const { error: refusal, setError } = useCheckoutError(undefined, { details: [values, typeIndex] });
  const { bankName, isInvalid, isUnrecognized } = useRoutingNumber(values.achRouting);

  const set = (field: keyof typeof values) => (text: string) => setValues({ ...values, [field]: text });
  /** Without a length limit: it would cut digits off a number that is pasted with blanks. */
  const setDigits = (field: keyof typeof values) => (text: string) => set(field)(text.replace(/\D/g, ''));
  const { achRouting, achAccount } = values;
  const problems = {
    achRouting: achRoutingRegex.test(achRouting) ? undefined : 'Enter a 9-digit routing number',
    achAccount: achAccountRegex.test(achAccount) ? undefined : 'Enter an account number with 5 to 17 digits',
    nickname:
      !values.nickname || achNicknameRegex.test(values.nickname)
        ? undefined
        : 'Use only numbers, spaces and letters without accents',
  };
  const problemOf = (field: keyof typeof problems) => (isChecked ? problems[field] : undefined);
  const routingProblem = isInvalid ? 'Invalid routing number' : problemOf('achRouting');

  async function add() {
    setError(undefined);
    const subtype = ACCOUNT_TYPES[typeIndex] ?? 'checking';
    const nickname = nicknameOf({ typed: values.nickname, bankName, accountType: subtype });
    const { data, error } = await addManualBankAccount({ account: { achRouting, achAccount, subtype, nickname } });
    if (error) {
      const isKnown = checkIsSameErrorCode(error, BankErrors.DUPLICATE_BANK_ACCOUNT);
      const title = isKnown ? LINKED_BEFORE : getErrorMessage(error, NOT_LINKED);
      setError(title);
      showToast({ title, type: 'negative', animationType: 'TOP' });
      handleError({ err: error, tags: { svc: SvcTypes.USER_BANK } });
      return;
    }
    const { id, verificationStatus = '' } = data;
    const hasLeft = !navigation.isFocused();
    if (verificationStatus === 'VERIFIED' && !hasLeft) {
      setIsVerified(true);
      return;
    }
    // Its row in the wallet leads to what is left to do.
    if (id === undefined || hasLeft) {
      showToast({ title: 'Your bank account has been added', type: 'positive', animationType: 'TOP' });
      onDone();
      return;
    }
    const support = await dispatch(getIsInstitutionSupportedByPlaid(achRouting));
    const canLinkInstantly = getIsInstitutionSupportedByPlaid.fulfilled.match(support) && support.payload.isSupported;
    onVerify(String(id), verificationStatus, canLinkInstantly);
  }

  async function submit() {
    setIsChecked(true);
    const wrong =
      ((isInvalid || problems.achRouting) && routingField) ||
      (problems.achAccount && accountField) ||
      (problems.nickname && nameField);
    if (wrong) wrong.current?.focus();
    else await run(add);
  }

  const digits = { inputMode: 'numeric', autoComplete: 'off', isDisabled: isLoading } as const;
  return (
    <Box gap="between-xl">
      <TextEntry
        {...digits}
        ref={routingField}
        label="Routing number"
        placeholder="9 digits"
        value={values.achRouting}
        onChangeText={setDigits('achRouting')}
        hasError={Boolean(routingProblem)}
        helperText={routingProblem ?? bankName}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => accountField.current?.focus()}
      />
      {isUnrecognized && (
        <Box
          flexDirection="row"
          gap="between-sm"
          bg="validation/background/warning-container"
          radius="radius-md"
          p="padding-xl"
        >
          <Icon token="warning-circle-fill" color="validation/foreground/content/warning" />
          <Paragraph.Sm style={styles.text}>
            We don’t recognize this bank. If the number is correct, you can continue and we’ll verify your account.
          </Paragraph.Sm>
        </Box>
      )}
      <TextEntry
        {...digits}
        ref={accountField}
        label="Account number"
        placeholder="5 to 17 digits"
        value={values.achAccount}
        onChangeText={setDigits('achAccount')}
        hasError={Boolean(problemOf('achAccount'))}
        helperText={problemOf('achAccount')}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => nameField.current?.focus()}
      />
      <Box gap="between-sm">
        <Strong.Xs>Account type</Strong.Xs>
        <ButtonSegmented
          choices={2}
          position={typeIndex}
          onPositionChange={setTypeIndex}
          segmentContent={['Checking', 'Savings']}
          accessibilityLabel="Account type"
          isDisabled={isLoading}
        />
      </Box>
      <TextEntry
        ref={nameField}
        label="Nickname (optional)"
        placeholder={nicknameOf({ bankName, accountType: ACCOUNT_TYPES[typeIndex] ?? '' })}
        value={values.nickname}
        onChangeText={set('nickname')}
        maxLength={MAX_NICKNAME_LENGTH}
        isDisabled={isLoading}
        hasError={Boolean(problemOf('nickname'))}
        helperText={problemOf('nickname')}
        returnKeyType="done"
        // Keeps the focus on Enter, or the field would take it back from the wrong one.
        submitBehavior="submit"
        onSubmitEditing={() => void submit()}
      />
      {refusal ? (
        // In place of the note: below it, the message would push the button off the screen.
        <ErrorText>{refusal}</ErrorText>
      ) : (
        <Box flexDirection="row" gap="between-sm" bg="element/background/container" radius="radius-md" p="padding-xl">
          <Icon token="lock-regular" color={SECONDARY_COLOR} />
          <Secondary.Sm style={styles.text}>
            We may send two small deposits to verify that this account is yours.
          </Secondary.Sm>
        </Box>
      )}
      <Button
        content="Add bank account"
        size="large"
        behavior="fill"
        isLoading={isLoading}
        onPress={() => void submit()}
      />
      <DepositVerificationSuccessModal
        visible={isVerified}
        onClose={() => {
          setIsVerified(false);
          onDone();
        }}
      />
    </Box>
  );
}

const styles = StyleSheet.create({ text: { flex: 1 } });

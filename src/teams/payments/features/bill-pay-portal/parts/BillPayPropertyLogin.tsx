import { WalletNotLoaded } from '@app/shared/wallet/WalletNotLoaded';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { Button } from '@kit/controls/buttons/Button';
import { Divider } from '@kit/layout/Divider';
import { ErrorText } from '@kit/screen/ErrorText';
import { type Form, FormTextField, useZodForm } from '@kit/screen/form';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import * as z from '@platform/validation/zod.ahead';
import { useRef, useState } from 'react';
import { useFormState } from 'react-hook-form';
import { View } from 'react-native';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { TermsLink } from '../../housing-checkout/parts/terms-links';
import { VirtualAccountVerificationSheet } from '../../virtual-account/parts/VirtualAccountVerificationSheet';
import {
  usePreferredFundingMethod,
  useVAccountSetup,
  useVirtualAccountQuery,
} from '../../virtual-account/use-virtual-account';
import { LOGIN_COPY } from '../texts';
import type { LoginValues } from '../types';
import { IconLine } from './IconLine';
import { PaymentMethodNotFoundSheet } from './sheets';

const schema = z.object({ portalUsername: z.string().trim().min(1, 'Required'), portalCred: z.string() });

/** No autofill: the phone would offer the member's Zelk password for another company's site. */
const plainField = {
  outlined: true,
  size: 'compact',
  textContentType: 'none',
  autoComplete: 'off',
  autoCapitalize: 'none',
  spellCheck: false,
} as const;

const LoginForm = ({ form }: { form: Form<LoginValues> }) => (
  <Box gap="between-md">
    <FormTextField form={form} name="portalUsername" label={LOGIN_COPY.usernameInputLabel} {...plainField} />
    <FormTextField
      form={form}
      name="portalCred"
      label={LOGIN_COPY.credentialInputLabel}
      type="password"
      {...plainField}
    />
  </Box>
);

const Rule = () => (
  <Box flex={1}>
    <Divider />
  </Box>
);

interface Props {
  portalName: string;
  username: string;
  /** Why the last login failed. */
  error?: string;
  onLogin: (values: LoginValues) => Promise<void>;
}

/** Takes the portal login, after opening the virtual account that the portal will be paid from. */
export function BillPayPropertyLogin({ portalName, username, error, onLogin }: Props) {
  const { loadingWallet, walletError } = useWallet();
  const method = usePreferredFundingMethod();
  const { hasVAccount, loadingAccount } = useVirtualAccountQuery();
  const isLoading = loadingWallet || loadingAccount;
  const [lacksMethod, setLacksMethod] = useState(false);
  const wantsCode = useRef(false);
  // Waits here while the member is verified, and no longer.
  const login = useRef<LoginValues>(undefined);
  // The verification sheet sends the login too, when the form itself is long done.
  const sending = useGuardedFlag();

  async function sendLogin() {
    const values = login.current;
    login.current = undefined;
    if (!values || !sending.raise()) return;
    form.setValue('portalCred', '');
    await onLogin(values).finally(sending.lower);
  }

  const { provision, error: refusal, sheetProps } = useVAccountSetup(method, sendLogin);
  const form = useZodForm({
    schema,
    defaultValues: { portalUsername: username, portalCred: '' },
    mode: 'onSubmit',
    async onSubmit({ portalUsername, portalCred }) {
      // Enter in a field gets here while the button is busy.
      if (isLoading || sending.isRaised()) return undefined;
      if (!wantsCode.current && !portalCred) return { field: 'portalCred' as const, message: 'Required' };
      if (method) {
        login.current = { portalUsername, portalCred: wantsCode.current ? '' : portalCred };
        await (hasVAccount ? sendLogin() : provision());
      } else {
        setLacksMethod(true);
      }
      return undefined;
    },
  });
  const { isSubmitting } = useFormState({ control: form.control });
  const isBusy = isSubmitting || sending.isShown || isLoading;

  async function logInWithCode() {
    wantsCode.current = true;
    await form.submit();
    wantsCode.current = false;
  }

  function cancelVerification() {
    login.current = undefined;
    sheetProps.onClose();
  }

  if (!method && walletError) return <WalletNotLoaded />;
  return (
    <BillPayScreenView
      testID="portal-login"
      heading={LOGIN_COPY.propertyLoginTitle}
      description={`Use your login for ${portalName || `your ${LOGIN_COPY.defaultPortalName}`}.`}
      action={{ content: 'Next', isLoading: isBusy, onPress: form.submit }}
    >
      <ErrorText isTriedAgain={isBusy}>{refusal ?? error}</ErrorText>
      <View {...replayClass(true)}>
        <LoginForm form={form} />
      </View>
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <Rule />
        <Secondary.Xs>{LOGIN_COPY.orDividerText}</Secondary.Xs>
        <Rule />
      </Box>
      <Button
        content={LOGIN_COPY.otcLoginButtonText}
        color="secondary"
        behavior="fill"
        isDisabled={isBusy}
        onPress={logInWithCode}
      />
      <Box gap="between-sm">
        {LOGIN_COPY.benefitsList.map(({ key, ...benefit }) => (
          <IconLine key={key} {...benefit} />
        ))}
        <IconLine icon="lock-fill" text={LOGIN_COPY.privacyMessage} />
      </Box>
      <Box gap="between-xs" alignItems="flex-start">
        <Secondary.Xs>{LOGIN_COPY.termsAndConditionsText}</Secondary.Xs>
        <TermsLink />
      </Box>
      <PaymentMethodNotFoundSheet show={lacksMethod} onClose={() => setLacksMethod(false)} />
      <VirtualAccountVerificationSheet {...sheetProps} onClose={cancelVerification} />
    </BillPayScreenView>
  );
}

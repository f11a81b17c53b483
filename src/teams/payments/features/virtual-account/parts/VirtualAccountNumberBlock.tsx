import type { WalletAccount } from '@core/features/wallet/types';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorText } from '@kit/screen/ErrorText';
import { Rows } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { spokenLabel } from '@kit/typography/text-semantics';
import { copyText } from '@platform/clipboard';
import { useState } from 'react';
import { HIDDEN_NUMBER } from '../rules';
import { useVAccountSetup, useVirtualAccountQuery } from '../use-virtual-account';
import { VirtualAccountVerificationSheet } from './VirtualAccountVerificationSheet';

const row = { flexDirection: 'row', alignItems: 'center', gap: 'between-md', py: 'padding-xl' } satisfies BoxProps;

export const BillPayAccountLoader = () => (
  <Box {...row}>
    <Box flex={1} gap="between-xs">
      <Skeleton width={96} height={14} />
      <Skeleton width={150} height={22} />
    </Box>
    <Skeleton width={68} height={36} borderRadius={18} />
  </Box>
);

const copy = (label: string, number: string) =>
  copyText(number).then(
    () => showToast({ title: `${label} copied`, type: 'positive' }),
    () => showErrorBanner('We couldn’t copy that. Please try again.'),
  );

interface Props {
  paymentMethod?: WalletAccount;
  onOpened?: () => unknown;
}

/** The virtual account's numbers. "Show" opens the account, funded by `paymentMethod`. */
export function VirtualAccountNumberBlock({ paymentMethod, onOpened }: Props) {
  const { account, hasVAccount, vAccountRouting, vAccountAccount, loadingAccount } = useVirtualAccountQuery();
  const { provision, isProvisioning, error, sheetProps } = useVAccountSetup(paymentMethod, onOpened);
  const [hasAsked, setHasAsked] = useState(false);

  function show() {
    setHasAsked(true);
    void provision();
  }

  function numberRow(label: string, number = '') {
    if (loadingAccount || isProvisioning) return <BillPayAccountLoader />;
    const action = hasVAccount ? 'Copy' : 'Show';
    return (
      <Box {...row} flexWrap="wrap">
        <Box flexGrow={1} flexShrink={1} accessible role="group" aria-label={label + (spokenLabel(number) ?? number)}>
          <Secondary.Xs>{label}</Secondary.Xs>
          {/* The cap keeps the digits on one line: a number in two parts is easily copied wrong. */}
          <Strong.Xs mode="mono" selectable mask maxFontSizeMultiplier={2}>
            {number || HIDDEN_NUMBER}
          </Strong.Xs>
        </Box>
        <Box>
          <Button
            content={action}
            accessibilityLabel={`${action} ${label.toLowerCase()}`}
            size="small"
            color="secondary"
            treatment="outline"
            // Until the account has been read, it may already exist.
            isDisabled={account === undefined}
            onPress={() => (hasVAccount ? void copy(label, number) : show())}
          />
        </Box>
      </Box>
    );
  }

  return (
    <Box pb={error ? 'padding-lg' : undefined}>
      {/* "Show" makes way for the numbers. */}
      <SpokenMessage text={hasAsked && hasVAccount ? 'Showing your account numbers' : undefined} />
      <Rows>
        {numberRow('Routing number', vAccountRouting)}
        {numberRow('Account number', vAccountAccount)}
      </Rows>
      <ErrorText isTriedAgain={isProvisioning}>{error}</ErrorText>
      <VirtualAccountVerificationSheet {...sheetProps} />
    </Box>
  );
}

import { formatCardAmount } from '@core/features/zelk-card/format';
import { formatAccountName } from '@core/services/format/account-number';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Amount } from '@kit/typography/Amount';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useBalanceTransfer } from '../BalanceTransferProvider';
import { OpenTransferNotice } from '../parts/OpenTransferNotice';
import { formatMoney } from '../rules';
import { Stage } from '../stages';
import { useHasTransferHistory } from '../use-has-transfer-history';

export interface Exits {
  onExit: () => void;
  onExitToWallet: () => void;
}

interface Action {
  content: string;
  onPress: () => void;
}

interface Props {
  icon: IconToken;
  title: string;
  amount?: string;
  text: string;
  primary: Action;
  secondary?: Action;
  children?: ReactNode;
}

/** A stage that ends one way through the flow. */
export const Outcome = ({ icon, title, amount, text, primary, secondary, children }: Props) => (
  <>
    <Box
      role="status"
      alignItems="center"
      justifyContent="center"
      gap="between-sm"
      py="padding-7xl"
      style={styles.grows}
    >
      <Box
        bg={icon === 'check-bold' ? 'validation/background/success-container' : 'element/background/container'}
        radius="radius-max"
        p="padding-4xl"
      >
        <Icon token={icon} size="icon-lg" />
      </Box>
      <ScreenTitleContext value={true}>
        <Heading.Md style={styles.centered}>{title}</Heading.Md>
      </ScreenTitleContext>
      {amount ? <Amount>{amount}</Amount> : null}
      <Secondary.Md style={styles.centered}>{text}</Secondary.Md>
    </Box>
    {children}
    <Box gap="between-sm">
      <Button {...primary} size="large" behavior="fill" />
      {secondary && <Button {...secondary} size="large" behavior="fill" treatment="ghost" />}
    </Box>
  </>
);

export function IneligibleScreen({ onExit }: Exits) {
  const { cardId, goTo } = useBalanceTransfer();
  const hasHistory = useHasTransferHistory();
  const history = { content: 'Transfer history', onPress: () => goTo(Stage.HISTORY) };
  return (
    <>
      <OpenTransferNotice cardId={cardId} />
      <Outcome
        icon="arrows-left-right-regular"
        title="Balance transfers aren’t available right now"
        text="Offers depend on your available credit and account standing. Check back later."
        primary={{ content: 'Got it', onPress: onExit }}
        secondary={hasHistory ? history : undefined}
      />
    </>
  );
}

export function CardNotSupportedScreen({ onExit }: Exits) {
  const { enterCard } = useBalanceTransfer();
  return (
    <Outcome
      icon="prohibit-regular"
      title="We can’t transfer from this card"
      text="Use a credit card from another issuer."
      primary={{ content: 'Try another card', onPress: enterCard }}
      secondary={{ content: 'Not now', onPress: onExit }}
    />
  );
}

export function SuccessScreen({ onExitToWallet }: Exits) {
  const { submission, goTo, amount, chargedFee } = useBalanceTransfer();
  const transfer = submission.outcome?.kind === 'accepted' ? submission.outcome.answer : undefined;
  const source = formatAccountName(transfer?.creditorInstitutionName ?? 'your other card', transfer?.payeeLast4);
  const feeNote = chargedFee?.amount ? ` We added a fee of ${formatMoney(chargedFee)} to your balance.` : '';
  return (
    <Outcome
      icon="check-bold"
      title="Your transfer is on its way"
      amount={formatCardAmount(amount)}
      text={`Keep making payments on ${source} until it arrives.${feeNote}`}
      primary={{ content: 'Back to wallet', onPress: onExitToWallet }}
      secondary={{ content: 'Transfer history', onPress: () => goTo(Stage.HISTORY) }}
    />
  );
}

const styles = StyleSheet.create({ grows: { flexGrow: 1 }, centered: { textAlign: 'center' } });

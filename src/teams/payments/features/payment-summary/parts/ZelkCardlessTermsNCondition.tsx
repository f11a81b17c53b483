import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { externalLinks } from '@core/features/legal-documents/external-links';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { interpolateText } from '@core/services/text/interpolation';
import { Body } from '@kit/typography/families';

const DEFAULT_COPY = {
  text: `By pressing "{buttonContent}", you agree to the [Zelk Services Terms of Use](${externalLinks.Legal.ZelkServicesTermsOfUse}), acknowledge that this action constitutes your electronic signature, and authorize Zelk to initiate an electronic funds transfer from your bank account{bankSuffix} for the amount and as otherwise described above.`,
};

interface Props {
  /** The label of the button that pays. */
  buttonContent?: string;
  /** The account that is debited, where the member can choose one other than their default. */
  account?: WalletBankAccount;
}

/** The authorization of a bank transfer. */
export function ZelkCardlessTermsNCondition({ buttonContent = 'Pay now', account }: Props) {
  const { text } = useHousingCopyFor('shared.zelkCardlessTerms', DEFAULT_COPY);
  const { bankAccounts } = useWallet();
  const lastFour = (account ?? bankAccounts.find(({ defaultAccount }) => defaultAccount))?.achAccount;
  const bankSuffix = lastFour ? ` ending in ${lastFour}` : '';
  return (
    <TextWithLinks TextComponent={Body.Xs} textProps={{ color: 'action/foreground/content/secondary' }}>
      {interpolateText(text, { buttonContent, bankSuffix })}
    </TextWithLinks>
  );
}

import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, Rows } from '@kit/screen/rows';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useUnlinkPartner } from '../use-unlink-partner';

export type AccountSheet = 'options' | 'unlink' | undefined;

interface Props {
  partner: PartnerContent;
  sheet: AccountSheet;
  setSheet: (sheet: AccountSheet) => void;
}

/** The partner page's menu, and the confirmation for unlinking. */
export function AccountOptions({ partner, sheet, setSheet }: Props) {
  const { navigateTo } = useZelkNavigation();
  const close = () => setSheet(undefined);
  const { unlink, isUnlinking, isPartnerStepLeft, failure, forgetFailure } = useUnlinkPartner(partner, close);
  const { shortName } = partner;

  function openSettings() {
    close();
    navigateTo('PartnerSettings', { recordId: partner.id });
  }

  const texts = isPartnerStepLeft
    ? { title: 'One more step', text: `Your account is unlinked from Zelk. Finish up on the ${shortName} site.` }
    : {
        title: `Unlink ${shortName}?`,
        text: `Any automatic transfers to ${shortName} will stop. ${partner.unlinkingInstructions ?? ''}`.trim(),
      };

  return (
    <>
      <SheetDialog show={sheet === 'options'} close={close} accessibilityLabel={transferPartnerStrings.ACCOUNT_OPTIONS}>
        <Box pt="padding-4xl" pb="padding-md">
          <Heading.Md>{transferPartnerStrings.ACCOUNT_OPTIONS}</Heading.Md>
        </Box>
        <Rows>
          <LinkRow
            icon="gear-regular"
            title="Settings"
            note="Account details and automatic transfers"
            onPress={openSettings}
          />
          <LinkRow icon="x-regular" title={transferPartnerStrings.UNLINK_ACCOUNT} onPress={() => setSheet('unlink')} />
        </Rows>
      </SheetDialog>
      <ConfirmDialog
        {...texts}
        show={sheet === 'unlink'}
        action={{
          label: isPartnerStepLeft ? `Open ${shortName}` : 'Unlink',
          isLoading: isUnlinking,
          onPress: unlink,
        }}
        closeLabel={isPartnerStepLeft ? 'Not now' : 'Keep it linked'}
        error={failure}
        onClose={() => {
          forgetFailure();
          close();
        }}
      />
    </>
  );
}

import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import {
  type MaintenanceAlert,
  useTransferPartnersMaintenanceAlert,
} from '@core/features/transfer-partners/maintenance';
import type { LoyaltyPartnerRecord, Transfer } from '@core/features/transfer-partners/types';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { getAdjustedFontSize, getAdjustedLineHeight } from '@kit/typography/text-scale';
import { useTransferLookUp } from '../use-points-transfer';
import { useUpgradeLookUp } from '../use-tier-upgrade';

const BACKGROUNDS = new Map<string, ColorToken>([
  ['negative', 'validation/background/error-container'],
  ['positive', 'validation/background/success-container'],
  ['neutral', 'element/background/container'],
]);

const COMPACT = {
  paragraph: {
    marginTop: 0,
    marginBottom: 0,
    fontSize: getAdjustedFontSize(15),
    lineHeight: getAdjustedLineHeight(21),
  },
};

export function TransferPartnerWarning({ maintenanceAlert }: { maintenanceAlert: MaintenanceAlert }) {
  const background = BACKGROUNDS.get(maintenanceAlert.type) ?? 'validation/background/warning-container';
  return (
    <Box bg={background} radius="radius-lg" p="padding-3xl" gap="between-sm">
      <Markdown overrideStyles={COMPACT}>{maintenanceAlert.message}</Markdown>
    </Box>
  );
}

export function MaintenanceNotice({ partner }: { partner: LoyaltyPartnerRecord }) {
  const alert = useTransferPartnersMaintenanceAlert(partner);
  return alert && <TransferPartnerWarning maintenanceAlert={alert} />;
}

interface TransferNoticesProps {
  partner: LoyaltyPartnerRecord;
  onFound?: (transfer: Transfer) => void;
}

/** For every page from which a transfer starts, since its member returns there. */
export const TransferNotices = ({ partner, onFound }: TransferNoticesProps) => (
  <>
    <MaintenanceNotice partner={partner} />
    <OpenTransferNotice onFound={onFound} />
  </>
);

/** Tells of a transfer whose outcome isn't known yet. */
export const OpenTransferNotice = ({ onFound }: { onFound?: (transfer: Transfer) => void }) => (
  <OpenAttemptNotice
    submission={useTransferLookUp(onFound)}
    noun="transfer"
    advice="Check your points before you transfer again."
  />
);

/** The same of a higher transfer bonus. It stays on the page when the bonus itself has ended. */
export const OpenUpgradeNotice = ({ lpid }: { lpid: string }) => (
  <OpenAttemptNotice
    submission={useUpgradeLookUp(lpid)}
    noun="upgrade"
    advice="Check your transfer bonus before you upgrade again."
  />
);

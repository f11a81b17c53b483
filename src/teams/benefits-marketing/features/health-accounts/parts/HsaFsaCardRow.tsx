import { useTask } from '@app/shared/tasks/use-task';
import { ClickEventName, ComponentName, pharmacyLog } from '@core/features/pharmacy/events';
import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { reportError } from '@core/services/errors/report-error';
import { maskLastFour } from '@core/services/format/account-number';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { MANAGE_ROW_COPY, TOGGLE_TOAST_COPY } from '../texts';
import { useAutoClaimSubmitRTKQ } from '../use-auto-claim-submit';
import { AutoReimburseToggleRow } from './AutoReimburseToggleRow';

interface Callbacks {
  /** Links a card, or manages the linked one. */
  onPress: () => void;
  onConsentDetails: () => void;
  /** Receive the text to show. */
  onToggleSuccess: (text: string) => void;
  onToggleError: (text: string) => void;
}

export const UnlinkedCardBody = ({ onPress }: Pick<Callbacks, 'onPress'>) => (
  <LinkRow icon="credit-card-fill" title={MANAGE_ROW_COPY.accountLinkCta} onPress={onPress} />
);

interface LinkedCardProps extends Callbacks {
  cardId: number;
  cardAlias?: string;
  lastFour: string;
}

export function LinkedCardBody({ cardId, cardAlias, lastFour, ...callbacks }: LinkedCardProps) {
  const { autoClaimSubmitData: consent, updateAutoClaimSubmit } = useAutoClaimSubmitRTKQ();
  const toggling = useTask();
  const texts = TOGGLE_TOAST_COPY.instant;

  async function toggle(isEnabled: boolean) {
    pharmacyLog(ComponentName.ConfirmPlanHsaFsaCardRow).click(ClickEventName.AutoReimburseTogglePressed);
    try {
      await updateAutoClaimSubmit(isEnabled, 'instant', cardId);
      callbacks.onToggleSuccess(isEnabled ? texts.on : texts.off);
    } catch (error) {
      reportError(error, { tags: { feature: 'pharmacy-confirm-plan-card-row' } });
      callbacks.onToggleError(getErrorMessage(error, texts.error));
    }
  }

  return (
    <Box>
      <ItemRow
        mask
        icon="credit-card-fill"
        title={cardAlias || MANAGE_ROW_COPY.hsaFsaCardFallbackTitle}
        note={maskLastFour(lastFour)}
      />
      <AutoReimburseToggleRow
        consentVariant="instant"
        isEnabled={hasAutoClaimConsent(consent, 'instant')}
        isDisabled={false}
        isToggling={toggling.isRunning}
        onToggle={(isEnabled) => void toggling.run(() => toggle(isEnabled))}
      />
      <ButtonLink content="Terms for automatic claims" size="small" onPress={callbacks.onConsentDetails} />
    </Box>
  );
}

/** The member's health card beside the plan that they are linking. */
export function HsaFsaCardRow(callbacks: Callbacks) {
  const { hsaFsaCards, loadingWallet } = useWallet();
  const card = loadingWallet ? undefined : hsaFsaCards[0];
  return (
    <Card>
      <Heading.Sm>Card</Heading.Sm>
      {card ? (
        <LinkedCardBody {...callbacks} cardId={card.id} cardAlias={card.alias} lastFour={card.cardNumberLastFour} />
      ) : (
        <UnlinkedCardBody onPress={callbacks.onPress} />
      )}
    </Card>
  );
}

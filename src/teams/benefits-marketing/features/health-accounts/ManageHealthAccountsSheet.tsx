import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import type { AutoClaimConsentType } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { RowGroup } from '@kit/screen/rows';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { AutoReimburseToggleRow } from './parts/AutoReimburseToggleRow';
import { ManageRow } from './parts/ManageRow';
import { UnlinkConfirmSheet } from './parts/UnlinkConfirmSheet';
import { buildAccountRow, buildCardRow, type LinkVariant, type ManagedRow } from './rules';
import { MANAGE_SHEET_COPY as COPY, TOGGLE_TOAST_COPY } from './texts';
import { useAutoClaimSubmitRTKQ } from './use-auto-claim-submit';
import { useUnlink } from './use-unlink';

interface CardSectionProps {
  cardRow: ManagedRow;
  isCardLinked: boolean;
  isLocked: boolean;
  isInstantConsentEnabled: boolean;
  isTogglingInstant: boolean;
  onToggleInstant: (isEnabled: boolean) => void;
}

const CardSection = ({ cardRow, isCardLinked, isLocked, ...instant }: CardSectionProps) => (
  <RowGroup title={COPY.sectionCard}>
    <ManageRow row={cardRow} isLocked={isLocked} />
    {isCardLinked && (
      <AutoReimburseToggleRow
        consentVariant="instant"
        isEnabled={instant.isInstantConsentEnabled}
        isDisabled={isLocked && !instant.isTogglingInstant}
        isToggling={instant.isTogglingInstant}
        onToggle={instant.onToggleInstant}
      />
    )}
  </RowGroup>
);

const TITLES = { all: COPY.title, account: COPY.titleAccount, card: COPY.titleCard };

export type ManageView = keyof typeof TITLES;

interface Props {
  sheet: SheetController;
  /** One of the two links, or both. */
  view?: ManageView;
  /** Receive the text to show. */
  onSuccess?: (text: string) => void;
  onError?: (text: string) => void;
}

/** Where a member unlinks their health account or card and switches its automatic claims. */
export function ManageHealthAccountsSheet({ sheet, view = 'all', onSuccess, onError }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { userTPAData: account } = useHsaFsaRTKQ();
  const [card] = useWallet().hsaFsaCards;
  const { autoClaimSubmitData: consent, updateAutoClaimSubmit } = useAutoClaimSubmitRTKQ();
  const confirmation = useZelkSheet();
  /** Kept until the confirmation has left the screen. */
  const [pendingUnlink, setPendingUnlink] = useState<LinkVariant>();
  const [toggling, setToggling] = useState<AutoClaimConsentType>();

  function closeSheets() {
    confirmation.close();
    sheet.close();
  }
  const { unlink, unlinking, refusal, clearRefusal } = useUnlink({ closeSheets, onSuccess, onError });
  const isLocked = unlinking !== undefined || toggling !== undefined;

  function ask(variant: LinkVariant) {
    setPendingUnlink(variant);
    confirmation.open();
  }

  function link(route: 'HealthcareProviderSearch' | 'AddHsaFsaCard') {
    sheet.close();
    deferNavigationUntilSheetClosed(() => navigateTo(route));
  }

  async function toggle(type: AutoClaimConsentType, isEnabled: boolean) {
    if (isLocked) return;
    const texts = TOGGLE_TOAST_COPY[type];
    setToggling(type);
    try {
      await updateAutoClaimSubmit(isEnabled, type, card?.id);
      onSuccess?.(isEnabled ? texts.on : texts.off);
    } catch (error) {
      onError?.(getErrorMessage(error, texts.error));
    } finally {
      setToggling(undefined);
    }
  }

  const actionsOf = (variant: LinkVariant, route: Parameters<typeof link>[0]) => ({
    isUnlinking: unlinking === variant,
    onUnlinkPress: () => ask(variant),
    onLinkPress: () => link(route),
  });

  return (
    <>
      <SheetPartial
        ref={sheet.ref}
        accessibilityLabel={TITLES[view]}
        testID="manage-health-accounts"
        toolbar={{
          mainContent: <Heading.Xs>{TITLES[view]}</Heading.Xs>,
          actionLeft: (
            <ButtonIcon
              icon="arrow-left-regular"
              color="secondary"
              accessibilityLabel={COPY.backLabel}
              onPress={sheet.close}
            />
          ),
        }}
      >
        <Box gap="between-2xl" pt="padding-md">
          {view !== 'card' && (
            <RowGroup title={COPY.sectionAccount}>
              <ManageRow
                row={buildAccountRow(account, actionsOf('account', 'HealthcareProviderSearch'))}
                isLocked={isLocked}
              />
              {account && (
                <AutoReimburseToggleRow
                  consentVariant="traditional"
                  isEnabled={hasAutoClaimConsent(consent, 'traditional')}
                  isDisabled={isLocked && toggling !== 'traditional'}
                  isToggling={toggling === 'traditional'}
                  onToggle={(isEnabled) => void toggle('traditional', isEnabled)}
                />
              )}
            </RowGroup>
          )}
          {view !== 'account' && (
            <CardSection
              cardRow={buildCardRow(card, actionsOf('card', 'AddHsaFsaCard'))}
              isCardLinked={card !== undefined}
              isLocked={isLocked}
              isInstantConsentEnabled={hasAutoClaimConsent(consent, 'instant')}
              isTogglingInstant={toggling === 'instant'}
              onToggleInstant={(isEnabled) => void toggle('instant', isEnabled)}
            />
          )}
        </Box>
      </SheetPartial>
      <UnlinkConfirmSheet
        sheet={confirmation}
        variant={pendingUnlink ?? 'account'}
        isUnlinking={unlinking !== undefined}
        refusal={refusal}
        onConfirm={() => pendingUnlink && void unlink(pendingUnlink)}
        onClosed={() => {
          setPendingUnlink(undefined);
          clearRefusal();
        }}
      />
    </>
  );
}

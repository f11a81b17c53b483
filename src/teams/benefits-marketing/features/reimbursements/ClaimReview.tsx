import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { displayMethod } from '@app/shared/wallet/method-display';
import { CARD_SCOPES } from '@app/shared/wallet/PayWith';
import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { hasAutoClaimConsent, isEligibleTransaction, validateClaimDate } from '@core/features/pharmacy/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { asCents, convertCentsToDollarTyped, formatCents, ZERO_DOLLARS } from '@core/services/format/money';
import { useAddPaymentNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { type ReactNode, useState } from 'react';
import { useSelector } from 'react-redux';
import { ManageHealthAccountsSheet } from '../health-accounts/ManageHealthAccountsSheet';
import { AutoReimburseConsentSheet } from '../health-accounts/parts/AutoReimburseConsentSheet';
import { LinkCardPromptRow } from '../health-accounts/parts/card-pieces';
import { HsaFsaAccountListItem } from '../health-accounts/parts/HsaFsaAccountListItem';
import { createSheetToastHandlers } from '../health-accounts/sheet-toasts';
import { MISSING_DETAILS } from '../health-accounts/texts';
import { useAutoClaimSubmitRTKQ } from '../health-accounts/use-auto-claim-submit';
import { ClaimResult } from './parts/ClaimResult';
import { ClaimDateBanner, ConsentSheet, MemberInformation, TermsAndConditions } from './parts/claim-sections';
import { ItemRow, SheetBody } from './parts/items';
import { AutoReimbursementToggle, MethodCard, ReimbursementMethodDivider } from './parts/methods';
import { PaymentMethodSheet } from './parts/PaymentMethodSheet';
import { ReimbursementSummary, SummaryContent } from './parts/summary';
import { buildMethodTitle, canClaimInstantly, getReimbursementTotals, type ReimbursementMethod } from './rules';
import { AHS_SCREEN_COPY as COPY } from './texts';
import { useSubmitClaim } from './use-submit-claim';

const { handleSheetSuccess, handleSheetError } = createSheetToastHandlers(showToast);

/** As it is logged: what a member gets back for a health purchase stays out of analytics. */
const BUTTON = 'Reimburse';

interface Props {
  purchase: PharmacyTransaction;
  /** In place of the review, when the purchase is claimed already or has nothing to claim. */
  renderUnclaimable: () => ReactNode;
}

export function ClaimReview({ purchase, renderUnclaimable }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const member = useSelector(idTokenInfoSelector);
  const { email } = useContactDetails();
  const { allCreditCards, hsaFsaCards } = useWallet();
  const { userTPAData: account, userTPAError, isUserTPALoading, refetchUserTPA, silverMigration } = useHsaFsaRTKQ();
  const { autoClaimSubmitData: consent, updateAutoClaimSubmit } = useAutoClaimSubmitRTKQ();
  const [termsSheet, summarySheet, methodSheet, automaticSheet, manageSheet] = [
    useZelkSheet(),
    useZelkSheet(),
    useZelkSheet(),
    useZelkSheet(),
    useZelkSheet(),
  ];

  const [healthCard] = hsaFsaCards;
  const cards = allCreditCards.filter((card) => !hsaFsaCards.includes(card));
  const purchaseCard = cards.find(({ id }) => id === purchase.originalPaymentCardId);
  const isInstantPossible = canClaimInstantly(purchase);
  const { choice: chosenMethod, choose: setMethod } = useKeptChoice<ReimbursementMethod>(
    `claim:${purchase.id}:method`,
    healthCard && !account ? 'instant' : 'traditional',
  );
  const method = isInstantPossible ? chosenMethod : 'traditional';
  const isInstant = method === 'instant';
  const { choice: chosenCardId, choose: setPaymentMethodId } = useKeptChoice<number | undefined>(
    `claim:${purchase.id}:card`,
    undefined,
  );
  const paymentMethodId = chosenCardId ?? purchaseCard?.id;
  const paymentMethod = cards.find(({ id }) => id === paymentMethodId);
  const dateCheck = account && validateClaimDate(purchase, account);
  const dateProblem = dateCheck?.valid === false ? dateCheck.message : undefined;
  const { error, setError } = useCheckoutError(undefined, {
    cardId: chosenCardId,
    // A press may be refused for want of that card, or because of the account's dates.
    details: [chosenMethod, purchaseCard?.id, dateProblem],
  });
  const [agreed, setAgreed] = useState(false);
  const [isConsentMissing, setIsConsentMissing] = useState(false);

  const instantFeeCents = purchase.instantClaimFeeCents ?? asCents(0);
  const itemsTotalCents = purchase.hsaFsaTransferableAmountCents;
  const { totalCents } = getReimbursementTotals(itemsTotalCents, method, instantFeeCents);
  // With both consents given, purchases are claimed instantly, for a fee.
  const isAutomatic = hasAutoClaimConsent(consent, method) && (isInstant || !hasAutoClaimConsent(consent, 'instant'));

  const { submitClaim, isSubmitting, successDetails } = useSubmitClaim({
    purchase,
    method,
    totalCents,
    account,
    paymentMethod,
    isTraditionalReady: agreed && account !== undefined,
    onTraditionalFollowUp: () => (account ? setIsConsentMissing(true) : navigateTo('HealthcareProviderSearch')),
    healthCard,
    isCardReady: agreed && healthCard !== undefined,
    onCardFollowUp: () => (healthCard ? setIsConsentMissing(true) : navigateTo('AddHsaFsaCard')),
    purchaseCard,
    autoReimbursementEnabled: isAutomatic,
    buttonText: BUTTON,
  });

  if (successDetails) return <ClaimResult details={successDetails} />;
  if (!isEligibleTransaction(purchase) && !isSubmitting) return renderUnclaimable();

  async function changeAutomaticClaims(isOn: boolean) {
    // With the other method still on, purchases would go on being claimed that way, perhaps for a fee. It goes first, so
    // that the two are never on together, and a press after a failure finishes the change.
    await updateAutoClaimSubmit(false, isInstant ? 'traditional' : 'instant');
    await updateAutoClaimSubmit(isOn, method, healthCard?.id);
  }

  const summary = {
    transaction: purchase,
    method,
    itemsTotalCents,
    instantFeeCents,
    ineligibleItems: purchase.nonTransferableItems,
    onIneligibleClick: summarySheet.open,
  };
  const buttonText = `${BUTTON} ${formatCents(totalCents)}`;
  const refundText = purchaseCard
    ? `Back on ${displayMethod(purchaseCard).title} right away`
    : 'Back on your original payment method right away';

  return (
    <Page
      testID="claim-review"
      title={COPY.title}
      leave="close"
      footer={
        <>
          <SpokenMessage text={buttonText} />
          <ConfirmButton
            content={buttonText}
            error={isConsentMissing && !agreed ? 'Agree to the reimbursement terms to continue.' : error}
            isLoading={isSubmitting || (!isInstant && isUserTPALoading)}
            offReason={!isInstant && Boolean(userTPAError) && 'Try again to see your health account'}
            onPress={() => void submitClaim().then(setError)}
          />
        </>
      }
    >
      {dateProblem && <ClaimDateBanner message={dateProblem} />}
      {/* The service may know the eligible amount alone. */}
      {purchase.transferableItems.length > 0 && (
        <>
          <Secondary.Md>{COPY.description}</Secondary.Md>
          <Box gap="between-md">
            {purchase.transferableItems.map((item) => (
              <ItemRow key={item.id} item={item} />
            ))}
          </Box>
        </>
      )}

      <Box gap="between-md">
        <Heading.Sm>Reimbursement method</Heading.Sm>
        <Box role="radiogroup" aria-label="Reimbursement method" gap="between-md">
          <MethodCard
            title={buildMethodTitle('Traditional', ZERO_DOLLARS)}
            subtitle="To your HSA/FSA account in 3-6 weeks"
            isSelected={!isInstant}
            isDisabled={isSubmitting}
            onPress={() => setMethod('traditional')}
          />
          <ReimbursementMethodDivider text="or" />
          <MethodCard
            title={
              isInstantPossible ? buildMethodTitle('Instant', convertCentsToDollarTyped(instantFeeCents)) : 'Instant'
            }
            subtitle={isInstantPossible ? refundText : 'Not available for this purchase'}
            isSelected={isInstant}
            isDisabled={isSubmitting || !isInstantPossible}
            onPress={() => setMethod('instant')}
          />
        </Box>
        {isInstant && !healthCard && (
          <Card>
            <LinkCardPromptRow onPress={() => navigateTo('AddHsaFsaCard')} />
          </Card>
        )}
        {isInstant && healthCard && !purchaseCard && (
          <RowGroup>
            <LinkRow
              icon="plus-regular"
              title="Add the card you paid with"
              note="Your refund goes back to it"
              onPress={() => navigateToAddPaymentByScopes([...CARD_SCOPES])}
            />
          </RowGroup>
        )}
      </Box>

      {!isInstant && (
        <RowGroup>
          {userTPAError ? (
            <ErrorState title="We couldn’t load your health account" onRetry={refetchUserTPA} error={userTPAError} />
          ) : (
            <HsaFsaAccountListItem
              userTPAData={account}
              autoClaimSubmitData={consent}
              isLoading={isUserTPALoading}
              placeholder={silverMigration ? MISSING_DETAILS.heading : 'Link your HSA/FSA account'}
              onPress={() => (account ? manageSheet.open() : navigateTo('HealthcareProviderSearch'))}
            />
          )}
          <LinkRow
            mask
            icon="credit-card-regular"
            title="Paid with"
            note={paymentMethod ? displayMethod(paymentMethod).title : 'Select a payment method'}
            onPress={methodSheet.open}
          />
        </RowGroup>
      )}

      <Box gap="between-sm">
        <Heading.Sm>{COPY.summary}</Heading.Sm>
        <ReimbursementSummary {...summary} />
      </Box>
      {(isInstant ? healthCard : account) && (
        <AutoReimbursementToggle isEnabled={isAutomatic} isDisabled={isSubmitting} onPress={automaticSheet.open} />
      )}
      <MemberInformation name={member.fullName ?? ''} email={email} />
      <TermsAndConditions agreed={agreed} onAgreedChange={setAgreed} onOpenConsentSheet={termsSheet.open} />

      <ConsentSheet sheet={termsSheet} />
      <SheetPartial
        ref={summarySheet.ref}
        accessibilityLabel={COPY.summary}
        contentContainerStyle={{ paddingHorizontal: 0 }}
      >
        <SheetBody>
          <Heading.Md>{COPY.summary}</Heading.Md>
          <SummaryContent {...summary} ineligibleVariant="list" density="sheet" />
        </SheetBody>
      </SheetPartial>
      <PaymentMethodSheet
        sheet={methodSheet}
        cards={cards}
        selectedId={paymentMethodId}
        onSelect={setPaymentMethodId}
      />
      <AutoReimburseConsentSheet
        sheet={automaticSheet}
        isEnabled={isAutomatic}
        enableText={isInstant ? undefined : 'We’ll submit eligible purchases to your plan as soon as they appear.'}
        onChange={changeAutomaticClaims}
        onSuccess={handleSheetSuccess}
        onError={handleSheetError}
      />
      <ManageHealthAccountsSheet
        sheet={manageSheet}
        view="account"
        onSuccess={handleSheetSuccess}
        onError={handleSheetError}
      />
    </Page>
  );
}

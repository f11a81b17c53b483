/** The stages that present the offer and settle the amount. */
import { AmountField } from '@app/teams/consumer/features/card-payment/parts/AmountField';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { getCardDisplayName } from '@core/features/zelk-card/products';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { RailAction } from '@kit/sheets/RailAction';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useState } from 'react';
import { useBalanceTransfer } from '../BalanceTransferProvider';
import { BT_CLICK_AGREE, trackTransferEvent } from '../events';
import { renderCopyLine, StageHeading, SuperscriptText } from '../parts/copy';
import { OpenTransferNotice } from '../parts/OpenTransferNotice';
import { AmountRow, CardSummaryRow, FromToDivider } from '../parts/rows';
import { CardActivationSheet } from '../parts/sheets';
import { formatMoney, moneyToDollars, transferFeeOf } from '../rules';
import { Stage } from '../stages';
import type { RateName } from '../terms/content';
import { useHasTransferHistory } from '../use-has-transfer-history';
import type { Exits } from './outcomes';

function TermsRow() {
  const { termsSheet } = useBalanceTransfer();
  return <LinkRow icon="document-lines-regular" title="Rates and terms" onPress={termsSheet.open} />;
}

export function IntroScreen() {
  const { navigateTo } = useZelkNavigation();
  const { cardId, content, fill, activationSheet, goTo } = useBalanceTransfer();
  const intro = content?.intro;
  const benefits = (intro?.benefits ?? []).filter(({ title }) => fill(title));
  const hasHistory = useHasTransferHistory();
  function activate() {
    activationSheet.close();
    navigateTo('ConfirmCard', { cardId });
  }
  return (
    <>
      <StageHeading title={fill(intro?.title) || 'Transfer a balance'} text={fill(intro?.description)} />
      <OpenTransferNotice cardId={cardId} />
      <Box>
        {benefits.map(({ icon, title, text }) => (
          <ItemRow
            key={title}
            icon={icon}
            title={fill(title)}
            note={<SuperscriptText component={Secondary.Xs} color={SECONDARY_COLOR} text={fill(text)} />}
          />
        ))}
      </Box>
      <RowGroup>
        <TermsRow />
        {hasHistory && (
          <LinkRow
            icon="clock-counter-clockwise-regular"
            title="Transfer history"
            onPress={() => goTo(Stage.HISTORY)}
          />
        )}
      </RowGroup>
      <SuperscriptText component={Secondary.Xs} color={SECONDARY_COLOR} text={fill(intro?.footnote)} />
      <CardActivationSheet sheetRef={activationSheet.ref} onActivate={activate} />
    </>
  );
}

function SourceCardRow() {
  const { lookup, form } = useBalanceTransfer();
  const name = lookup.creditorInstitution?.name;
  return <CardSummaryRow institutionName={name} title={name} last4={form.accountLast4} />;
}

export function EnterAmountScreen() {
  const { summary, values, unknownRates, amount, amountProblem, typedAmount, setTypedAmount } = useBalanceTransfer();
  const [min, max] = [formatMoney(summary?.minAmount), formatMoney(summary?.maxAmount)];
  // Every amount is too small while its first digits are typed.
  const isTooSmall = amount < (moneyToDollars(summary?.minAmount) ?? 0.01);
  return (
    <>
      <StageHeading title="How much do you want to transfer?" />
      <SourceCardRow />
      <AmountField
        value={typedAmount}
        onChange={setTypedAmount}
        hint={min && max && `Between ${min} and ${max}`}
        hasError={!isTooSmall && amountProblem !== undefined}
      />
      {!unknownRates.includes('feePct') && (
        <Secondary.Sm>
          {values.feePct === '0'
            ? 'There’s no transfer fee.'
            : `A ${values.feePct}% transfer fee is added to your balance.`}
        </Secondary.Sm>
      )}
    </>
  );
}

interface FooterProps {
  agreementLabel?: string;
  ctaLabel?: string;
  agreed: boolean;
  onToggleAgreed: () => void;
  onContinue: () => void;
}

const WhatHappensNextFooter = ({ agreementLabel, ctaLabel, agreed, onToggleAgreed, onContinue }: FooterProps) => (
  <RailAction
    hasBorder
    leftButton={{
      content: ctaLabel || 'Continue',
      offReason: !agreed && 'Check the box to agree',
      onPress: onContinue,
    }}
  >
    {agreementLabel ? (
      <CheckboxRow isSelected={agreed} accessibilityLabel={agreementLabel} onPress={onToggleAgreed}>
        <Secondary.Sm>{agreementLabel}</Secondary.Sm>
      </CheckboxRow>
    ) : null}
  </RailAction>
);

/** Stays in sight: on a small phone, whoever had checked the box saw no button. */
export function WhatHappensNextActions() {
  const { content, fill, plan, goTo } = useBalanceTransfer();
  const { agreementLabel, ctaLabel } = content?.whatHappensNext ?? {};
  const [agreed, setAgreed] = useState(false);
  // The terms have to be agreed to, even if the offer's own words name a rate that isn't known.
  const agreement = agreementLabel && (fill(agreementLabel) || 'I agree to the balance transfer terms.');
  function proceed() {
    trackTransferEvent(BT_CLICK_AGREE, plan);
    goTo(Stage.CONFIRM);
  }
  return (
    <WhatHappensNextFooter
      agreementLabel={agreement}
      ctaLabel={ctaLabel}
      agreed={agreed || !agreement}
      onToggleAgreed={() => setAgreed(!agreed)}
      onContinue={proceed}
    />
  );
}

export function WhatHappensNextScreen() {
  const { content, fill } = useBalanceTransfer();
  const { lines = [] } = content?.whatHappensNext ?? {};
  return (
    <>
      <StageHeading title="What happens next" />
      <Box gap="between-3xs">
        {lines
          .map((line) => fill(line))
          .filter(Boolean)
          .map(renderCopyLine)}
      </Box>
      <RowGroup>
        <TermsRow />
      </RowGroup>
    </>
  );
}

export function ConfirmScreen({ onExit }: Exits) {
  const { card, amount, values, unknownRates, hasTerms, preview, submission, editAmount } = useBalanceTransfer();
  const { currentData, isError, isFetching, error, refetch } = preview;
  const isLoading = !currentData && isFetching;
  const isKnown = (name: RateName) => !unknownRates.includes(name);
  const fee = currentData && isKnown('feePct') ? transferFeeOf(amount, values.feePct) : undefined;
  return (
    <>
      <StageHeading title="Confirm your transfer" />
      <Card layout="dense" shadowMode="xSmallBottom">
        <Box gap="between-sm">
          <SourceCardRow />
          <FromToDivider />
          <CardSummaryRow
            imageUrl={card?.cardImageUrl}
            title={getCardDisplayName(card?.cardProduct)}
            last4={card?.cardNumberLast4}
          />
        </Box>
      </Card>
      <Box gap="between-md">
        <AmountRow label="Transfer amount" value={formatCardAmount(amount)} />
        <AmountRow
          label={isKnown('feePct') ? `Transfer fee (${values.feePct}%)` : 'Transfer fee'}
          value={formatMoney(fee)}
          isLoading={isLoading}
        />
        <Divider />
        <AmountRow
          label="Added to your balance"
          value={fee && formatCardAmount(amount + fee.amount)}
          isLoading={isLoading}
        />
      </Box>
      {(currentData ? !hasTerms : isError) && (
        <ErrorState title="We couldn’t calculate your fee" onRetry={refetch} isRetrying={isFetching} error={error} />
      )}
      <Secondary.Xs>
        {isKnown('aprPct') && `${values.aprPct}% APR`}
        {isKnown('aprPct') && isKnown('durationMonths') && ` for ${values.durationMonths} months`}
        {isKnown('aprPct') && isKnown('goToAprPct') && `, then ${values.goToAprPct}%`}
        {isKnown('aprPct') && '. '}A transfer can’t be canceled once it’s submitted.
      </Secondary.Xs>
      <Row justifyContent="space-between" style={{ flexWrap: 'wrap' }}>
        <ButtonLink content="Edit amount" isDisabled={submission.isSubmitting} onPress={editAmount} />
        <ButtonLink content="Cancel" color="secondary" isDisabled={submission.isSubmitting} onPress={onExit} />
      </Row>
    </>
  );
}

/*
 * Runs the balance transfer from the first stage to the receipt and shares it with the stages
 * through a context. `useOffer` loads the card, its offer and the texts and picks the first stage;
 * `useTransferFlow` keeps the stages visited since, the card form, the bank lookup, the typed
 * amount, the fee preview and the submission. The current stage decides which button, error and
 * step number the surrounding page shows. The order matters: a looked-up bank and a loaded preview
 * must both exist before a transfer is submitted.
 */
import { useVgsCollector } from '@app/shared/card-entry/use-vgs-collector';
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useIsCardFrozen } from '@app/shared/wallet/delinquency';
import { refusalBanner } from '@app/teams/consumer/features/card-payment/refusal-banner';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useFlag } from '@core/features/flags/flag-client';
import { useAppDispatch } from '@core/features/store/hooks';
import { CARD_BALANCE_TAGS, useGetZelkCardQuery, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { CardMoney } from '@core/features/zelk-card/types';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { getQueryError } from '@core/services/errors/readers';
import type { MainButtonProps } from '@kit/controls/buttons/Button';
import { RailAction } from '@kit/sheets/RailAction';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { skipToken } from '@reduxjs/toolkit/query';
import { createContext, type ReactNode, use, useState } from 'react';
import { hasEligibleBalanceTransferOffer } from './balance-transfer-tile';
import { BT_CLICK_CONFIRM_BANK, BT_CLICK_SUBMIT_TRANSFER, trackTransferEvent } from './events';
import { useGetBalanceTransferSummaryQuery, usePreviewBalanceTransferQuery } from './requests';
import {
  dollarsToMoney,
  formatMoney,
  getBalanceTransferOffers,
  getOfferScreenCmsKey,
  transferFeeOf,
  validateTransferAmount,
} from './rules';
import { STEPPED_STAGE_INDEX, Stage, TOTAL_STEPS } from './stages';
import {
  buildTermsSheetValues,
  fillOfferText,
  findMissingValues,
  findUnknownRates,
  type RateName,
  resolveTermsSheetContent,
} from './terms/content';
import type { OfferContent } from './types';
import { useBalanceTransferVgsForm, useLookupCreditorInstitution } from './use-creditor-card';
import { useTransferSubmission } from './use-transfer-submission';

/** Without these nobody can agree to a transfer. The others are missing where there is no promotion. */
const REQUIRED_RATES: RateName[] = ['aprPct', 'feePct'];

/** The card, its offer and the offer's texts. There is no first stage until they have loaded. */
function useOffer(cardId: string) {
  const isOn = useFlag('appBalanceTransfer');
  const card = useGetZelkCardQuery({ cardId });
  const summary = useGetBalanceTransferSummaryQuery({ cardId }, { refetchOnMountOrArgChange: true });
  // The first offer alone is used, here and in `isStillOffered`.
  const [offer] = getBalanceTransferOffers(summary.currentData);
  // The texts depend on the offer's plan, so they can't be known before the summary has loaded.
  const content = useGetCmsJson<OfferContent>(offer ? `balance-transfer-${getOfferScreenCmsKey(offer.plan)}` : '');

  function firstStage() {
    // Undefined means not decided yet, which differs from being ineligible.
    if (!card.currentData || !summary.currentData) return undefined;
    // Decided before the texts are looked at, so a member without an offer doesn't wait for them.
    if (!isOn || !hasEligibleBalanceTransferOffer(summary.currentData)) return Stage.INELIGIBLE;
    // An offer isn't made without the terms that the member must agree to.
    return content.data?.terms ? Stage.INTRO : undefined;
  }
  return {
    card: card.currentData,
    summary: summary.currentData,
    offer,
    content: content.data,
    firstStage: firstStage(),
    /** Whether the plan can still be had, read again. */
    async isStillOffered(plan: string | undefined) {
      // Another plan in first place counts as no longer offered, because the steps and texts were
      // about the former one.
      const { data } = await summary.refetch();
      return hasEligibleBalanceTransferOffer(data) && getBalanceTransferOffers(data)[0]?.plan === plan;
    },
    error: card.error ?? summary.error ?? content.error,
    isLoading: card.isFetching || summary.isFetching || content.loading,
  };
}

/**
 * Holds the state of one transfer. Data flows from the offer through the card, bank and amount to
 * the preview, and `transfer` brings them together.
 */
function useTransferFlow(cardId: string) {
  const { card, summary, offer, content, firstStage, isStillOffered, error, isLoading } = useOffer(cardId);
  const isFrozen = useIsCardFrozen(cardId);
  const dispatch = useAppDispatch();
  const plan = offer?.plan;
  // The stages after the first.
  const [visited, setVisited] = useState<Stage[]>([]);
  // With nothing visited the first stage shows, so emptying the list starts over and follows
  // whatever the offer has become. For [ADD_CARD, CONFIRM_BANK] it is CONFIRM_BANK.
  const currentStage = visited.at(-1) ?? firstStage;
  // A late answer or a second press does nothing once the member has left the stage that it belongs to.
  const goTo = (stage: Stage) => setVisited((stages) => (stages === visited ? [...stages, stage] : stages));

  const activationSheet = useZelkSheet();
  const termsSheet = useZelkSheet();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { collector } = useVgsCollector('zelk-card');
  const form = useBalanceTransferVgsForm();
  const canLookUp = form.formIsValid && !form.isMismatch;
  const lookup = useLookupCreditorInstitution({ cardId, collector, enabled: canLookUp });

  const [typedAmount, setTypedAmount] = useState('');
  // An empty or unreadable entry counts as 0, so the checks and the formatting get a number.
  const amount = Number(typedAmount) || 0;
  const amountProblem = validateTransferAmount(amount, summary);
  // Kept for the receipt: once the transfer is made, its offer may be gone.
  const [chargedFee, setChargedFee] = useState<CardMoney>();
  const terms = { cardId, plan, amount: dollarsToMoney(amount) };
  // The preview is asked for from the explanatory stage on, so that the fee may be there by the
  // time of confirming. Before that the amount is still being typed, and each keystroke would ask
  // again.
  const isReviewing = currentStage === Stage.WHAT_HAPPENS_NEXT || currentStage === Stage.CONFIRM;
  const preview = usePreviewBalanceTransferQuery(isReviewing ? terms : skipToken);
  const refusal = useCheckoutError(undefined, { details: [terms, lookup.creditorInstitution] });
  // `unwrap` makes a failed re-read of the preview reject instead of resolving with an error.
  const submission = useTransferSubmission(cardId, () => preview.refetch().unwrap());
  // `currentData` leaves out a preview that belongs to a former amount.
  const sources = { offer, summary, preview: preview.currentData };
  const values = buildTermsSheetValues(sources);
  const unknownRates = findUnknownRates(sources);
  // With `feePct` unknown nobody can confirm. A missing promotional rate leaves this true, since
  // it isn't among the required ones.
  const hasTerms = preview.currentData !== undefined && !unknownRates.some((name) => REQUIRED_RATES.includes(name));
  const unknownNames = [...unknownRates, ...findMissingValues(values)];
  // The terms sheet shows a dash for what isn't known. `fill` gets the raw values and the unknown
  // rates instead.
  const shownValues = { ...values, ...Object.fromEntries(unknownNames.map((name) => [name, '—'])) };

  // Clears the fields and the bank found earlier, so a former card's bank can't be carried on with
  // a new number. The visited stages are replaced, not extended, so Back from here leads to the
  // first stage.
  function enterCard() {
    form.resetVgsForm();
    lookup.resetCreditorInstitution();
    setVisited([Stage.ADD_CARD]);
  }

  // Uses the `goTo` of the render in which it was pressed. If the member goes back while the
  // lookup runs, the list of stages is a different one and the late result moves nothing.
  async function findBank() {
    const found = await lookup.lookupInstitution();
    // Null leaves the member on the card stage, where the lookup's failure is shown. Another empty
    // result means that no bank was found.
    if (found === null) return;
    if (!found) return goTo(Stage.CARD_NOT_FOUND);
    // Compared with false, so a bank that doesn't say whether it is supported goes on to be
    // confirmed.
    goTo(found.isSupported === false ? Stage.CARD_NOT_SUPPORTED : Stage.CONFIRM_BANK);
  }

  function confirmBank() {
    trackTransferEvent(BT_CLICK_CONFIRM_BANK, plan);
    goTo(lookup.creditorInstitution?.isSupported === false ? Stage.CARD_NOT_SUPPORTED : Stage.ENTER_AMOUNT);
  }

  // Submits the amount together with the bank and the preview that the member has seen, then
  // handles an accepted or a refused outcome. Other outcomes change nothing here.
  async function transfer() {
    const institutionId = lookup.creditorInstitution?.institutionId;
    if (!institutionId || !preview.currentData) return;
    // A former refusal is cleared from both the banner and the button before trying again.
    refusalBanner.clear();
    refusal.setError(undefined);
    trackTransferEvent(BT_CLICK_SUBMIT_TRANSFER, plan);
    // Worked out before submitting, because the rate may be gone from `values` once the offer is
    // used.
    const fee = transferFeeOf(amount, values.feePct);
    const outcome = await submission.submit({ ...terms, institutionId, preview: preview.currentData });
    if (outcome.kind === 'accepted') {
      setChargedFee(fee);
      // Success replaces the steps, so going back from it can't return to the confirmation of a
      // transfer already made.
      setVisited([Stage.SUCCESS]);
      showReceipt(`Your ${formatMoney(terms.amount)} transfer is on its way`);
    }
    if (outcome.kind !== 'refused') return;
    const { message } = getQueryError(outcome.error, 'We couldn’t submit your transfer. Please try again.');
    refusal.setError(message);
    if (!showRefusal('We didn’t transfer your balance', message)) refusalBanner.show(message);
    // The available credit may have shrunk, and the amount step must show the new limit.
    dispatch(zelkCardServicingApi.util.invalidateTags([...CARD_BALANCE_TAGS]));
    // The steps were about the former offer.
    if (!(await isStillOffered(plan))) setVisited([]);
  }

  // The main button by stage; a stage without an entry gets none. A falsy `offReason` leaves the
  // button on, and a text turns it off with that explanation. Confirming shows as loading during a
  // submission, or while missing terms are being fetched, but not when terms already shown are
  // read again.
  const actions: Partial<Record<Stage, MainButtonProps>> = {
    INTRO: {
      content: 'Get started',
      // Its issuer refuses a transfer to it as it does a purchase.
      offReason: isFrozen && 'Your card can’t take a transfer while it’s frozen',
      onPress: card?.isActivated === false ? activationSheet.open : enterCard,
    },
    ADD_CARD: {
      content: 'Continue',
      offReason: !canLookUp && 'Enter the same card number twice',
      isLoading: lookup.isLookingUp,
      onPress: () => void findBank(),
    },
    CONFIRM_BANK: { content: 'Confirm bank', onPress: confirmBank },
    ENTER_AMOUNT: {
      content: 'Continue',
      offReason: amountProblem,
      onPress: () => goTo(Stage.WHAT_HAPPENS_NEXT),
    },
    CONFIRM: {
      content: `Transfer ${formatMoney(terms.amount)}`,
      leftIcon: 'lock-fill',
      offReason: !hasTerms && 'Try again to see your fee',
      isLoading: submission.isSubmitting || (!hasTerms && preview.isFetching),
      onPress: () => void transfer(),
    },
  };
  const action = currentStage && actions[currentStage];
  // These two stages have a request behind their button that can fail, so its error is shown
  // beside it.
  const errors: Partial<Record<Stage, string>> = { ADD_CARD: lookup.failure, CONFIRM: refusal.error };

  // Going back from CONFIRM_BANK in [ADD_CARD, CONFIRM_BANK] runs `enterCard`, while other stages
  // just drop the last entry. Going back is off during a submission. A stage without a step number
  // gets index -1.
  return {
    currentStage,
    canGoBack: visited.length > 0 && !submission.isSubmitting,
    // The vault's fields are empty when they are shown again.
    goBack: () => (visited.at(-2) === Stage.ADD_CARD ? enterCard() : setVisited(visited.slice(0, -1))),
    goTo,
    // Keeps the stages up to and including the amount: with ADD_CARD, CONFIRM_BANK, ENTER_AMOUNT,
    // WHAT_HAPPENS_NEXT and CONFIRM visited, the index is 2 and the first three remain. If the
    // amount isn't among them, the index is -1 and the flow returns to its first stage.
    editAmount: () => setVisited((stages) => stages.slice(0, stages.indexOf(Stage.ENTER_AMOUNT) + 1)),
    enterCard,
    shellActionRails: action && (
      <RailAction key={currentStage} hasBorder leftButton={action} error={currentStage && errors[currentStage]} />
    ),
    stepIndex: (currentStage && STEPPED_STAGE_INDEX[currentStage]) ?? -1,
    totalSteps: TOTAL_STEPS,
    isLoading,
    error,
    cardId,
    card,
    summary,
    plan,
    content,
    values,
    unknownRates,
    hasTerms,
    // A text that the content lacks is filled as an empty one.
    fill: (template = '') => fillOfferText(template, values, unknownRates),
    termsContent: resolveTermsSheetContent(content?.terms, shownValues),
    activationSheet,
    termsSheet,
    collector,
    form,
    lookup,
    amount,
    amountProblem,
    chargedFee,
    typedAmount,
    setTypedAmount,
    preview,
    submission,
  };
}

/**
 * Undefined by default, which is how `useBalanceTransfer` notices that there is no provider above
 * it.
 */
const FlowContext = createContext<ReturnType<typeof useTransferFlow> | undefined>(undefined);

/**
 * The flow's state lives here, so the stages must be rendered below one provider to share it, and
 * it is lost when the provider unmounts.
 */
export function BalanceTransferProvider({ cardId, children }: { cardId: string; children: ReactNode }) {
  const flow = useTransferFlow(cardId);
  return <FlowContext value={flow}>{children}</FlowContext>;
}

/**
 * Throws outside the provider, so callers needn't check for a missing flow.
 */
export function useBalanceTransfer() {
  const flow = use(FlowContext);
  if (!flow) throw new Error('useBalanceTransfer must be used within BalanceTransferProvider');
  return flow;
}

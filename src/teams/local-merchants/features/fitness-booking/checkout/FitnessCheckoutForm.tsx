import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import { CardPaymentOption } from '@app/shared/wallet/CardPaymentOption';
import type { PayWithHandle } from '@app/shared/wallet/PayWith';
import { ZelkCashSwitch } from '@app/teams/platform/features/checkout-core/parts/ZelkCashSwitch';
import { CancellationPolicyQuery, useCancellationPolicy } from '@core/features/fitness/cancellation';
import { getClassStart } from '@core/features/fitness/class-times';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { ScrollToEndContext } from '@kit/screen/scroll-up-to';
import { Card } from '@kit/surfaces/cards/Card';
import { useIsNarrow } from '@kit/typography/larger-text';
import { type ReactNode, type Ref, use, useEffect, useEffectEvent, useState } from 'react';
import { FormProvider, useForm, useFormContext } from 'react-hook-form';
import { BookingMetadataForm } from './BookingMetadataForm';
import { PAYMENT_DRAFT } from './booking-submission';
import { ClassDetails } from './ClassDetails';
import { ComplimentaryAddonBlock } from './ComplimentaryAddonBlock';
import { CreditOptions } from './CreditOptions';
import { FitnessCartForm } from './FitnessCartForm';
import {
  createInitialValues,
  type FitnessCheckoutFormValues,
  isCardRequired,
  type KeptPayment,
  validateFitnessCheckout,
} from './form-values';
import { PaymentBlock } from './PaymentBlock';
import { PointsSelectionForm } from './PointsSelectionForm';
import { useNormalizePaymentFormState } from './use-normalize-payment';

interface Props {
  fitnessClass: FitnessClassRecord;
  notice?: ReactNode;
  account?: { email?: string; isLoading: boolean; link: () => void };
  cardSheet: Ref<PayWithHandle>;
  isBooking: boolean;
  /** The class has assigned spots, and none is chosen yet. */
  needsSpot: boolean;
  onChangeSpot: () => void;
  onEditAddOns: () => void;
  onSubmit: (values: FitnessCheckoutFormValues) => void;
}

export function FitnessCheckoutForm(props: Props) {
  const { choice: kept } = useKeptChoice<Partial<KeptPayment>>(PAYMENT_DRAFT, {});
  const form = useForm({ defaultValues: createInitialValues(props.fitnessClass, undefined, kept) });

  return (
    <FormProvider {...form}>
      <FitnessCartForm name="cart" zelkClassId={props.fitnessClass.zelkClassId} />
      <CheckoutFields {...props} />
    </FormProvider>
  );
}

/** The end of a narrow page. A press on the button leads there as long as the terms aren't accepted. */
function TermsAtEnd({ refusedPresses, children }: { refusedPresses: number; children: ReactNode }) {
  const showEnd = useEffectEvent(use(ScrollToEndContext));
  // The reason stands at the button by then, which has made the page shorter.
  useEffect(() => {
    if (refusedPresses > 0) showEnd();
  }, [refusedPresses]);
  return children;
}

function CheckoutFields({ fitnessClass, account, cardSheet, isBooking, needsSpot, ...props }: Props) {
  const { priceInPoints = 0 } = fitnessClass;
  const {
    price,
    payWith,
    credits,
    isWaitingForCredits,
    retryCredits,
    isChosenCreditUnknown,
    cash,
    paymentProblem,
    cardAmount,
    pointsEarned,
    isSettling,
    values,
  } = useNormalizePaymentFormState(fitnessClass);
  const { cart, points, credit, zelkCash } = values;
  const { setValue } = useFormContext<FitnessCheckoutFormValues>();
  const [presses, setPresses] = useState(0);
  const isNarrow = useIsNarrow();

  const isFreeSeat = cart.spot?.velloraSpot === true;
  const isPolicyAwaited = useBriefWait(useContentQuery(CancellationPolicyQuery, { useCache: true }).loading);
  // A credit that came later would push the ways to pay away from a press, and the policy the terms' checkbox.
  const isPaymentHidden = isPolicyAwaited || (isWaitingForCredits && !isFreeSeat);
  const cancellationText = useCancellationPolicy(fitnessClass, {
    isVelloraSeat: isFreeSeat,
    usesCredit: credit.instanceId !== '',
  });
  const errors = validateFitnessCheckout(values);
  const messages = [errors.card?.cardId, errors.booking?.acceptedTerms, errors.credit?.instanceId].filter(Boolean);
  const isUnpriced =
    fitnessClass.priceInDollars === undefined && !isFreeSeat && !points.isSelected && !credit.isFullCredit;

  function getTotal() {
    if (isUnpriced) return 'Price unavailable';
    return points.isSelected ? `${formatNumber(priceInPoints)} points` : formatCents(cardAmount);
  }
  const total = getTotal();
  // The page may have been left open since the day before.
  const hasStarted = useClock(() => (getClassStart(fitnessClass)?.getTime() ?? Infinity) <= getCurrentTimestamp());

  function getOffReason() {
    if (hasStarted) return 'This class has started';
    if (needsSpot) return undefined;
    if (!isUnpriced) return paymentProblem;
    return priceInPoints > 0 ? 'Choose points to book this class' : total;
  }

  function getReducedPrice() {
    if (isFreeSeat) return 'Free';
    const reduction = credit.amountAppliedInCents;
    return reduction > 0 ? formatCents(price - reduction) : undefined;
  }

  function getLabel() {
    if (needsSpot) return 'Choose your spot';
    if (isUnpriced) return total;
    if (isFreeSeat) return 'Book for free';
    return credit.isFullCredit ? 'Book with your credit' : `Book for ${total}`;
  }

  function submit() {
    if (needsSpot) return props.onChangeSpot();
    setPresses(presses + 1);
    if (messages.length === 0) props.onSubmit(values);
  }

  /** Points come first, so those chosen for an earlier class would take the place of what was chosen since. */
  const dropPoints = () => setValue('points.isSelected', false);

  function selectCredit(instanceId: string) {
    setValue('credit.instanceId', instanceId);
    if (instanceId) dropPoints();
  }

  function switchZelkCash(isOn: boolean) {
    setValue('zelkCash.isSelected', isOn);
    if (isOn) dropPoints();
  }

  const payment = (
    <>
      {!isFreeSeat && credits.length > 0 && (
        <CreditOptions credits={credits} selectedId={credit.instanceId} onSelect={selectCredit} />
      )}
      {!isFreeSeat && retryCredits && (
        <RowGroup>
          <BalanceNotLoaded
            balance="credits"
            title="Class credits"
            onRetry={retryCredits}
            onTurnOff={isChosenCreditUnknown ? () => selectCredit('') : undefined}
          />
        </RowGroup>
      )}
      {(!credit.isFullCredit || priceInPoints > 0) && (
        <RowGroup title="Pay with">
          {isCardRequired(values) && (
            <CardPaymentOption
              ref={cardSheet}
              payWith={payWith}
              note={isFreeSeat ? 'Only charged if you miss the class' : undefined}
            />
          )}
          {!isFreeSeat && priceInPoints > 0 && <PointsSelectionForm name="points" payment={values} />}
          {!isFreeSeat && !points.isSelected && credit.amountAppliedInCents < price && (
            <ZelkCashSwitch
              cash={cash}
              useCase={ZelkCashUseCase.FITNESS}
              available={cash.usableCash}
              applied={zelkCash.amountAppliedInCents}
              isOn={zelkCash.isSelected}
              onChange={switchZelkCash}
            />
          )}
        </RowGroup>
      )}
      {fitnessClass.priceInDollars !== undefined && (
        <Card layout="dense" shadowMode="xSmallBottom">
          <PaymentBlock
            price={price}
            isFreeSeat={isFreeSeat}
            points={points.isSelected ? priceInPoints : undefined}
            credit={credit.amountAppliedInCents}
            zelkCash={zelkCash.amountAppliedInCents}
            card={cardAmount}
            pointsEarned={pointsEarned}
          />
        </Card>
      )}
    </>
  );

  // On a narrow page, terms over the button would cover what is being booked.
  const terms = !isPaymentHidden && <BookingMetadataForm cancellationText={cancellationText} />;
  return (
    <ReviewPage
      title="Review and book"
      testID="fitness-checkout"
      total={<ReviewTotal label="You pay" amount={total} isEstimate={isSettling} />}
      confirm={
        <>
          {!isNarrow && terms}
          <ConfirmButton
            content={getLabel()}
            error={presses > 0 ? messages.join('\n') : undefined}
            offReason={getOffReason()}
            // Nobody agrees to a card that they can't see, while a credit may pay for the class.
            isLoading={isBooking || isSettling || isPaymentHidden}
            onPress={submit}
          />
        </>
      }
    >
      {props.notice}
      <ClassDetails
        fitnessClass={fitnessClass}
        spot={cart.spot}
        reducedPrice={getReducedPrice()}
        account={account}
        onChangeSpot={props.onChangeSpot}
      />
      <ComplimentaryAddonBlock addOns={cart.addOns ?? []} onEdit={props.onEditAddOns} />
      {isPaymentHidden ? <LoadingRowGroup /> : payment}
      {isNarrow && <TermsAtEnd refusedPresses={errors.booking ? presses : 0}>{terms}</TermsAtEnd>}
    </ReviewPage>
  );
}

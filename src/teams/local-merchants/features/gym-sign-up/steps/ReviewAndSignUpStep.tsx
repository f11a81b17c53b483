import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import { checkoutValidationSchema, initialCheckoutFormValues } from '@core/features/gym/checkout-form';
import { EQUINOX_TERMS_URL, ZELK_EQUINOX_TERMS_URL } from '@core/features/gym/constants';
import { ComponentName, SuccessEventName } from '@core/features/gym/events';
import { computeBillingStartMonth, computeSignupOrderDetails, toSelectedMembership } from '@core/features/gym/order';
import { useGetMembershipPlansQuery } from '@core/features/gym/requests';
import { type EquinoxSignupPayload, EquinoxStep, type MembershipPlan } from '@core/features/gym/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { useClock } from '@core/services/time/use-time';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { addMonths } from 'date-fns/addMonths';
import { useState } from 'react';
import { useFormState, useWatch } from 'react-hook-form';
import { useEquinoxFlow } from '../../gym/flow/flow';
import { getStartDate, todayAtClub } from '../../gym/flow/sign-up-data';
import { CheckoutReviewContent } from '../checkout/CheckoutReviewContent';
import { firstFormError } from '../checkout/form-errors';
import { gymEvents } from '../checkout/gym-events';
import { MailingAddress } from '../checkout/MailingAddress';
import { OrderSummarySection, OrderTotal } from '../checkout/order';
import { PaymentMethodSelector } from '../checkout/PaymentMethodSelector';
import { TermsCard } from '../checkout/TermsCard';
import { type PaymentChoice, usePaymentPrefill } from '../checkout/use-payment-choice';
import { usePropertyUnitAddress } from '../checkout/use-property-unit-address';
import { MemberInfo } from '../MemberInfo';
import { reportSignupFailure } from '../report-failure';
import { useReviewDetails } from '../review-details';
import { buildSignupPayload } from '../signup-payload';
import { CHECKING_ADVICE, planIdOf, useJoinGym } from '../use-join-gym';

const events = gymEvents(ComponentName.ReviewAndSignUpStep);

const TERMS = [
  {
    name: 'membershipTerms',
    label: 'I accept the membership terms',
    text: `I accept Equinox’s [membership terms](${EQUINOX_TERMS_URL}) and the [Zelk and Equinox terms](${ZELK_EQUINOX_TERMS_URL}).`,
  },
  {
    name: 'autoRenewal',
    label: 'I accept the auto-renewal terms',
    text: 'My membership renews each month, and Equinox charges this payment method until I cancel.',
  },
  {
    name: 'commitment',
    label: 'I accept the commitment terms',
    text: 'I commit to 12 months of membership.',
  },
] as const;

/** A plan names a second month only where it is paid today. After part of a month, the next one is the first full one. */
function firstFullMonthOf({ planProperties: { firstMonth, secondMonth } }: MembershipPlan, startDate: string) {
  const monthName = formatDate(addMonths(toLocalDay(startDate), 1), 'MMMM');
  return computeBillingStartMonth({ firstMonth, secondMonth: secondMonth ?? { monthName, totalDues: 0 } });
}

function getOrder(plan: MembershipPlan, startDate: string) {
  const { firstMonth, secondMonth, initiation, promotionalSavings, totalTaxes, totalDueToday } = plan.planProperties;
  return {
    rows: computeSignupOrderDetails({
      initiationFee: initiation.totalDues,
      initiationFeeDiscount: promotionalSavings,
      firstMonth,
      secondMonth,
      startDate,
      taxes: totalTaxes,
    }),
    dueToday: totalDueToday,
    total: toCurrencyString(totalDueToday),
  };
}

function FormContent({ plan, startDate }: { plan: MembershipPlan; startDate: string }) {
  const { stepData, setCheckoutResult, goToStep, goToPreviousStep } = useEquinoxFlow();
  const { selectedLocation, selectedBonus } = stepData;
  const { pricePerMonth, commitment } = toSelectedMembership(plan);
  const { memberInfo, defaultDateOfBirth, setMemberInfo, ...details } = useReviewDetails();
  const { address, isLoading: isAddressLoading } = usePropertyUnitAddress(details.address, details.setAddress);
  // Each by itself: to close one for the other would lose what was typed.
  const [isOpen, setIsOpen] = useState({ member: false, address: false });
  const { error, setError, begin } = useCheckoutError(
    isOpen.member || isOpen.address ? 'Save or cancel the changes to your details first.' : undefined,
    { cardId: details.paymentChoice?.paymentMethodId, details: [memberInfo, address] },
  );
  const order = getOrder(plan, startDate);
  const showReceipt = useReceipt();

  const { submit, isSubmitting, lookUpOptions } = useJoinGym(({ payload, lines, dueToday }) => {
    events.success(SuccessEventName.SignupSuccess);
    const { paymentType, paymentMethodId } = payload.paymentMethod;
    setCheckoutResult({
      lines,
      total: { label: 'Paid today', amount: toCurrencyString(dueToday) },
      paymentMethodId: `${paymentType === 'BANK_ACCOUNT' ? 'bank' : 'card'}-${paymentMethodId}`,
    });
    goToStep(EquinoxStep.CHECKOUT_SUCCESS);
    showReceipt('Your Equinox membership is ready');
  });

  const form = useZodForm({
    schema: checkoutValidationSchema,
    defaultValues: {
      ...initialCheckoutFormValues,
      facilityId: selectedLocation?.id ?? '',
      planId: planIdOf(plan),
      ...details.paymentChoice,
      terms: details.terms,
    },
    mode: 'onSubmit',
    async onSubmit(values) {
      if (!begin()) return;
      // The page may have been open since yesterday.
      if (startDate < todayAtClub(selectedLocation)) return setError('Your start date has passed. Choose another one.');
      let payload: EquinoxSignupPayload;
      try {
        const benefitSelection = selectedBonus?.benefitSelection;
        payload = buildSignupPayload(values, { startDate, benefitSelection, memberInfo, defaultDateOfBirth, address });
      } catch (failure) {
        return setError(reportSignupFailure(failure));
      }
      const outcome = await submit({
        payload,
        clubName: selectedLocation?.name ?? '',
        planName: plan.name,
        dueToday: order.dueToday,
        pricePerMonth,
        lines: order.rows.map(({ label, amount }) => ({ label, amount })),
      });
      if (outcome.kind === 'refused') setError(reportSignupFailure(outcome.error, payload));
    },
  });
  const { errors, isSubmitted } = useFormState({ control: form.control });
  const paymentMethodId = useWatch({ control: form.control, name: 'paymentMethodId' });
  const terms = useWatch({ control: form.control, name: 'terms' });

  function choosePayment(choice: PaymentChoice) {
    form.setValue('paymentMethodUuid', choice.paymentMethodUuid);
    form.setValue('paymentMethodBrand', choice.paymentMethodBrand);
    form.setValue('paymentMethodId', choice.paymentMethodId, { shouldValidate: isSubmitted });
    details.setPaymentChoice(choice);
  }
  const isCardLoading = usePaymentPrefill({
    selectedId: paymentMethodId,
    pick: getPreferredCreditCardForCheckout,
    onChoose: choosePayment,
  });

  const toggle = (row: keyof typeof isOpen) => () => setIsOpen((now) => ({ ...now, [row]: !now[row] }));
  const change = (what: string, step: EquinoxStep) => (
    <ButtonLink content="Change" accessibilityLabel={`Change ${what}`} onPress={() => goToStep(step)} />
  );
  return (
    <CheckoutReviewContent
      title="Review and join"
      totalLabel="Due today"
      total={order.total}
      confirmLabel={order.total ? `Join for ${order.total}` : 'Join'}
      error={firstFormError(errors) ?? error}
      isBusy={isSubmitting || isAddressLoading || isCardLoading}
      onConfirm={() => void form.submit()}
      onBack={() => {
        // The answer belongs on this page.
        if (!isSubmitting) goToPreviousStep();
      }}
    >
      <OpenAttemptNotice submission={lookUpOptions} noun="membership" advice={CHECKING_ADVICE} />
      <OrderSummarySection
        items={[
          {
            id: 'club',
            imageUrl: selectedLocation?.imageUrl,
            title: selectedLocation?.name ?? '',
            note: `Starts ${formatCalendarDate(startDate, 'MMMM D, YYYY')}`,
            action: change('club or start date', EquinoxStep.SELECT_LOCATION),
          },
          {
            id: 'membership',
            icon: 'barbell-regular',
            title: plan.name,
            note: [
              pricePerMonth && `${toCurrencyString(pricePerMonth, { onlyPreserveExistingDecimals: true })} a month`,
              commitment,
            ]
              .filter(Boolean)
              .join(' · '),
            action: change('membership', EquinoxStep.SELECT_LOCATION),
          },
          {
            id: 'bonus',
            icon: 'gift-regular',
            title: selectedBonus?.title ?? 'Sign-up bonus',
            note: 'Sign-up bonus',
            action: change('bonus', EquinoxStep.SELECT_BONUS),
          },
        ]}
      />
      <OrderTotal
        rows={order.rows}
        totalLabel="Due today"
        total={order.total}
        note={`Your first full month is ${firstFullMonthOf(plan, startDate)}.`}
      />
      <PaymentMethodSelector
        selectedId={paymentMethodId}
        error={errors.paymentMethodId?.message}
        onSelect={choosePayment}
      />
      <RowGroup title="Your details">
        <MemberInfo
          memberInfo={memberInfo}
          defaultDateOfBirth={defaultDateOfBirth}
          isOpen={isOpen.member}
          onToggle={toggle('member')}
          onMemberInfoChange={setMemberInfo}
        />
        <MailingAddress
          addressInfo={address}
          isLoading={isAddressLoading}
          isOpen={isOpen.address}
          onToggle={toggle('address')}
          onSave={details.setAddress}
        />
      </RowGroup>
      <TermsCard
        terms={TERMS}
        accepted={terms}
        errors={errors.terms}
        onChange={(accepted) => {
          form.setValue('terms', accepted, { shouldValidate: isSubmitted });
          details.setTerms(accepted);
        }}
      />
    </CheckoutReviewContent>
  );
}

/** Loads the plan again for the chosen start date, which decides what is due today. */
export function ReviewAndSignUpStep() {
  const { stepData, goToStep, goToPreviousStep } = useEquinoxFlow();
  const { selectedLocation, selectedMembership } = stepData;
  const startDate = useClock(() => getStartDate(stepData));
  const plans = useGetMembershipPlansQuery({ facilityId: selectedLocation?.id ?? '', startDate });
  const plan = plans.currentData?.find((each) => planIdOf(each) === selectedMembership?.id);
  if (plan) return <FormContent key={planIdOf(plan)} plan={plan} startDate={startDate} />;
  return (
    <Page title="Review and join" onLeave={() => void goToPreviousStep()}>
      <QueryView
        query={plans}
        errorTitle="We couldn’t load your membership"
        isEmpty={() => true}
        empty={
          <EmptyState
            icon="barbell-regular"
            title="This membership is no longer offered"
            text="Your club has others to choose from."
            action={{ label: 'Choose another', onPress: () => goToStep(EquinoxStep.SELECT_LOCATION) }}
          />
        }
      />
    </Page>
  );
}

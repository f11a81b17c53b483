import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { EQUINOX_TERMS_URL } from '@core/features/gym/constants';
import { formatEquinoxErrorMessage, getEquinoxSpaErrorMessage } from '@core/features/gym/errors';
import { ComponentName, ErrorEventName, SuccessEventName } from '@core/features/gym/events';
import { hasValidAddress } from '@core/features/gym/member-info';
import { priceSpaService } from '@core/features/spa/rules';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { formatClockTime } from '@core/services/time/date-pattern';
import { ownValue } from '@core/services/utilities/own-value';
import { useZodForm } from '@kit/screen/form';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import { useFormState, useWatch } from 'react-hook-form';
import { CheckoutReviewContent } from '../../gym-sign-up/checkout/CheckoutReviewContent';
import { showCheckoutError } from '../../gym-sign-up/checkout/error-toast';
import { firstFormError } from '../../gym-sign-up/checkout/form-errors';
import { gymEvents } from '../../gym-sign-up/checkout/gym-events';
import { MailingAddress } from '../../gym-sign-up/checkout/MailingAddress';
import { OrderSummarySection, OrderTotal } from '../../gym-sign-up/checkout/order';
import { PaymentMethodSelector } from '../../gym-sign-up/checkout/PaymentMethodSelector';
import { TermsCard } from '../../gym-sign-up/checkout/TermsCard';
import { type PaymentChoice, usePaymentPrefill } from '../../gym-sign-up/checkout/use-payment-choice';
import { usePropertyUnitAddress } from '../../gym-sign-up/checkout/use-property-unit-address';
import {
  buildCreateSpaAppointmentRequest,
  buildSpaCheckoutResult,
  COMPLIMENTARY,
  initialSpaCheckoutFormValues,
  type SpaCheckoutFormValues,
  spaCheckoutValidationSchema,
} from '../checkout';
import { type SpaStep, useSpaFlow } from '../flow';
import { useBookTreatment } from '../use-book-treatment';

const events = gymEvents(ComponentName.ReviewAndSignUpStep);

interface RefusedOrder {
  message: string;
  label: string;
  step: SpaStep;
}

const CHANGED_TREATMENT: RefusedOrder = {
  message: 'This treatment has changed.',
  label: 'See treatments',
  step: 'ADD_SERVICE',
};

/** The same order would be refused again, so the member is led to the choice that it is about. */
const REFUSALS: Partial<Record<string, RefusedOrder>> = {
  SPA_SLOT_TAKEN: { message: 'This time was just taken.', label: 'Choose another time', step: 'SELECT_SPA_DAY' },
  SPA_TIME_OVERLAPS: {
    message: 'You already have a treatment at this time.',
    label: 'Choose another time',
    step: 'SELECT_SPA_DAY',
  },
  SPA_PRICE_CHANGED: CHANGED_TREATMENT,
  SPA_SERVICE_NOT_FOUND: CHANGED_TREATMENT,
  SPA_ENHANCEMENT_NOT_FOUND: CHANGED_TREATMENT,
};

type Terms = SpaCheckoutFormValues['terms'];

interface TermsProps {
  accepted: Terms;
  errors?: Partial<Record<keyof Terms, { message?: string }>>;
  onChange: (accepted: Terms) => void;
}

const SpaTermsAndConditionsSection = (props: TermsProps) => (
  <>
    <TermsCard
      {...props}
      terms={[
        {
          name: 'cancellationPolicy',
          label: 'I accept the cancellation policy',
          text: `I accept the [cancellation policy](${EQUINOX_TERMS_URL}). Treatments canceled less than 24 hours ahead are charged in full.`,
        },
      ]}
    />
    <Secondary.Sm>
      Arrive 15 minutes early to settle in. To change your appointment, call the club’s spa desk.
    </Secondary.Sm>
  </>
);

export function ReviewAndSignUpStep() {
  const { stepData, setMailingAddress, setPaymentChoice, setTerms, setCheckoutResult, goToStep, goToPreviousStep } =
    useSpaFlow();
  const { selectedLocation, selectedService, selectedDate, selectedTime, selectedPractitioner, paymentChoice } =
    stepData;
  const { address, isLoading: isAddressLoading } = usePropertyUnitAddress(stepData.mailingAddress, setMailingAddress);
  const [isEditingAddress, setIsEditingAddress] = useState(false);
  const { error, setError, begin } = useCheckoutError(
    isEditingAddress ? 'Save or cancel your address changes first.' : undefined,
    { cardId: paymentChoice?.paymentMethodId, details: address },
  );
  const showReceipt = useReceipt();

  function refuse(message: string) {
    showCheckoutError(message);
    setError(message);
  }

  const { submit, isSubmitting, refusal, lookUpOptions } = useBookTreatment((sent, appointment) => {
    events.success(SuccessEventName.SpaBookingSuccess);
    const { paymentType, paymentMethodId } = sent.paymentMethod;
    const method = { paymentMethodId: `${paymentType === 'BANK_ACCOUNT' ? 'bank' : 'card'}-${paymentMethodId}` };
    setCheckoutResult(buildSpaCheckoutResult(stepData, method, appointment, { taxRate: selectedService?.taxRate }));
    goToStep('CHECKOUT_SUCCESS');
    showReceipt('Your treatment is booked');
  });

  const form = useZodForm({
    schema: spaCheckoutValidationSchema,
    defaultValues: {
      ...initialSpaCheckoutFormValues,
      ...paymentChoice,
      ...(stepData.terms && { terms: stepData.terms }),
    },
    mode: 'onSubmit',
    async onSubmit(values) {
      if (!begin()) return;
      if (!hasValidAddress(stepData.mailingAddress)) return refuse('Please provide a valid mailing address.');
      const request = buildCreateSpaAppointmentRequest(stepData, values);
      if (!request) return;
      const result = await submit(request);
      if (result.kind !== 'refused') return;
      const message = formatEquinoxErrorMessage(getEquinoxSpaErrorMessage(result.error));
      events.error(ErrorEventName.SpaBookingFailed, { error: message });
      refuse(message);
    },
  });
  const { errors, isSubmitted } = useFormState({ control: form.control });
  const paymentMethodId = useWatch({ control: form.control, name: 'paymentMethodId' });
  const terms = useWatch({ control: form.control, name: 'terms' });

  function choosePayment(choice: PaymentChoice) {
    form.setValue('paymentMethodUuid', choice.paymentMethodUuid);
    form.setValue('paymentMethodBrand', choice.paymentMethodBrand);
    form.setValue('paymentMethodId', choice.paymentMethodId, { shouldValidate: isSubmitted });
    setPaymentChoice(choice);
  }
  const isCardLoading = usePaymentPrefill({
    selectedId: paymentMethodId,
    pick: ([first]) => first,
    onChoose: choosePayment,
  });

  if (!selectedService || !selectedDate || !selectedTime) return null;
  const { service, option, tierName, enhancements } = selectedService;
  const price = priceSpaService(selectedService);
  const total = toCurrencyString(price.total);
  const recovery = refusal && ownValue(REFUSALS, refusal.code);

  return (
    <CheckoutReviewContent
      title="Review and book"
      totalLabel="You pay"
      total={total}
      confirmLabel={price.total === 0 ? 'Book for free' : `Book for ${total}`}
      error={recovery?.message ?? firstFormError(errors) ?? error}
      recovery={recovery && { label: recovery.label, onPress: () => goToStep(recovery.step) }}
      isBusy={isSubmitting || isAddressLoading || isCardLoading}
      onConfirm={() => void form.submit()}
      onBack={() => {
        // The answer belongs on this page.
        if (!isSubmitting) goToPreviousStep();
      }}
    >
      <OpenAttemptNotice
        submission={lookUpOptions}
        noun="booking"
        advice="We’re checking with the spa. If you try again, you’ll only be booked and charged once."
      />
      <RowGroup>
        <ItemRow
          icon="calendar-blank-regular"
          title={`${formatCalendarDate(selectedDate, 'dddd, MMMM D')} at ${formatClockTime(selectedTime)}`}
          note={selectedPractitioner?.name ?? 'Any practitioner'}
        />
        <ItemRow icon="map-pin-regular" title={selectedLocation?.name ?? ''} note={selectedLocation?.region} />
      </RowGroup>
      <OrderSummarySection
        items={[
          {
            id: 'service',
            imageUrl: service.imageUrl,
            title: service.name,
            note: [`${option.minutes} min`, tierName].filter(Boolean).join(' · '),
            amount: toCurrencyString(option.price),
          },
          ...enhancements.map(({ id, name, price: extra }) => ({
            id: String(id),
            icon: 'plus-regular' as const,
            title: name,
            amount: toCurrencyString(extra),
          })),
        ]}
      />
      <OrderTotal
        rows={[
          { label: 'Subtotal', amount: toCurrencyString(price.subtotal) },
          ...(price.complimentary ? [{ label: COMPLIMENTARY, amount: toCurrencyString(-price.complimentary) }] : []),
          { label: 'Taxes', amount: toCurrencyString(price.taxes) },
        ]}
        totalLabel="Total"
        total={total}
      />
      <PaymentMethodSelector
        selectedId={paymentMethodId}
        error={errors.paymentMethodId?.message}
        onSelect={choosePayment}
      />
      <RowGroup title="Your details">
        <MailingAddress
          addressInfo={address}
          isLoading={isAddressLoading}
          isOpen={isEditingAddress}
          onToggle={() => setIsEditingAddress(!isEditingAddress)}
          onSave={setMailingAddress}
        />
      </RowGroup>
      <SpaTermsAndConditionsSection
        accepted={terms}
        errors={errors.terms}
        onChange={(accepted) => {
          form.setValue('terms', accepted, { shouldValidate: isSubmitted });
          setTerms(accepted);
        }}
      />
    </CheckoutReviewContent>
  );
}

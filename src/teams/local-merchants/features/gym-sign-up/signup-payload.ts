import { type CheckoutFormValues, getPaymentMethodPayload } from '@core/features/gym/checkout-form';
import { SignupPayloadError } from '@core/features/gym/errors';
import type { BenefitSelection, EquinoxSignupPayload } from '@core/features/gym/types';
import { normalizeState } from '@core/services/format/us-states';
import type { MailingAddressInfo } from './checkout/use-property-unit-address';
import type { SignUpMemberInfo } from './member-details';

interface Choices {
  startDate: string;
  benefitSelection?: BenefitSelection;
  memberInfo?: SignUpMemberInfo;
  /** Counts until the member has saved another one. */
  defaultDateOfBirth?: string;
  address?: MailingAddressInfo;
}

/** Throws one of the `SignupPayloadError`s when something is missing. */
export function buildSignupPayload(
  { facilityId, planId, paymentMethodId, paymentMethodUuid, paymentMethodBrand }: CheckoutFormValues,
  { startDate, benefitSelection, memberInfo, defaultDateOfBirth, address }: Choices,
): EquinoxSignupPayload {
  const paymentMethod = getPaymentMethodPayload(paymentMethodId, paymentMethodUuid, paymentMethodBrand);
  if (!paymentMethod) throw new Error(SignupPayloadError.PAYMENT_METHOD);
  if (!address) throw new Error(SignupPayloadError.ADDRESS);
  if (!benefitSelection) throw new Error(SignupPayloadError.BENEFIT);
  const { lineOne, lineTwo, city, state, zip } = address;
  return {
    facilityId,
    planId,
    startDate,
    complimentaryBenefitSelection: benefitSelection,
    paymentMethod,
    phoneNumber: memberInfo?.phone ?? '',
    dateOfBirth: memberInfo?.dateOfBirth ?? defaultDateOfBirth ?? '',
    address: {
      street: lineOne,
      ...(lineTwo && { lineTwo }),
      city,
      state: normalizeState(state),
      zip,
      country: 'US',
    },
  };
}

const REDACTED = 'REDACTED';

/** The only form of a sign-up that may go into a crash report. */
export const redactSignupPayload = ({
  facilityId,
  planId,
  startDate,
  complimentaryBenefitSelection,
  paymentMethod,
}: EquinoxSignupPayload) => ({
  facilityId,
  planId,
  startDate,
  complimentaryBenefitSelection,
  paymentMethod: {
    paymentType: paymentMethod.paymentType,
    paymentMethodId: REDACTED,
    ...(paymentMethod.uuid && { uuid: REDACTED }),
  },
  address: REDACTED,
});

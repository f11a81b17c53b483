import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { initialCheckoutFormValues } from '@core/features/gym/checkout-form';
import { normalizeDateOfBirth, normalizePhoneNumber } from '@core/features/gym/member-info';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { useSelector } from 'react-redux';
import type { PaymentChoice } from './checkout/use-payment-choice';
import type { MailingAddressInfo } from './checkout/use-property-unit-address';
import type { SignUpMemberInfo } from './member-details';

function useReviewDetailsState() {
  const { phoneNumber } = useContactDetails();
  const { firstName = '', lastName = '', dateOfBirth } = useSelector(idTokenInfoSelector);
  const [saved, setMemberInfo] = useState<SignUpMemberInfo>();
  const [address, setAddress] = useState<MailingAddressInfo>();
  const [paymentChoice, setPaymentChoice] = useState<PaymentChoice>();
  const [terms, setTerms] = useState(initialCheckoutFormValues.terms);
  const memberInfo = saved ?? { firstName, lastName, middleName: '', phone: normalizePhoneNumber(phoneNumber) };
  return {
    memberInfo,
    defaultDateOfBirth: normalizeDateOfBirth(dateOfBirth),
    setMemberInfo,
    address,
    setAddress,
    paymentChoice,
    setPaymentChoice,
    terms,
    setTerms,
  };
}

const ReviewDetailsContext = createContext<ReturnType<typeof useReviewDetailsState> | null>(null);

/** What the member enters on the review. It outlives the step, for a member who goes back to change the plan. */
export const ReviewDetailsProvider = ({ children }: { children: ReactNode }) => (
  <ReviewDetailsContext value={useReviewDetailsState()}>{children}</ReviewDetailsContext>
);

export function useReviewDetails() {
  const details = useContext(ReviewDetailsContext);
  if (!details) throw new Error('useReviewDetails must be used within a ReviewDetailsProvider');
  return details;
}

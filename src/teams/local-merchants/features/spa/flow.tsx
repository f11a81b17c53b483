import type { SelectedSpaService, SpaPractitioner, SpaTime } from '@core/features/spa/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { createContext, type ReactNode, useContext, useState } from 'react';
import type { SelectedLocation } from '../gym/flow/sign-up-data';
import { StepNavigationProvider, useEquinoxNavigation } from '../gym/flow/step-navigation';
import type { PaymentChoice } from '../gym-sign-up/checkout/use-payment-choice';
import type { MailingAddressInfo } from '../gym-sign-up/checkout/use-property-unit-address';
import type { SpaCheckoutFormValues, SpaCheckoutResult } from './checkout';

export const SPA_FLOW_STEPS = [
  'SELECT_LOCATION',
  'ADD_SERVICE',
  'SELECT_SPA_DAY',
  'REVIEW_AND_SIGNUP',
  'CHECKOUT_SUCCESS',
] as const;
export type SpaStep = (typeof SPA_FLOW_STEPS)[number];

/** What the steps have chosen so far. */
export interface SpaStepData {
  selectedLocation?: SelectedLocation;
  selectedService?: SelectedSpaService;
  selectedDate?: CalendarDate;
  selectedTime?: SpaTime;
  /** Undefined for any practitioner. */
  selectedPractitioner?: Pick<SpaPractitioner, 'id' | 'name'>;
  mailingAddress?: MailingAddressInfo;
  /** Kept for a member who goes back a step. */
  paymentChoice?: PaymentChoice;
  terms?: SpaCheckoutFormValues['terms'];
}

function useSpaBookingDataState() {
  const [stepData, setStepData] = useState<SpaStepData>({});
  const [checkoutResult, setCheckoutResult] = useState<SpaCheckoutResult>();
  const change = (changes: Partial<SpaStepData>) => setStepData((data) => ({ ...data, ...changes }));
  return {
    stepData,
    checkoutResult,
    setCheckoutResult,
    /** Another club has other treatments and times. */
    setSelectedLocation: (selectedLocation: SelectedLocation) =>
      setStepData((data) =>
        selectedLocation.id === data.selectedLocation?.id
          ? { ...data, selectedLocation }
          : { mailingAddress: data.mailingAddress, paymentChoice: data.paymentChoice, selectedLocation },
      ),
    /** A treatment of another length fits other times, and not everyone gives every treatment. */
    setSelectedService: (selectedService: SelectedSpaService) =>
      change({
        selectedService,
        ...(selectedService.option.id !== stepData.selectedService?.option.id && { selectedTime: undefined }),
        ...(selectedService.service.id !== stepData.selectedService?.service.id && { selectedPractitioner: undefined }),
      }),
    /** Whoever looks for a day with their practitioner keeps them. */
    setSelectedDate: (selectedDate: CalendarDate) =>
      change({ selectedDate, ...(selectedDate !== stepData.selectedDate && { selectedTime: undefined }) }),
    /** The time stays: the new one may have it too. */
    setSelectedPractitioner: (selectedPractitioner: SpaStepData['selectedPractitioner']) =>
      change({ selectedPractitioner }),
    setSelectedTime: (selectedTime: SpaTime | undefined) => change({ selectedTime }),
    setMailingAddress: (mailingAddress: MailingAddressInfo) => change({ mailingAddress }),
    setPaymentChoice: (paymentChoice: PaymentChoice) => change({ paymentChoice }),
    setTerms: (terms: SpaStepData['terms']) => change({ terms }),
    resetData() {
      setStepData({});
      setCheckoutResult(undefined);
    },
  };
}

const SpaBookingDataContext = createContext<ReturnType<typeof useSpaBookingDataState> | null>(null);

export const SpaBookingDataProvider = ({ children }: { children: ReactNode }) => (
  <SpaBookingDataContext value={useSpaBookingDataState()}>{children}</SpaBookingDataContext>
);

export function useSpaBookingData() {
  const data = useContext(SpaBookingDataContext);
  if (!data) throw new Error('useSpaBookingData must be used within a SpaBookingDataProvider');
  return data;
}

export interface SpaBookingStateValue {
  hasPaymentMethod: boolean;
  /** Returns the booking to its first step and clears what was chosen. */
  resetState: () => void;
}

export const SpaBookingStateContext = createContext<SpaBookingStateValue | null>(null);

export function SpaBookingStateProvider({ children }: { children: ReactNode }) {
  const { resetNavigation } = useEquinoxNavigation();
  const { resetData } = useSpaBookingData();
  const { allCreditCards, bankAccounts, hasThirdPartyCards } = useWallet();
  const value: SpaBookingStateValue = {
    hasPaymentMethod: allCreditCards.length > 0 || (bankAccounts?.length ?? 0) > 0 || hasThirdPartyCards,
    resetState() {
      resetNavigation();
      resetData();
    },
  };
  return <SpaBookingStateContext value={value}>{children}</SpaBookingStateContext>;
}

export function useSpaBookingState() {
  const state = useContext(SpaBookingStateContext);
  if (!state) throw new Error('useSpaBookingState must be used within a SpaBookingStateProvider');
  return state;
}

export const SpaFlowProvider = ({ children }: { children: ReactNode }) => (
  <StepNavigationProvider steps={SPA_FLOW_STEPS}>
    <SpaBookingDataProvider>
      <SpaBookingStateProvider>{children}</SpaBookingStateProvider>
    </SpaBookingDataProvider>
  </StepNavigationProvider>
);

/** The booking of the nearest `SpaFlowProvider`: its step, its choices, and the ways to change both. */
export const useSpaFlow = () => ({ ...useSpaBookingData(), ...useEquinoxNavigation<SpaStep>() });

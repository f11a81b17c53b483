import type { BlacklaneCheckoutPassenger, BlacklaneCheckoutState } from '@travel/blacklane/types';
import { useReducer, useState } from 'react';

export const makeEmptyPassenger = (): BlacklaneCheckoutPassenger => ({
  firstName: '',
  lastName: '',
  email: '',
  phoneCountryCode: '+1',
  phoneNumber: '',
  weight: '',
});

export const initialCheckoutState: BlacklaneCheckoutState = {
  passengers: [makeEmptyPassenger()],
  flight: null,
  selectedVehicleId: null,
  paymentMethodId: null,
  appliedCredits: {},
  termsAccepted: false,
};

export type CheckoutAction =
  | { type: 'SET_PASSENGER'; index: number; patch: Partial<BlacklaneCheckoutPassenger> }
  | { type: 'ADD_PASSENGER' }
  | { type: 'REMOVE_PASSENGER'; index: number }
  | { type: 'SET_FLIGHT'; flightNumber: string | null }
  | { type: 'SELECT_VEHICLE'; id: string }
  | { type: 'SET_PAYMENT_METHOD'; id: string }
  | { type: 'SET_CREDITS'; patch: BlacklaneCheckoutState['appliedCredits'] }
  | { type: 'SET_TERMS_ACCEPTED'; value: boolean }
  | { type: 'RESET' };

export function checkoutReducer(state: BlacklaneCheckoutState, action: CheckoutAction): BlacklaneCheckoutState {
  const { passengers } = state;
  switch (action.type) {
    case 'SET_PASSENGER': {
      const { index, patch } = action;
      if (!passengers[index]) return state;
      return { ...state, passengers: passengers.map((one, at) => (at === index ? { ...one, ...patch } : one)) };
    }
    case 'ADD_PASSENGER':
      return { ...state, passengers: [...passengers, makeEmptyPassenger()] };
    case 'REMOVE_PASSENGER':
      if (passengers.length <= 1) return state;
      return { ...state, passengers: passengers.filter((_, at) => at !== action.index) };
    case 'SET_FLIGHT':
      return { ...state, flight: action.flightNumber };
    case 'SELECT_VEHICLE':
      return { ...state, selectedVehicleId: action.id };
    case 'SET_PAYMENT_METHOD':
      return { ...state, paymentMethodId: action.id };
    case 'SET_CREDITS':
      return { ...state, appliedCredits: { ...state.appliedCredits, ...action.patch } };
    case 'SET_TERMS_ACCEPTED':
      return { ...state, termsAccepted: action.value };
    case 'RESET':
      return initialCheckoutState;
    default:
      return state;
  }
}

/** The choices of one checkout, for as long as its screen is open. */
export function useCheckoutState(known: Partial<BlacklaneCheckoutState>) {
  const [state, dispatch] = useReducer(checkoutReducer, { ...initialCheckoutState, ...known });
  const [actions] = useState(() => ({
    setPassenger: (index: number, patch: Partial<BlacklaneCheckoutPassenger>) =>
      dispatch({ type: 'SET_PASSENGER', index, patch }),
    addPassenger: () => dispatch({ type: 'ADD_PASSENGER' }),
    removePassenger: (index: number) => dispatch({ type: 'REMOVE_PASSENGER', index }),
    setFlight: (flightNumber: string | null) => dispatch({ type: 'SET_FLIGHT', flightNumber }),
    selectVehicle: (id: string) => dispatch({ type: 'SELECT_VEHICLE', id }),
    setPaymentMethod: (id: string) => dispatch({ type: 'SET_PAYMENT_METHOD', id }),
    setCredits: (patch: BlacklaneCheckoutState['appliedCredits']) => dispatch({ type: 'SET_CREDITS', patch }),
    setTermsAccepted: (value: boolean) => dispatch({ type: 'SET_TERMS_ACCEPTED', value }),
  }));
  return { state, actions };
}

export type CheckoutActions = ReturnType<typeof useCheckoutState>['actions'];

/*
 * Keeps the step of the sheet together with the kind of change. Choosing a kind opens the form,
 * while a cancellation leaves the kind as it is.
 */
import { FlightChangeStep, type FlightChangeType } from '@travel/flights/change/enums';
import { useState } from 'react';

/** The steps of the sheet that manages a booking. */
export function useFlightChangeSetup() {
  const [step, setStep] = useState<FlightChangeStep>(FlightChangeStep.MODIFY_SELECTION);
  const [changeType, setChangeType] = useState<FlightChangeType>();
  return {
    step,
    changeType,
    selectFlightChangeType(type: FlightChangeType) {
      setChangeType(type);
      setStep(FlightChangeStep.MODIFY_FORM);
    },
    startCancellation: () => setStep(FlightChangeStep.CANCELLATION),
    // Clears the kind too, so the selection starts without an earlier choice.
    onGoBack() {
      setStep(FlightChangeStep.MODIFY_SELECTION);
      setChangeType(undefined);
    },
  };
}

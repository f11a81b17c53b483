import { renderScreen } from '@app/navigation/test-support';
import { EquinoxStep } from '@core/features/gym/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, screen } from '@testing-library/react';
import { FLOW_STEPS, useEquinoxFlow } from '../../gym/flow/flow';
import { EquinoxSignUpDataProvider } from '../../gym/flow/sign-up-data';
import { StepNavigationProvider } from '../../gym/flow/step-navigation';
import { SelectBonusStep } from './SelectBonusStep';

function Steps() {
  const { step, goToStep } = useEquinoxFlow();
  if (step === EquinoxStep.SELECT_BONUS) return <SelectBonusStep />;
  return <button type="button" aria-label={step} onClick={() => goToStep(EquinoxStep.SELECT_BONUS)} />;
}

const SignUp = () => (
  <StepNavigationProvider steps={FLOW_STEPS}>
    <EquinoxSignUpDataProvider>
      <Steps />
    </EquinoxSignUpDataProvider>
  </StepNavigationProvider>
);

test('another bonus stays chosen when the member goes back to correct the club or the date', async () => {
  const fetcher = { get: async () => ({ data: {} }) };
  renderScreen(createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra), { SignUp });
  const press = async (name: RegExp | string) => {
    const target = await screen.findByLabelText(name);
    await act(async () => fireEvent.click(target));
  };
  await press(EquinoxStep.SELECT_LOCATION);
  await press(/^10,000 Zelk Points/);
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  await press(EquinoxStep.REVIEW_AND_SIGNUP);
  await press(/^Personal training/);
  await press('Back');
  await press(EquinoxStep.SELECT_LOCATION);
  expect((await screen.findByLabelText(/^Personal training/)).getAttribute('aria-checked')).toBe('true');
});

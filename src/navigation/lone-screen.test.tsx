/*
 * Covers the two ends of a sign-in that starts from a form: the form keeps its contents, and a
 * form left alone on the stack still has a way back. Both tests drive a small stack with
 * rootRouter through the shared navigationRef, which the app's own navigation helpers act on.
 */
import { openSuccessTarget } from '@app/teams/platform/features/sign-in/success-target';
import { askToSignIn, navigationRef } from '@core/services/navigation/navigation-ref';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { createStack } from './create-stack';
import { rootRouter } from './root-router';

const Stack = createStack();
const leave = { goBack: () => {}, backButton: () => {}, pageArrow: () => {} };

/**
 * Hands its three ways back to the test through leave, since hooks can only be called while a
 * component renders. Each render writes them again, so they belong to the current step. At step 2
 * useStepBack is switched on and leads to step 1; there it is off, and the next call leaves the
 * form.
 */
function Form() {
  const [step, setStep] = useState(2);
  useStepBack(step > 1, () => setStep(step - 1));
  leave.goBack = useZelkNavigation().goBack;
  leave.backButton = useNavigationGoBack();
  leave.pageArrow = useGoBack();
  return `Step ${step}`;
}

test.each(['goBack', 'backButton', 'pageArrow'] as const)(
  'a form that stands alone, as after a sign-in, leads back a step, then home: %s',
  (way) => {
    // The initial state holds Form alone, so there is no route beneath it that an ordinary step
    // back could reach.
    const { container } = render(
      <NavigationContainer ref={navigationRef} initialState={{ routes: [{ name: 'Form' }] }}>
        <Stack.Navigator UNSTABLE_router={rootRouter}>
          <Stack.Screen name="HomeTabs">{() => null}</Stack.Screen>
          <Stack.Screen name="Form" component={Form} />
        </Stack.Navigator>
      </NavigationContainer>,
    );
    expect(container.textContent).toContain('Step 2');
    act(() => leave[way]());
    expect(container.textContent).toContain('Step 1');
    act(() => leave[way]());
    expect(navigationRef.getRootState()?.routes).toEqual([expect.objectContaining({ name: 'HomeTabs' })]);
  },
);

test('a guest who signs in from a form finds there what they have typed', async () => {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator UNSTABLE_router={rootRouter}>
        <Stack.Screen name="HomeTabs">{() => null}</Stack.Screen>
        <Stack.Screen name="HotelSearch">{() => <input aria-label="Where to?" />}</Stack.Screen>
        <Stack.Screen name="LoginPrompt">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.navigate('HotelSearch'));
  fireEvent.change(screen.getByLabelText('Where to?'), { target: { value: 'Paris' } });
  act(askToSignIn);
  // The prompt carries the name of the screen to open afterwards, and the test passes it on just
  // as it came.
  const prompt = navigationRef.getCurrentRoute() as { params: { successParams: { screenName: string } } };
  await act(() => openSuccessTarget(prompt.params.successParams));
  // HomeTabs lay beneath the form and LoginPrompt above it. Both are gone, and the form stands
  // alone as in the test before.
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HotelSearch']);
  // The input keeps its text in the page only, so Paris survives only if the same route stayed
  // mounted. A new HotelSearch would come up empty.
  expect(screen.getByLabelText<HTMLInputElement>('Where to?').value).toBe('Paris');
});

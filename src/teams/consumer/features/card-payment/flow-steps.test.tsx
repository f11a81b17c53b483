import { createStack } from '@app/navigation/create-stack';
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { fireEvent, screen } from '@testing-library/react';
import { createContext, useContext } from 'react';
import { useBindOnFocus, useStepNavigation } from './flow-steps';

const Stack = createStack();
const FlowContext = createContext({} as ReturnType<typeof useStepNavigation>);

function Step() {
  useBindOnFocus(useContext(FlowContext).bind);
  return null;
}

function Flow() {
  const steps = useStepNavigation();
  return (
    <FlowContext value={steps}>
      <button type="button" onClick={() => steps.goTo('Review')}>
        Continue
      </button>
      <button type="button" onClick={() => steps.endAt('Success')}>
        Pay
      </button>
      <Stack.Navigator>
        {['Amount', 'Review', 'Success'].map((name) => (
          <Stack.Screen key={name} name={name} component={Step} />
        ))}
      </Stack.Navigator>
    </FlowContext>
  );
}

test('the result of a flow takes the place of its steps in the same stack, which the browser’s Back goes by', () => {
  renderScreen(createAppStore({} as ThunkExtra), { Flow });
  const getOpen = () => navigationRef.getRootState()?.routes[0]?.state;
  fireEvent.click(screen.getByText('Continue'));
  expect(getOpen()).toMatchObject({ routes: [{ name: 'Amount' }, { name: 'Review' }] });
  const { key } = getOpen() ?? {};
  fireEvent.click(screen.getByText('Pay'));
  expect(getOpen()).toMatchObject({ key, index: 0, routes: [{ name: 'Success' }] });
});

import type { RouteParamMap, ScreenProps } from '@core/services/navigation/route-params';
import type { ComponentType, JSXElementConstructor } from 'react';
import { createStack } from './create-stack';

/**
 * A nested stack for the steps of one flow, such as a checkout; it starts at the first step. The flow is a single
 * route of the root stack, so its steps can share providers and close together. Each step's name must be in
 * `RouteParamMap`. Call it at module level:
 *
 *     const Steps = createFlowStack({ ChooseGift: ChooseGiftScreen, ReviewGift: ReviewGiftScreen });
 *     export default () => <GiftProvider><Steps /></GiftProvider>;
 */
export function createFlowStack(steps: { [Name in keyof RouteParamMap]?: JSXElementConstructor<ScreenProps<Name>> }) {
  const Stack = createStack();
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each flow, when its module loads.
  return function FlowStack() {
    return (
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        {Object.entries(steps).map(([name, step]) => (
          <Stack.Screen key={name} name={name} component={step as ComponentType} />
        ))}
      </Stack.Navigator>
    );
  };
}

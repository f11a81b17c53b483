import {
  createNavigatorFactory,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import type * as phone from './create-stack';
import { StackView } from './web/StackView';

function StackNavigator(props: object) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props as never);
  return render(<StackView state={state as StackNavigationState<ParamListBase>} descriptors={descriptors as never} />);
}

/** A stack navigator that draws its screens as layers of the page, with the native stack's API. */
export const createStack = createNavigatorFactory(StackNavigator) as unknown as typeof phone.createStack;

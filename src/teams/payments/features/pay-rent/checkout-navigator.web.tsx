import { StackView } from '@app/navigation/web/StackView';
import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/native';

type State = StackNavigationState<ParamListBase>;
type Props = DefaultNavigatorOptions<ParamListBase, undefined, State, object, Record<never, never>, unknown> &
  StackRouterOptions;

function StackNavigator(props: Props) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props as never);
  return render(<StackView state={state as State} descriptors={descriptors as never} />);
}

/** The steps of one payment, drawn as the root's own screens are. */
export const CheckoutNavigator = createNavigatorFactory(StackNavigator)() as unknown as {
  Navigator: typeof StackNavigator;
  Screen: (props: Record<string, unknown>) => null;
};

import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { aroundScreens } from './around-screens';
import { rootRouter } from './root-router';
import type { RootStackProps } from './stack-types';

const Stack = createNativeStackNavigator();

/** The phone's own stack. */
export function RootStack(props: RootStackProps) {
  return (
    <Stack.Navigator initialRouteName="HomeTabs" UNSTABLE_router={rootRouter} {...(aroundScreens(props) as object)}>
      {props.screens.map(({ name, component, getComponent, getId }) => (
        <Stack.Screen
          key={name}
          name={name}
          {...((getComponent ? { getComponent } : { component }) as { getComponent: never })}
          getId={getId as never}
        />
      ))}
    </Stack.Navigator>
  );
}

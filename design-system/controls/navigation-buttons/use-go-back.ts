import { NavigationContext, type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native';
import { useContext } from 'react';

type Navigation = Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack' | 'dispatch' | 'getParent'>;

function outermost(navigation: Navigation): Navigation {
  const parent = navigation.getParent();
  return parent ? outermost(parent) : navigation;
}

/** Goes back one screen. A screen that stands alone, as after a link, leads home: the root has the home tabs follow it. */
export function useGoBack() {
  const navigation = useContext(NavigationContext) as Navigation | undefined;
  return () => {
    if (!navigation) return;
    if (navigation.canGoBack()) navigation.goBack();
    else outermost(navigation).dispatch(StackActions.pop());
  };
}

import { CommonActions, NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useContext } from 'react';

const HOME = CommonActions.reset({ index: 0, routes: [{ name: 'HomeTabs' }] });

type Navigation = Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack' | 'dispatch' | 'getParent'>;

function outermost(navigation: Navigation): Navigation {
  const parent = navigation.getParent();
  return parent ? outermost(parent) : navigation;
}

/** Goes back one screen. A screen that stands alone, as after a link, leads home. */
export function useGoBack() {
  const navigation = useContext(NavigationContext) as Navigation | undefined;
  return () => {
    if (!navigation) return;
    if (navigation.canGoBack()) navigation.goBack();
    else outermost(navigation).dispatch(HOME);
  };
}

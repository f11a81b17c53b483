import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { TAB_BAR_HEIGHT } from './tabs';

/** 0 outside a tab navigator. */
export function useBottomTabBarHeight(): number {
  let navigation = useContext(NavigationContext);
  while (navigation && navigation.getState()?.type !== 'tab') navigation = navigation.getParent();
  return navigation ? TAB_BAR_HEIGHT : 0;
}

import type { PlainRouteName } from '@core/services/navigation/route-params';
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

/** Replaces this screen. For a receipt that a link or a reload opened, with nothing to show. */
export function Redirect({ to }: { to: PlainRouteName }) {
  const navigation = useNavigation();
  useEffect(() => navigation.dispatch(StackActions.replace(to)), [navigation, to]);
  return null;
}

import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

/** A step of the checkout that was named from outside it: it opens where the other steps are. */
export default function StepOfCheckout() {
  const navigation = useNavigation();
  const { name: screen } = useRoute();
  useEffect(() => {
    navigation.dispatch(StackActions.replace('CheckoutV2Stack', { screen }));
  }, [navigation, screen]);
  return null;
}

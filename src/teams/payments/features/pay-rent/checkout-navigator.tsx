import { createNativeStackNavigator } from '@react-navigation/native-stack';

/** The steps of one payment, on the phone's own stack. */
export const CheckoutNavigator = createNativeStackNavigator();

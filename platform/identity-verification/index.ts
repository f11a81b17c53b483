import { Alert } from 'react-native';
import { makeStandIn } from './stand-in';

export const identityVerificationKit = makeStandIn(
  (question) =>
    new Promise((resolve) => {
      Alert.alert(question, undefined, [
        { text: 'No', style: 'cancel', onPress: () => resolve(false) },
        { text: 'Yes', onPress: () => resolve(true) },
      ]);
    }),
);

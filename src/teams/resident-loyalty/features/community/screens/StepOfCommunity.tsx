import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

/** A community screen that was opened from outside: it opens where the others are. */
export default function StepOfCommunity() {
  const navigation = useNavigation();
  const { name: screen, params } = useRoute();
  useEffect(() => {
    navigation.dispatch(StackActions.replace('CommunityPostsStack', { screen, params }));
  }, [navigation, screen, params]);
  return null;
}

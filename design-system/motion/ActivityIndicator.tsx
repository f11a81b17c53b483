import { type ActivityIndicatorProps, Platform, ActivityIndicator as Spinner } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';

/** iPhones have a spinner that suits every page; the other platforms' own color belongs to no theme. */
export default function ActivityIndicator(props: ActivityIndicatorProps) {
  const { contentPrimary } = useZelkTheme();
  if (Platform.OS === 'ios') return <Spinner {...props} />;
  return <Spinner accessibilityLabel="Loading" color={contentPrimary} {...props} />;
}

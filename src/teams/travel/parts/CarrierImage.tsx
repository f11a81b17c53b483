import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { CoreImage } from '@kit/images/CoreImage';
import { StyleSheet, View } from 'react-native';

interface CarrierImageProps {
  url?: string;
  width: number;
  height: number;
  backgroundColor?: string;
}

const LIGHT_BACKGROUND = '#FFFFFF';

/** An airline's logo. Logos are drawn for a light background, so the box is light in dark mode too. */
export const CarrierImage = withErrorBoundary(
  ({ url, width, height, backgroundColor = LIGHT_BACKGROUND }: CarrierImageProps) => (
    <View style={[styles.logo, { backgroundColor }]}>
      <CoreImage source={url ? { uri: url } : undefined} style={{ width, height }} alt="" />
    </View>
  ),
  () => <View />,
);

const styles = StyleSheet.create({
  logo: { padding: 4, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
});

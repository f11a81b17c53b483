import { StyleSheet, View, type ViewProps } from 'react-native';

/** Content with the fixed soft drop shadow of older screens. */
export function ShadowWrapper({ style, ...rest }: ViewProps) {
  return <View {...rest} style={[style, styles.shadow]} />;
}

const styles = StyleSheet.create({
  shadow: {
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.12,
    shadowRadius: 8,
    elevation: 2,
  },
});

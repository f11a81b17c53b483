import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';

export interface RowProps extends ViewProps {
  alignItems?: ViewStyle['alignItems'];
  justifyContent?: ViewStyle['justifyContent'];
}

export function Row({ alignItems = 'center', justifyContent, style, ...rest }: RowProps) {
  return <View {...rest} style={[styles.row, { alignItems, justifyContent }, style]} />;
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });

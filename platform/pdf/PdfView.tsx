import { StyleSheet, View } from 'react-native';
import Pdf from 'react-native-pdf';
import type { PdfViewProps } from './types';

export const PdfView = ({ file, accessibilityLabel, zoom = 1, onLoad, onError, style }: PdfViewProps) => (
  <View accessibilityLabel={accessibilityLabel} style={[styles.fill, style]}>
    <Pdf
      source={{ uri: file.uri }}
      scale={zoom}
      fitPolicy={0}
      trustAllCerts={false}
      onLoadComplete={(pageCount) => onLoad?.(pageCount)}
      onError={onError}
      style={styles.fill}
    />
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1, backgroundColor: 'transparent' } });

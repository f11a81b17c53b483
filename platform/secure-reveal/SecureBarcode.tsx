import { useSyncExternalStore } from 'react';
import { Text, View } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { drawBarcode } from './draw-barcode';
import { readLabel, subscribeLabel } from './stand-in';
import type { SecureBarcodeProps } from './types';

const MASKED_IN_REPLAY = { fsClass: 'fs-exclude' };

export function SecureBarcode({ cardRef, field, symbology, unavailable, height, testID }: SecureBarcodeProps) {
  const text = useSyncExternalStore(subscribeLabel, () => readLabel({ cardRef, field }));
  const xml = text && drawBarcode(symbology, text);
  return (
    <View {...MASKED_IN_REPLAY} accessible role="img" aria-label="Barcode" testID={testID} style={{ height }}>
      {xml ? <SvgXml xml={xml} width="100%" height="100%" /> : text && <Text>{unavailable}</Text>}
    </View>
  );
}

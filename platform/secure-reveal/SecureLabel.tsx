import { useSyncExternalStore } from 'react';
import { Text } from 'react-native';
import { readLabel, subscribeLabel } from './stand-in';
import type { SecureLabelProps } from './types';

const MASKED_IN_REPLAY = { fsClass: 'fs-exclude' };

export function SecureLabel({ cardRef, field, placeholder, style, testID }: SecureLabelProps) {
  const text = useSyncExternalStore(subscribeLabel, () => readLabel({ cardRef, field }));
  return (
    // A screen reader would say numbers in the thousands.
    <Text {...MASKED_IN_REPLAY} accessibilityLabel={text && [...text].join(' ')} style={style} testID={testID}>
      {text ?? placeholder}
    </Text>
  );
}

import { useSyncExternalStore } from 'react';
import { Text } from 'react-native';
import { readLabel, subscribeLabel } from './stand-in';
import type { SecureLabelProps } from './types';

const MASKED_IN_REPLAY = { fsClass: 'fs-exclude' };

export function SecureLabel({ cardRef, field, placeholder, style, testID }: SecureLabelProps) {
  const text = useSyncExternalStore(subscribeLabel, () => readLabel({ cardRef, field }));
  return (
    <Text {...MASKED_IN_REPLAY} style={style} testID={testID}>
      {text ?? placeholder}
    </Text>
  );
}

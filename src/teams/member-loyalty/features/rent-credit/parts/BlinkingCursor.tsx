import { useInterval } from '@core/services/utilities/use-interval';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

export function BlinkingCursor() {
  const [visible, setVisible] = useState(true);
  useInterval(() => setVisible((was) => !was), 500);
  return <Box bg={visible ? 'element/foreground/content/on-surface' : undefined} style={styles.cursor} />;
}

const styles = StyleSheet.create({ cursor: { width: 1, height: '75%', marginLeft: 2 } });

import { Children, isValidElement, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Box } from '../../styles/Box';

/**
 * Buttons of about one width side by side; give them `behavior="fill"`. Where their labels don't fit, as on a small phone or
 * in large text, each gets a line of its own.
 */
export const ButtonRow = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="flex-end" gap="between-md">
    {Children.toArray(children).map((button, index) => (
      // The gap is for the reason why the button is off.
      <Box key={isValidElement(button) ? button.key : index} gap="between-sm" style={styles.button}>
        {button}
      </Box>
    ))}
  </Box>
);

const styles = StyleSheet.create({ button: { flexGrow: 1, flexShrink: 1, minWidth: '47%' } });

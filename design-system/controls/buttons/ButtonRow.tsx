import { Children, cloneElement, isValidElement, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Box } from '../../styles/Box';
import type { ButtonProps } from './Button';

/**
 * Buttons of about one width side by side. Where their labels don't fit, as on a small phone or in large text, each gets a
 * line of its own.
 */
export const ButtonRow = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="flex-end" gap="between-md">
    {Children.toArray(children).map(
      (button) =>
        isValidElement<Pick<ButtonProps, 'style'>>(button) && (
          // The gap is for the reason why the button is off.
          <Box key={button.key} gap="between-sm" style={styles.column}>
            {cloneElement(button, { style: styles.button })}
          </Box>
        ),
    )}
  </Box>
);

const styles = StyleSheet.create({
  column: { flexGrow: 1, flexShrink: 1, minWidth: '47%' },
  /** Phones take a width of 100% for that of the line, which would leave no room for the other button. */
  button: { width: 'auto', alignSelf: 'stretch' },
});

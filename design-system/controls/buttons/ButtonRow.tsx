import { Children, isValidElement, type ReactNode } from 'react';
import { Box } from '../../styles/Box';
import { useWordsWidth } from '../../typography/larger-text';

/** Buttons of one width side by side; give them `behavior="fill"`. In large text, each gets a line of its own. */
export function ButtonRow({ children }: { children: ReactNode }) {
  const minWidth = useWordsWidth();
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="flex-end" gap="between-md">
      {Children.toArray(children).map((button, index) => (
        // The gap is for the reason why the button is off.
        <Box key={isValidElement(button) ? button.key : index} flex={1} gap="between-sm" style={{ minWidth }}>
          {button}
        </Box>
      ))}
    </Box>
  );
}

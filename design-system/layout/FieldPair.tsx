import { Children, type ReactNode } from 'react';
import { Box } from '../styles/Box';
import { useWordsWidth } from '../typography/larger-text';

/** What a field's padding and the button that empties it take of its words' width. */
const FIELD_EDGES = 60;

/** Two short fields side by side, such as state and ZIP code. Where larger text leaves them no room, one goes below. */
export function FieldPair({ children }: { children: ReactNode }) {
  const minWidth = useWordsWidth(FIELD_EDGES);
  return (
    <Box flexDirection="row" flexWrap="wrap" gap="between-md">
      {Children.map(children, (field) => (
        <Box flex={1} style={{ minWidth }}>
          {field}
        </Box>
      ))}
    </Box>
  );
}

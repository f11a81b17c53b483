import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Box } from '@kit/styles/Box';
import { createContext, use } from 'react';

/** The heading beside the arrows. A feed has many rows, and a screen reader says whose arrow it is at. */
export const RowHeadingContext = createContext<string | undefined>(undefined);

/** An arrow without a handler is disabled. */
export function Arrows({ onPrevious, onNext }: { onPrevious?: () => void; onNext?: () => void }) {
  const shared = { size: 'XS', color: 'secondary', accessibilityHint: use(RowHeadingContext) } as const;
  return (
    <Box flexDirection="row" gap="between-md">
      <ButtonIcon
        {...shared}
        icon="caret-left-bold"
        aria-label="Previous"
        isDisabled={!onPrevious}
        onPress={onPrevious}
      />
      <ButtonIcon {...shared} icon="caret-right-bold" aria-label="Next" isDisabled={!onNext} onPress={onNext} />
    </Box>
  );
}

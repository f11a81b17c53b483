import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Box } from '@kit/styles/Box';

/** An arrow without a handler is disabled. */
export const Arrows = ({ onPrevious, onNext }: { onPrevious?: () => void; onNext?: () => void }) => (
  <Box flexDirection="row" gap="between-md">
    <ButtonIcon
      icon="caret-left-bold"
      size="XS"
      color="secondary"
      aria-label="Previous"
      isDisabled={!onPrevious}
      onPress={onPrevious}
    />
    <ButtonIcon
      icon="caret-right-bold"
      size="XS"
      color="secondary"
      aria-label="Next"
      isDisabled={!onNext}
      onPress={onNext}
    />
  </Box>
);

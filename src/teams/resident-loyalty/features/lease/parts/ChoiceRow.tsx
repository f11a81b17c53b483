import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';

interface Props {
  isSelected: boolean;
  isDisabled?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** One card of a radio group. Its texts are its name. */
export function ChoiceRow({ isSelected, isDisabled, onPress, children }: Props) {
  return (
    <PressTarget role="radio" aria-checked={isSelected} isDisabled={isDisabled} onPress={onPress}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="between-md"
        p="padding-2xl"
        radius="radius-lg"
        borderWidth="stroke-sm"
        bg="element/background/surface"
        borderColor={isSelected ? 'action/foreground/contour/outline-primary' : 'element/foreground/contour/divider'}
      >
        <Box flex={1} gap="between-2xs">
          {children}
        </Box>
        <Box>
          <Radio isSelected={isSelected} removePadding />
        </Box>
      </Box>
    </PressTarget>
  );
}

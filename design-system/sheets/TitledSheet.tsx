import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { Secondary } from '../screen/text';
import { Box } from '../styles/Box';
import { Heading } from '../typography/families';
import type { SheetProps } from './core/types';
import { SheetPartial } from './SheetPartial';

export interface TitledSheetProps extends SheetProps {
  title?: string;
  description?: string;
  /** Adds a close button beside the title. */
  close?: () => void;
}

/** A `SheetPartial` with a title above its content. */
export const TitledSheet = ({ title, description, close, children, ...sheet }: TitledSheetProps) => (
  <SheetPartial accessibilityLabel={title} {...sheet}>
    <Box gap="between-lg" pt="padding-md">
      <Box flexDirection="row" alignItems="flex-start" gap="between-md">
        <Box flex={1} gap="between-2xs">
          <Heading.Md>{title}</Heading.Md>
          <Secondary.Sm>{description}</Secondary.Sm>
        </Box>
        {close && <ButtonIcon icon="x-bold" color="secondary" accessibilityLabel="Close" onPress={close} />}
      </Box>
      {children}
    </Box>
  </SheetPartial>
);

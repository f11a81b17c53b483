import { moveFocusByArrows } from '@kit/controls/press/arrow-keys';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';

interface ContainerProps {
  isSelected: boolean;
  onPress: () => void;
  children: ReactNode;
}

export function BillPayMethodOptionContainer({ isSelected, onPress, children }: ContainerProps) {
  const styles = useThemedStyles(optionStyles);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.option, isSelected && styles.selected]}
    >
      {children}
    </PressTarget>
  );
}

interface Look {
  iconName?: IconToken;
  iconComponent?: ReactNode;
  label: string;
  note?: string;
}

export const BillPayMethodOption = ({
  iconName,
  iconComponent,
  label,
  note,
  ...container
}: Look & Omit<ContainerProps, 'children'>) => (
  <BillPayMethodOptionContainer {...container}>
    {iconComponent ?? (
      <Box bg="element/background/container-high" p="padding-xl" radius="radius-xs">
        {iconName && <Icon token={iconName} size="content-xl" />}
      </Box>
    )}
    <Box flex={1} gap="between-3xs">
      <Label.Lg>{label}</Label.Lg>
      {note && <Secondary.Xs>{note}</Secondary.Xs>}
    </Box>
  </BillPayMethodOptionContainer>
);

interface ListProps<Option> {
  label: string;
  options: (Look & { option: Option })[];
  selectedOption?: Option;
  onSelect: (option: Option) => void;
}

export function BillPayOptionList<Option extends string>({
  label,
  options,
  selectedOption,
  onSelect,
}: ListProps<Option>) {
  return (
    <Box role="radiogroup" aria-label={label} gap="between-md" {...moveFocusByArrows()}>
      {options.map(({ option, ...look }) => (
        <BillPayMethodOption
          key={option}
          {...look}
          isSelected={option === selectedOption}
          onPress={() => onSelect(option)}
        />
      ))}
    </Box>
  );
}

const optionStyles = createThemedStyleSheet({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  selected: { borderColor: 'theme:element/foreground/content/on-surface' },
});

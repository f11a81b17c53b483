import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useTextScale } from '@kit/typography/text-scale';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Of "Depart" in the usual size. */
const WORD_WIDTH = 42;
const PADDING_AND_ICON = 64;

interface TravelSearchInputProps {
  label: string;
  /** Shown in a lighter color while there is no `value`. */
  placeholder?: string;
  value?: string;
  icon?: IconToken;
  disabled?: boolean;
  /** Shares its row with another field. */
  hasSibling?: boolean;
  /** Leaves room for the `SwapButton` that lies over its end. */
  hasSwapButton?: boolean;
  onPress: () => void;
}

/** A field that opens a picker. */
export function TravelSearchInput({
  label,
  value,
  placeholder = 'Select',
  icon,
  disabled = false,
  hasSibling = false,
  hasSwapButton = false,
  onPress,
}: TravelSearchInputProps) {
  // With larger text, a field that has no room beside its sibling goes below.
  const half = { flex: 1, minWidth: PADDING_AND_ICON + WORD_WIDTH * useTextScale() };
  return (
    <PressTarget
      role="button"
      isDisabled={disabled}
      onPress={onPress}
      style={[styles.input, hasSibling && half, disabled && styles.disabled]}
      pressedStyle={styles.pressed}
    >
      {icon && <Icon token={icon} size="content-sm" color={SECONDARY_COLOR} />}
      <View style={[styles.text, hasSwapButton && styles.besideSwap]}>
        <Secondary.Xs numberOfLines={2}>{label}</Secondary.Xs>
        <Strong.Xxs numberOfLines={2} color={value ? undefined : SECONDARY_COLOR}>
          {value || placeholder}
        </Strong.Xxs>
      </View>
    </PressTarget>
  );
}

const FieldBox = ({ children, isRow }: { children: ReactNode; isRow?: boolean }) => (
  <Box
    bg="element/background/container-low"
    borderColor="element/foreground/contour/divider"
    radius="radius-md"
    style={[styles.box, isRow && styles.row]}
  >
    {children}
  </Box>
);

/** The box around one field. */
export const SingleInputContainer = ({ children }: { children: ReactNode }) => <FieldBox>{children}</FieldBox>;

/** The box around two fields side by side, with a `Separator` between them. */
export const TwoInputContainer = ({ children }: { children: ReactNode }) => <FieldBox isRow>{children}</FieldBox>;

export const Separator = () => <Box bg="element/foreground/contour/divider" style={styles.separator} />;

interface SwapButtonProps {
  /** "Swap airports" */
  accessibilityLabel: string;
  /** What the two fields hold now. */
  from?: string;
  to?: string;
  isDisabled: boolean;
  onPress: () => void;
}

/** Swaps the two fields of a `SingleInputContainer`. It is the last child there. */
export function SwapButton({ from, to, onPress, ...button }: SwapButtonProps) {
  const [swaps, setSwaps] = useState<string[]>([]);
  function swap() {
    const swapped = [to && `From ${to}`, from && `To ${from}`].filter(Boolean).join(', ');
    setSwaps([...swaps, swapped]);
    onPress();
  }
  return (
    <View style={styles.swap}>
      <ButtonIcon icon="arrows-down-up-regular" size="small" color="secondary" onPress={swap} {...button} />
      <SpokenMessage id={String(swaps.length)} text={swaps.at(-1)} />
    </View>
  );
}

/** "Fri, Mar 7", or empty while no day is chosen. */
export const formatSearchDay = (day: string) => (day ? formatCalendarDate(day, 'ddd, MMM D') : '');

interface DateField {
  label: string;
  /** The formatted date, or empty. */
  value?: string;
  onPress: () => void;
}

interface DatesInputProps {
  left: DateField;
  right?: DateField;
  showIcon?: boolean;
}

const NO_DATE = 'Add date';

export function DatesInput({ left, right, showIcon = true }: DatesInputProps) {
  const icon = showIcon ? 'calendar-fill' : undefined;
  if (!right) {
    return (
      <SingleInputContainer>
        <TravelSearchInput {...left} icon={icon} placeholder={NO_DATE} />
      </SingleInputContainer>
    );
  }
  return (
    <TwoInputContainer>
      <TravelSearchInput {...left} icon={icon} placeholder={NO_DATE} hasSibling />
      <Separator />
      <TravelSearchInput {...right} placeholder={NO_DATE} hasSibling />
    </TwoInputContainer>
  );
}

interface SearchButtonProps {
  offReason?: string | false;
  label: string;
  isLoading?: boolean;
  onPress: () => void;
}

export const SearchButton = ({ offReason, label, isLoading, onPress }: SearchButtonProps) => (
  <Button
    content={label}
    color="context"
    size="large"
    behavior="fill"
    accessibilityLabel={label}
    accessibilityHint={label}
    offReason={offReason}
    isLoading={isLoading}
    onPress={onPress}
  />
);

/** The column of a travel search form. */
export const travelFormStyles = StyleSheet.create({
  wrapper: { gap: 12 },
  travelFormWrapper: { gap: 12, padding: 16 },
});

const styles = StyleSheet.create({
  swap: { position: 'absolute', top: 0, right: 14, bottom: 0, justifyContent: 'center', pointerEvents: 'box-none' },
  input: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  disabled: { opacity: 0.5 },
  pressed: { opacity: 0.7 },
  text: { flex: 1, gap: 1 },
  besideSwap: { marginRight: 40 },
  box: { borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  separator: { alignSelf: 'stretch', width: StyleSheet.hairlineWidth, marginVertical: 10 },
});

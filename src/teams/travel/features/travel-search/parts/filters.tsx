import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Radio } from '@kit/controls/selection/Radio';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SECONDARY_COLOR } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { BETWEEN, LAYOUT } from '@kit/tokens/sizes';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

export const FilterBar = ({ children }: { children: ReactNode }) => (
  <HorizontalScroller contentContainerStyle={styles.bar}>{children}</HorizontalScroller>
);

interface FilterButtonProps {
  label: string;
  isSelected?: boolean;
  icon?: IconToken;
  hideIcon?: boolean;
  iconPosition?: 'left' | 'right';
  disabled?: boolean;
  onPress: () => void;
}

export function FilterButton({
  label,
  isSelected = false,
  icon = 'caret-down-bold',
  hideIcon = false,
  iconPosition = 'right',
  disabled,
  onPress,
}: FilterButtonProps) {
  const shownIcon = hideIcon ? undefined : icon;
  return (
    <Button
      content={label}
      accessibilityLabel={label}
      accessibilityHint={label}
      // What opens a sheet has its choice for a label.
      aria-pressed={shownIcon === 'caret-down-bold' ? undefined : isSelected}
      size="small"
      treatment="solid"
      behavior="hug"
      color={isSelected ? 'contrast' : 'secondary'}
      leftIcon={iconPosition === 'left' ? shownIcon : undefined}
      rightIcon={iconPosition === 'right' ? shownIcon : undefined}
      isDisabled={disabled}
      onPress={onPress}
    />
  );
}

interface TravelFilterSheetProps {
  ref: Ref<SheetHandle>;
  title: string;
  onClose: () => void;
  onReset: () => void;
  onApply: () => void;
  /** Called once the sheet has gone, however it was closed. */
  onClosed?: () => void;
  children: ReactNode;
}

/** The sheet of one filter section. */
export function TravelFilterSheet({
  ref,
  title,
  onClose,
  onReset,
  onApply,
  onClosed,
  children,
}: TravelFilterSheetProps) {
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={title}
      onClosed={onClosed}
      contentContainerStyle={styles.sheet}
      actionRails={
        <Box borderColor="element/foreground/contour/divider" style={styles.rail}>
          <ButtonRow>
            <Button content="Reset" color="secondary" size="large" behavior="fill" onPress={onReset} />
            <Button content="Apply" size="large" behavior="fill" onPress={onApply} />
          </ButtonRow>
        </Box>
      }
    >
      <Box pt="padding-xl" pb="padding-lg" style={styles.head}>
        <View style={styles.side}>
          <ButtonIcon icon="x-regular" size="small" color="secondary" accessibilityLabel="Close" onPress={onClose} />
        </View>
        <Heading.Xs style={styles.title}>{title}</Heading.Xs>
        <View style={styles.side} />
      </Box>
      {children}
    </SheetPartial>
  );
}

interface FilterRadioItemProps {
  label?: string;
  /** In place of a label, for a rating. */
  stars?: number;
  /** A denser row, for a list of sort orders. */
  isSortingOptions?: boolean;
  isSelected: boolean;
  onPress: () => void;
}

const STARS = [1, 2, 3, 4, 5];

const Stars = ({ count }: { count: number }) => (
  <View style={styles.stars}>
    {STARS.map((star) => (
      <Icon
        key={star}
        token={star <= count ? 'star-fill' : 'star-regular'}
        size="content-sm"
        color={star <= count ? 'visual/accent/accent-context' : SECONDARY_COLOR}
      />
    ))}
  </View>
);

export function FilterRadioItem({ label, stars, isSortingOptions = false, isSelected, onPress }: FilterRadioItemProps) {
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      aria-label={label ?? pluralizeUnit({ count: stars ?? 0, singularUnitName: 'star', showCount: true })}
      onPress={onPress}
      style={[styles.item, isSortingOptions && styles.sortItem]}
      pressedStyle={styles.pressed}
    >
      <View style={styles.label}>{stars === undefined ? <Body.Md>{label}</Body.Md> : <Stars count={stars} />}</View>
      <Radio color="context" isSelected={isSelected} removePadding style={styles.mark} />
    </PressTarget>
  );
}

interface FilterCheckboxItemProps {
  label?: string;
  isChecked: boolean;
  iconName?: IconToken;
  onPress: () => void;
}

export const FilterCheckboxItem = ({ label, isChecked, iconName, onPress }: FilterCheckboxItemProps) => (
  <PressTarget
    role="checkbox"
    aria-checked={isChecked}
    aria-label={label || 'Filter option'}
    accessibilityHint={isChecked ? 'Selected. Tap to deselect' : 'Tap to select this filter'}
    onPress={onPress}
    style={styles.item}
    pressedStyle={styles.pressed}
  >
    <View style={styles.inner}>
      {iconName && <Icon token={iconName} size="content-md" color={SECONDARY_COLOR} />}
      {label && (
        <Body.Md numberOfLines={1} color={SECONDARY_COLOR} style={styles.label}>
          {label}
        </Body.Md>
      )}
    </View>
    <Checkbox color="context" isSelected={isChecked} removePadding style={styles.mark} />
  </PressTarget>
);

const styles = StyleSheet.create({
  bar: { gap: BETWEEN['between-xs'], paddingHorizontal: LAYOUT.body['margin-standard'] },
  sheet: { paddingHorizontal: LAYOUT.body['margin-standard'] },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  side: { width: 40, alignItems: 'flex-start' },
  title: { flex: 1, textAlign: 'center' },
  rail: {
    paddingHorizontal: LAYOUT.body['margin-standard'],
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  item: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16, minHeight: 52 },
  sortItem: { minHeight: 48 },
  inner: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  label: { flex: 1 },
  mark: { alignSelf: 'center' },
  stars: { flexDirection: 'row', gap: 4 },
  pressed: { opacity: 0.7 },
});

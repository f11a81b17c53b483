/*
 * Lets the member choose between planning with an advisor and planning alone, then hands that
 * choice to the parent. The choice is held here and leaves the sheet only through onCreate, when
 * the button is pressed. The request itself belongs to the parent, which passes its loading state
 * and error back in and closes the sheet through the shared ref once the trip exists.
 */
import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useTier } from '@core/features/loyalty/use-tier';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ManagedBy } from '@travel/trips/types';
import { type RefObject, useState } from 'react';
import { View } from 'react-native';
import { TripPlannerFilters } from './TripPlannerFilters';

interface Option {
  /**
   * Identifies the option: it is the list key, the value compared to mark the selected card, and
   * what onCreate receives.
   */
  managedBy: ManagedBy;
  icon: IconToken;
  title: string;
  text: string;
}

interface OptionCardProps {
  option: Option;
  isSelected: boolean;
  onSelect: () => void;
}

/**
 * Holds no state of its own; the sheet decides which card is selected. The check mark and the
 * empty circle are for the eye, while aria-checked tells a screen reader the same within the
 * surrounding radio group.
 */
function OptionCard({ option: { icon, title, text }, isSelected, onSelect }: OptionCardProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      onPress={onSelect}
      style={[styles.option, isSelected && styles.selected]}
      pressedStyle={styles.pressed}
    >
      <Icon token={icon} size="content-md" />
      <View style={styles.text}>
        <Strong.Xs>{title}</Strong.Xs>
        <Secondary.Sm>{text}</Secondary.Sm>
      </View>
      {isSelected ? (
        <Icon token="check-circle-fill" size="content-lg" color="visual/accent/accent-context" />
      ) : (
        <View style={styles.circle} />
      )}
    </PressTarget>
  );
}

interface Props {
  /**
   * Has to be a ref object, not a callback, because the close button reads its current handle.
   */
  ref: RefObject<SheetHandle | null>;
  /** "Rome, Mar 3 - 10" */
  summary: string;
  isLoading: boolean;
  error?: string;
  onCreate: (managedBy: ManagedBy) => void;
}

/** Asks who plans the trip. */
export function CreateTripSheet({ ref, summary, isLoading, error, onCreate }: Props) {
  // The choice belongs to the mounted component, not to one opening. TripPlannerForm renders the
  // sheet at all times, so a choice made before closing is still there when it opens again.
  const [managedBy, setManagedBy] = useState<ManagedBy>(ManagedBy.ADVISOR);
  const styles = useThemedStyles(themedStyles);
  const { ownTier } = useTier();
  // Built while rendering because the first text depends on the member's tier. With a tier named
  // "Gold" it ends in "Included with Gold status."; without one, that sentence and its leading
  // space are left out.
  const options: Option[] = [
    {
      managedBy: ManagedBy.ADVISOR,
      icon: 'headset-regular',
      title: 'With a travel advisor',
      text: `Get ideas made for you.${ownTier ? ` Included with ${ownTier.displayName} status.` : ''}`,
    },
    {
      managedBy: ManagedBy.MEMBER,
      icon: 'compass-regular',
      title: 'On my own',
      text: 'Keep your bookings and plans in one place.',
    },
  ];
  // The handle is null until the sheet has mounted, hence the optional calls.
  const close = () => ref.current?.close();
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Create a trip"
      head={<SheetCloseToolBar title="Create a trip" onClose={close} />}
      actionRails={
        <Box px="padding-4xl" py="padding-xl" gap="between-sm">
          <ErrorText isTriedAgain={isLoading}>{error}</ErrorText>
          <Button
            content="Create trip"
            size="large"
            color="context"
            behavior="fill"
            isLoading={isLoading}
            onPress={() => onCreate(managedBy)}
          />
        </Box>
      }
    >
      <Box gap="between-lg">
        <Box alignItems="center" gap="between-2xs">
          <Strong.Sm style={styles.centered}>How would you like to plan?</Strong.Sm>
          <Secondary.Sm style={styles.centered}>{summary}</Secondary.Sm>
        </Box>
        <View role="radiogroup" aria-label="How would you like to plan?" style={styles.options}>
          {options.map((option) => (
            <OptionCard
              key={option.managedBy}
              option={option}
              isSelected={option.managedBy === managedBy}
              onSelect={() => setManagedBy(option.managedBy)}
            />
          ))}
        </View>
        {managedBy === ManagedBy.ADVISOR && <TripPlannerFilters />}
      </Box>
    </SheetPartial>
  );
}

/**
 * The selected style follows the base style in the card's list, so its values win. Its border is 1
 * thicker and its padding 1 smaller: 2 + 15 equals 1 + 16, so the card's content keeps its
 * distance from the edge when the selection moves.
 */
const themedStyles = createThemedStyleSheet({
  centered: { textAlign: 'center' },
  options: { gap: 12 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
  },
  selected: { gap: 16, padding: 15, borderWidth: 2, borderColor: 'theme:visual/accent/accent-context' },
  pressed: { opacity: 0.8 },
  text: { flex: 1, gap: 2 },
  circle: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:visual/accent/accent-context',
  },
});

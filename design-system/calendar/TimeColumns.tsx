/*
 * Draws the hour, minute and AM/PM columns for one time, counted in minutes since midnight. Every
 * option is a span of minutes, which lets one `Column` find the chosen row, disable rows and work
 * out the new time for all three. A press keeps the remainder within the span, so the other two
 * columns stay as they were. The caller owns the time: the options are rebuilt around the
 * `minutes` it passes back.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { moveFocusByArrows } from '../controls/press/arrow-keys';
import { PressTarget } from '../controls/press/PressTarget';
import { NestedScroll } from '../sheets/NestedScroll';
import { createThemedStyleSheet, useThemedStyles } from '../styles/themed-style-sheet';
import { Label } from '../typography/families';

/**
 * The option style, the height of the columns and the scroll offset all count in this unit, so
 * they must change together.
 */
const ROW_HEIGHT = 44;
const HALF_DAY = 12 * 60;

interface TimeColumnsProps {
  /** Like the bounds, in minutes since midnight. */
  minutes: number;
  earliest: number;
  /**
   * Inclusive: a row that starts exactly here can still be pressed. 1440 therefore disables
   * nothing.
   */
  latest: number;
  /**
   * The rows fill the hour only if this divides 60: 15 gives 00, 15, 30 and 45.
   */
  step: number;
  /** Ends in a half, so that cut-off rows show there is more. */
  visibleRows: number;
  onChange: (minutes: number) => void;
}

/** An option stands for the `length` minutes that begin at `from`. */
interface Option {
  label: string;
  from: number;
  length: number;
}

/**
 * The comma in `<Item,>` keeps the TSX parser from reading a JSX tag.
 */
const times = <Item,>(count: number, make: (index: number) => Item) =>
  Array.from({ length: count }, (_, index) => make(index));

export function TimeColumns(props: TimeColumnsProps) {
  const styles = useThemedStyles(sheet);
  const { minutes, step } = props;
  // For 14:35, or 875, the half starts at 720 and the hour at 840. The hour row "2" then begins at
  // 720 + 2 * 60 = 840, and hour 0 of either half is labeled 12.
  const halfStart = minutes - (minutes % HALF_DAY);
  const hourStart = minutes - (minutes % 60);
  const hours = times(12, (hour) => ({ label: `${hour || 12}`, from: halfStart + hour * 60, length: 60 }));
  const steps = times(60 / step, (index) => ({
    label: `${index * step}`.padStart(2, '0'),
    from: hourStart + index * step,
    length: step,
  }));
  const halves = ['AM', 'PM'].map((label, index) => ({ label, from: index * HALF_DAY, length: HALF_DAY }));
  return (
    <View style={[styles.columns, { height: props.visibleRows * ROW_HEIGHT }]}>
      <Column {...props} name="Hour" options={hours} />
      <Column {...props} name="Minute" options={steps} />
      <Column {...props} name="AM or PM" options={halves} />
    </View>
  );
}

function Column({
  name,
  options,
  minutes,
  earliest,
  latest,
  visibleRows,
  onChange,
}: TimeColumnsProps & { name: string; options: Option[] }) {
  const styles = useThemedStyles(sheet);
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  // The end is exclusive, so neighboring rows can't both match. A time off the step still finds
  // its row: with steps of 15, :08 belongs to "00".
  const chosen = options.findIndex(({ from, length }) => minutes >= from && minutes < from + length);
  // With 4.5 visible rows, 1.75 fit above a centered one, so row 5 scrolls to 3.25 * 44 = 143. The
  // first rows would give a negative offset and stay at 0.
  const centeredOffset = Math.max(0, (chosen - (visibleRows - 1) / 2) * ROW_HEIGHT);
  // Follows the chosen row when it changes. `onContentSizeChange` repeats the scroll for when the
  // content gets its size only after this has run.
  useEffect(() => scroller.current?.scrollTo({ y: centeredOffset, animated: false }), [centeredOffset]);

  return (
    <NestedScroll>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        ref={scroller}
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        onContentSizeChange={() => scroller.current?.scrollTo({ y: centeredOffset, animated: false })}
        style={styles.column}
        contentContainerStyle={styles.content}
      >
        <View role="radiogroup" aria-label={name} {...moveFocusByArrows()}>
          {options.map(({ label, from, length }, index) => {
            const isChosen = index === chosen;
            // A row is disabled only if all of it is out of bounds. With an `earliest` of 10:30,
            // hour 10 stays open, so a press can still give 10:15 and the caller has to constrain
            // it.
            const isDisabled = from + length <= earliest || from > latest;
            return (
              <PressTarget
                key={label}
                role="radio"
                aria-checked={isChosen}
                // A phone's reader doesn't know the group, and "10" stands among the hours and the minutes.
                accessibilityHint={name}
                tabIndex={isChosen ? 0 : -1}
                isDisabled={isDisabled}
                onPress={() => onChange(from + (minutes % length))}
                style={[styles.option, isChosen && styles.chosen, isDisabled && styles.disabled]}
                hoveredStyle={!isChosen && styles.hovered}
              >
                <Label.Lg
                  color={isChosen ? 'action/foreground/content/on-primary' : 'element/foreground/content/on-surface'}
                  maxFontSizeMultiplier={1.6}
                >
                  {label}
                </Label.Lg>
              </PressTarget>
            );
          })}
        </View>
      </ScrollView>
    </NestedScroll>
  );
}

const sheet = createThemedStyleSheet({
  columns: {
    flexDirection: 'row',
    paddingHorizontal: 8,
    borderRadius: 16,
    backgroundColor: 'theme:element/background/container-low',
  },
  column: { flex: 1 },
  content: { flexGrow: 1, justifyContent: 'center', padding: 4 },
  option: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  chosen: { backgroundColor: 'theme:action/background/primary' },
  hovered: { backgroundColor: 'theme:element/background/container-high' },
  disabled: { opacity: 0.3 },
});

import { BenefitThumbnails } from '@app/shared/offers/badges';
import { pressStyles } from '@app/shared/offers/card-content';
import { PLX_MOBILE_CONCIERGE_CHIN_CONTENT } from '@core/features/placements/card-texts';
import { ASK_ICON } from '@core/features/placements/row-actions/parts';
import type { RowAction, RowActionTimeSlot } from '@core/features/placements/row-actions/types';
import { Button, type SmallerButtonProps } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SplitRow } from '@kit/layout/SplitRow';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { THEME_CONTEXTS } from '@kit/theme/options';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { createContext, use } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface RowActionItemsProps extends RowAction {
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The place or class that the buttons are for. "Ask" and "7:00 PM" stand on every card of a list. */
export const SubjectContext = createContext<string | undefined>(undefined);

export function ColumnTimeSlotButton({ slot: { label, sublabel, onPress } }: { slot: RowActionTimeSlot }) {
  const styles = useThemedStyles(rowActionItemsStyles);
  return (
    <PressTarget
      accessibilityHint={use(SubjectContext)}
      onPress={onPress}
      pressedStyle={pressStyles.pressed}
      style={[styles.columnTimeSlot, styles.highlightButtonSlot]}
    >
      <Label.Sm weight="emphasis">{label}</Label.Sm>
      {sublabel && <Label.Xs color={SECONDARY_COLOR}>{sublabel}</Label.Xs>}
    </PressTarget>
  );
}

const ActionButton = (props: SmallerButtonProps) => (
  <Button size="small" accessibilityHint={use(SubjectContext)} {...props} />
);

const AskButton = ({ onAskPress, askColor = 'secondary' }: RowAction) =>
  onAskPress && (
    <ActionButton
      content={PLX_MOBILE_CONCIERGE_CHIN_CONTENT}
      leftIcon={ASK_ICON}
      color={askColor}
      onPress={onAskPress}
    />
  );

/** Beside this many slots, "Ask" is only its icon, so that all fit one line of a narrow card. */
const CROWDED_SLOTS = 3;

function TimeSlots(action: RowAction) {
  const styles = useThemedStyles(rowActionItemsStyles);
  const subject = use(SubjectContext);
  const isCarousel = action.variant === 'carousel';
  const { onAskPress, askColor = 'secondary', timeSlots = [] } = action;
  return (
    <View style={isCarousel ? styles.buttonsRow : styles.highlightRow}>
      {onAskPress && timeSlots.length >= CROWDED_SLOTS ? (
        <ButtonIcon
          icon={ASK_ICON}
          aria-label={PLX_MOBILE_CONCIERGE_CHIN_CONTENT}
          accessibilityHint={subject}
          color={askColor}
          onPress={onAskPress}
        />
      ) : (
        <AskButton {...action} />
      )}
      {timeSlots.map((slot, index) =>
        isCarousel ? (
          <ColumnTimeSlotButton key={`${slot.label}-${index}`} slot={slot} />
        ) : (
          <ActionButton
            key={`${slot.label}-${index}`}
            content={slot.label}
            color="secondary"
            onPress={slot.onPress}
            style={[styles.highlightButtonSlot, styles.timeSlotButton]}
          />
        ),
      )}
      {isCarousel && action.onViewAllPress && (
        <View style={styles.singleButtonContainer}>
          <Button content="View all" size="small" treatment="ghost" behavior="fill" onPress={action.onViewAllPress} />
        </View>
      )}
    </View>
  );
}

const BUTTON_EDGES = 32;

function Double(action: RowAction) {
  const { bookLabel, bookColor, bookBehavior = 'fill', benefits } = action;
  const minWidth = useWordsWidth(BUTTON_EDGES);
  const styles = useThemedStyles(rowActionItemsStyles);
  return (
    <View style={styles.doubleRow}>
      {action.compactBenefits && benefits ? (
        <BenefitThumbnails benefits={benefits} style={styles.benefitThumbnailsSlot} />
      ) : (
        <AskButton {...action} />
      )}
      {bookLabel && (
        <View style={[bookBehavior === 'fill' ? styles.bookButtonFilled : styles.bookButton, { minWidth }]}>
          <ActionButton
            content={bookLabel}
            color={bookColor}
            behavior={bookBehavior}
            isDisabled={action.bookDisabled || action.bookNonInteractive}
            onPress={action.onBookPress}
          />
        </View>
      )}
    </View>
  );
}

function SplitCta({ header, subheader, ctaLabel, ctaIcon, ctaColor, onCtaPress }: RowAction) {
  const styles = useThemedStyles(rowActionItemsStyles);
  const button = ctaLabel && (
    <ActionButton content={ctaLabel} leftIcon={ctaIcon} color={ctaColor} onPress={onCtaPress} />
  );
  return (
    <SplitRow end={button} style={styles.splitContainer}>
      <View style={styles.splitTexts}>
        <Label.Sm weight="emphasis">{header}</Label.Sm>
        {subheader && <Secondary.Xs>{subheader}</Secondary.Xs>}
      </View>
    </SplitRow>
  );
}

const VARIANTS = { highlight: TimeSlots, carousel: TimeSlots, double: Double, 'split-cta': SplitCta };

/** The buttons at the foot of a result. */
export function RowActionItems({ style, testID, ...action }: RowActionItemsProps) {
  const styles = useThemedStyles(rowActionItemsStyles);
  const Buttons = VARIANTS[action.variant];
  const row = (
    <View testID={testID} style={[styles.container, style]}>
      {action.header && action.variant !== 'split-cta' && (
        <View style={styles.actionHeaderRow}>
          <Secondary.Xs>{action.header}</Secondary.Xs>
        </View>
      )}
      <Buttons {...action} />
    </View>
  );
  return action.isVellora ? (
    <ThemeProvider colorOptions={{ context: THEME_CONTEXTS.VELLORA }}>{row}</ThemeProvider>
  ) : (
    row
  );
}

type Props = Omit<RowActionItemsProps, 'variant'>;

export const RowActionHighlight = (props: Props) => <RowActionItems {...props} variant="highlight" />;

export const RowActionCarousel = (props: Props) => <RowActionItems {...props} variant="carousel" />;

export const RowActionDouble = (props: Props) => <RowActionItems {...props} variant="double" />;

const row = { flexDirection: 'row', alignItems: 'center', gap: 'space:between-xs' } as const;

export const rowActionItemsStyles = createThemedStyleSheet({
  container: { gap: 'space:between-xs' },
  actionHeaderRow: { ...row, gap: 'space:between-2xs', flexWrap: 'wrap' },
  buttonsRow: { ...row, flexWrap: 'wrap' },
  singleButtonContainer: { width: '100%' },
  doubleRow: { ...row, flexWrap: 'wrap', justifyContent: 'space-between' },
  benefitThumbnailsSlot: { justifyContent: 'center', paddingRight: 'space:between-sm' },
  bookButton: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  bookButtonFilled: { flex: 1 },
  // It wraps, so that every slot stays in reach on a narrow card or with large text.
  highlightRow: { ...row, flexWrap: 'wrap' },
  highlightButtonSlot: { flexGrow: 1 },
  timeSlotButton: { paddingHorizontal: 'xs' },
  columnTimeSlot: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 'md',
    paddingVertical: 'sm',
    borderRadius: 'md',
    borderWidth: 1,
    borderColor: 'theme:element/foreground/content/on-surface-alternate',
    gap: 'space:between-2xs',
  },
  splitContainer: { gap: 'space:between-sm' },
  splitTexts: { gap: 'space:between-2xs' },
});

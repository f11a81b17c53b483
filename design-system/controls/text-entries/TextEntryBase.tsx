import { afterPress } from '@platform/focus/after-press';
import { useKeptCaret } from '@platform/keyboard/use-kept-caret';
import { type Ref, useId, useImperativeHandle, useRef, useState } from 'react';
import {
  Platform,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { noteEnter } from '../../sheets/sheet-work';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { toPlatformStyle } from '../../typography/TokenText';
import { getAnimatedTextInput } from './animated-text-input';
import { type EntryType, formatEntry, onOneLine, unmaskEntry } from './entry-formats';
import { FieldMessage } from './FieldMessage';
import type { EntryAccent } from './field-colors';
import { fieldSurface } from './field-surface';
import { InputLabel } from './InputLabel';
import { SELECTS_ON_FOCUS } from './selects-on-focus';
import { type EntryActionRight, TrailingAction } from './TrailingAction';
import { useDictatedText } from './use-dictated-text';

type OwnInputProps = 'style' | 'onChangeText' | 'value' | 'ref';

export interface TextEntryProps extends Omit<TextInputProps, OwnInputProps> {
  ref?: Ref<TextInputInstance>;
  type?: EntryType;
  label?: string;
  value?: string;
  onChangeText?: (text: string) => void;
  /** The value behind a formatted text. */
  onChangeUnmasked?: (text: string) => void;
  isDisabled?: boolean;
  hasError?: boolean;
  helperText?: string;
  size?: 'standard' | 'compact';
  /** "simple" leaves the label out of sight; it still names the field. */
  variant?: 'stacked' | 'simple';
  outlined?: boolean;
  /** Color of the border while the field has the focus. */
  accent?: EntryAccent;
  hasActionRight?: boolean;
  actionRight?: EntryActionRight;
  leadingContentIcon?: IconToken;
  hasLeadingContent?: boolean;
  style?: StyleProp<ViewStyle>;
}

type InputSettings = Pick<
  TextInputProps,
  'inputMode' | 'keyboardType' | 'autoComplete' | 'returnKeyType' | 'role' | 'autoCorrect' | 'autoCapitalize'
>;

const settings: Partial<Record<EntryType, InputSettings>> = {
  card: { inputMode: 'numeric', autoComplete: 'cc-number' },
  currency: { inputMode: 'decimal' },
  // While it is shown, a password is text to the keyboard, which would put it right. An iPhone's curls its quotes, too, unless
  // it is of this type.
  password: { autoCapitalize: 'none', autoCorrect: false, keyboardType: 'ascii-capable' },
  phone: { inputMode: 'tel', autoComplete: 'tel' },
  search: { role: 'searchbox', returnKeyType: 'search', autoCorrect: false },
};

type AutofillNames = { [name in string]?: TextInputProps['autoComplete'] };

/** The library takes the lines of an address for its state and city on Android, and offers an iPhone's number for "tel". */
const autofillNames: AutofillNames = Platform.select<AutofillNames>({
  android: { 'address-line1': 'street-address', 'address-line2': 'postal-address-unit' },
  ios: { 'tel-national': 'tel' },
  default: {},
});

/**
 * For a hidden text that is no password, such as a Social Security number. Browsers heed "off" for nothing hidden: they would
 * offer to save it in place of the member's password. A code that is used once they leave alone.
 */
const hiddenAutofill = Platform.select<TextInputProps['autoComplete']>({ web: 'one-time-code', default: 'off' });

/** Of people, companies and streets. A keyboard that turns Aoife into Alfie would put that on a ticket or a check. */
const AUTOFILLED_NAMES = /^(((given|family|additional)-)?name|street-address|address-line[12])$/;

const verbatim: InputSettings = { autoCapitalize: 'words', autoCorrect: false };

/** Above and below several lines. */
const LINES_MARGIN = 12;

/**
 * On phones a field of several lines grows with its text and leaves the scrolling to the page or sheet around it, which
 * then follows the cursor. A number of lines would be the most it shows there, not the least as in a browser.
 */
const growsWithText = Platform.select<TextInputProps>({
  native: { scrollEnabled: false, numberOfLines: undefined },
  default: {},
});

/** So that it doesn't begin as a field of one line. */
const leastHeight = (lines = 1, lineHeight: number) =>
  Platform.select({ native: { minHeight: lines * lineHeight + 2 * LINES_MARGIN }, default: {} });

/**
 * How far a typed text grows with the reader's text size. Above it, a small phone has no room for a whole date or amount, or
 * for a phone number.
 */
const MOST_GROWTH = { tel: 1.7, other: 2.3 };

/** For the browser: a text that is too long for the field must not look as if it were all. */
const endsInDots = { textOverflow: 'ellipsis' } as TextStyle;

const EntryInput = getAnimatedTextInput(TextInput);

export function TextEntryBase({
  ref,
  type = 'text',
  label,
  value,
  onChangeText,
  onChangeUnmasked,
  isDisabled = false,
  hasError = false,
  helperText,
  size = 'standard',
  variant = 'stacked',
  outlined = type !== 'search',
  accent = 'primary',
  hasActionRight = true,
  actionRight,
  leadingContentIcon,
  hasLeadingContent = true,
  editable = true,
  secureTextEntry = type === 'password',
  // What is typed replaces the amount that stands there. Behind its cents, it would vanish.
  selectTextOnFocus = type === 'currency',
  onFocus,
  onBlur,
  onSubmitEditing,
  style,
  ...input
}: TextEntryProps) {
  const theme = useZelkTheme();
  const { color, space, typography } = theme.newTheme;
  const id = useId();
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => field.current as TextInputInstance);

  const [ownText, setOwnText] = useState('');
  const [isFocused, setIsFocused] = useState(false);
  const [isSecretShown, setIsSecretShown] = useState(false);
  const { value: text, onChangeText: change } = useDictatedText(formatEntry(type, value ?? ownText), (typed) => {
    const shown = formatEntry(type, input.multiline ? typed : onOneLine(typed));
    setOwnText(shown);
    onChangeUnmasked?.(unmaskEntry(type, shown));
    onChangeText?.(shown);
  });
  const bodyText = typography.proportional.body.md.standard;
  const isPhoneNumber = (input.inputMode ?? settings[type]?.inputMode) === 'tel';
  const mostGrowth = isPhoneNumber ? MOST_GROWTH.tel : MOST_GROWTH.other;
  const keepCaret = useKeptCaret(field as never, text);

  // A screen may take up the text when the field gets the focus, so it is emptied afterwards.
  const refocusAnd = (empty?: () => void) => () => {
    field.current?.focus();
    empty?.();
  };

  const isOtherSecret = secureTextEntry && type !== 'password';
  const { autoComplete = isOtherSecret ? hiddenAutofill : settings[type]?.autoComplete } = input;
  // Only names and codes have capitals of their own; sentences leave that to the keyboard.
  const isVerbatim = AUTOFILLED_NAMES.test(autoComplete ?? '') || input.autoCapitalize !== undefined;
  const hasLabel = Boolean(label) && variant === 'stacked';
  const isCompact = size === 'compact';
  const leadingIcon = leadingContentIcon ?? (type === 'search' ? 'magnifying-glass-regular' : undefined);
  const quiet = 'element/foreground/content/on-surface-alternate';

  return (
    <View style={[{ gap: space.between['between-sm'] }, style]}>
      <InputLabel
        label={label}
        labelId={`${id}-label`}
        hasLabelText={hasLabel}
        isDisabled={isDisabled}
        hasContent={text !== ''}
      />
      <View
        style={[
          styles.field,
          fieldSurface({
            theme,
            isCompact,
            outlined,
            isPill: type === 'search',
            accent,
            isFocused,
            hasError,
            isDisabled,
          }),
        ]}
      >
        {leadingIcon && hasLeadingContent && <Icon token={leadingIcon} size="content-sm" color={quiet} />}
        <EntryInput
          {...settings[type]}
          {...(isVerbatim && verbatim)}
          {...input}
          {...(input.multiline && growsWithText)}
          {...(selectTextOnFocus && SELECTS_ON_FOCUS)}
          autoComplete={autofillNames[autoComplete ?? ''] ?? autoComplete}
          ref={field}
          value={text}
          onChange={keepCaret}
          onChangeText={change}
          onFocus={(event) => {
            setIsFocused(true);
            if (selectTextOnFocus) SELECTS_ON_FOCUS.onFocus?.(event);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            afterPress(() => onBlur?.(event));
          }}
          onSubmitEditing={(event) => {
            // Elsewhere it only ends the typing.
            if (onSubmitEditing) noteEnter();
            onSubmitEditing?.(event);
          }}
          maxFontSizeMultiplier={mostGrowth}
          editable={editable && !isDisabled}
          secureTextEntry={secureTextEntry && !isSecretShown}
          placeholderTextColor={color[quiet]}
          // An iPhone's reader knows the name only from here; browsers prefer the text that is shown.
          aria-label={input.accessibilityLabel ?? label ?? input.placeholder}
          aria-labelledby={hasLabel ? `${id}-label` : input['aria-labelledby']}
          accessibilityHint={input.accessibilityHint ?? helperText}
          aria-describedby={helperText ? `${id}-message` : undefined}
          aria-invalid={hasError || undefined}
          style={[
            toPlatformStyle(bodyText, mostGrowth),
            styles.input,
            input.multiline && styles.multiline,
            input.multiline && leastHeight(input.numberOfLines, bodyText.lineHeight),
            endsInDots,
            { color: color[isDisabled ? quiet : 'element/foreground/content/on-surface'] },
          ]}
        />
        <TrailingAction
          fieldName={label}
          isOff={!hasActionRight && !actionRight}
          isCompact={isCompact}
          isDisabled={isDisabled}
          own={actionRight?.isClear ? { ...actionRight, onPress: refocusAnd(actionRight.onPress) } : actionRight}
          secret={
            secureTextEntry
              ? {
                  noun: type === 'password' ? 'password' : 'text',
                  isShown: isSecretShown,
                  onToggle: () => setIsSecretShown(!isSecretShown),
                }
              : undefined
          }
          canClear={hasActionRight && editable && !isDisabled && text !== ''}
          onClear={refocusAnd(() => change(''))}
        />
      </View>
      <FieldMessage id={`${id}-message`} text={helperText} hasError={hasError} />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  input: { flex: 1, minWidth: 0, alignSelf: 'stretch', padding: 0, outlineWidth: 0, outlineStyle: 'solid' },
  /** Several lines fill the box, where one stands in its middle. */
  multiline: { paddingVertical: LINES_MARGIN, textAlignVertical: 'top' },
});

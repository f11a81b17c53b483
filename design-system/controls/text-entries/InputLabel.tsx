import type { StyleProp } from 'react-native';
import { Heading } from '../../typography/families';
import type { GrowingTextStyle } from '../../typography/text-scale';

export interface InputLabelProps {
  label?: string;
  /** Lets the input name this text as its label. */
  labelId?: string;
  hasLabelText?: boolean;
  isDisabled?: boolean;
  hasContent?: boolean;
  style?: StyleProp<GrowingTextStyle>;
}

export function InputLabel({
  label,
  labelId,
  hasLabelText = true,
  isDisabled = false,
  hasContent = false,
  style,
}: InputLabelProps) {
  if (!hasLabelText) return null;
  const isQuiet = isDisabled && !hasContent;
  return (
    <Heading.Xs
      isHeading={false}
      id={labelId}
      color={isQuiet ? 'element/foreground/content/on-surface-alternate' : 'element/foreground/content/on-surface'}
      style={style}
    >
      {label}
    </Heading.Xs>
  );
}

import type { ComponentProps } from 'react';
import { ButtonIcon } from '../buttons/ButtonIcon';

type Look = Pick<ComponentProps<typeof ButtonIcon>, 'icon' | 'color' | 'treatment' | 'size' | 'style' | 'colorOptions'>;

export interface BackButtonProps {
  onPress?: () => void;
  isDisabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
  /** Closes a sheet in place of going back. */
  isSheet?: boolean;
  useGestureHandler?: boolean;
  override?: Partial<Look>;
}

export function BackButton({
  isSheet = false,
  useGestureHandler = isSheet,
  accessibilityLabel = 'Back',
  override,
  ...button
}: BackButtonProps) {
  const look: Look = {
    icon: isSheet ? 'x-bold' : 'caret-left-bold',
    color: 'harmony',
    treatment: 'solid',
    size: 'small',
    ...override,
  };
  return (
    <ButtonIcon {...button} {...look} accessibilityLabel={accessibilityLabel} useGestureHandler={useGestureHandler} />
  );
}

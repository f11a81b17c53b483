import { memo } from 'react';
import type { IconToken } from '../../icons/icon-token';
import type { MenuOption } from '../menus/MenuOptionItem';
import { ButtonNavigationAi } from './ButtonNavigationAi';
import { ButtonNavigationDefault } from './ButtonNavigationDefault';
import { ButtonNavigationMenu } from './ButtonNavigationMenu';

/** What all variants receive. */
export interface NavigationButtonProps {
  icon: IconToken;
  isDisabled?: boolean;
  onPress?: () => void;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

export interface ButtonNavigationProps extends NavigationButtonProps {
  variant?: 'default' | 'menu' | 'ai';
  content?: string;
  message?: string;
  /** Another key lets the message run again from its start. */
  messageAnimationKey?: string | number;
  showBorderAnim?: boolean;
  hasGlow?: boolean;
  treatment?: 'floating' | 'surface';
  menuData?: MenuOption[];
  onMenuSelect?: (id: string | number) => void;
}

/** The floating button that leads to another part of the app. */
export const ButtonNavigation = memo(function ButtonNavigation({
  variant = 'default',
  content,
  message,
  messageAnimationKey,
  showBorderAnim = false,
  hasGlow = false,
  treatment = 'floating',
  menuData,
  onMenuSelect,
  ...button
}: ButtonNavigationProps) {
  if (variant === 'ai') {
    return (
      <ButtonNavigationAi
        {...button}
        content={content}
        message={message}
        messageAnimationKey={messageAnimationKey}
        showBorderAnim={showBorderAnim}
      />
    );
  }
  if (variant === 'default') return <ButtonNavigationDefault {...button} hasGlow={hasGlow} />;
  return (
    <ButtonNavigationMenu
      {...button}
      content={content}
      treatment={treatment}
      menuData={menuData}
      onMenuSelect={onMenuSelect}
    />
  );
});

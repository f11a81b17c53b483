import type { ReactNode } from 'react';
import { BackButton } from '../../controls/older/BackButton';
import { Heading } from '../../typography/families';
import { SmartSafeArea } from '../insets/SafeArea';
import { ToolbarElevated } from '../toolbar/ToolbarElevated';
import type { ToolbarElevatedProps } from '../toolbar/types';

export interface HeaderProps extends Pick<ToolbarElevatedProps, 'isAnimated' | 'scrollY' | 'hasBorder'> {
  title?: string;
  /** A back arrow when not given. */
  leftElement?: ReactNode;
  rightElement?: ReactNode;
}

/** @deprecated Use `Page` or `PageFrame` from `screen/Page`, which include the header. */
export function Header({ title, leftElement = <BackButton />, rightElement, ...toolbar }: HeaderProps) {
  return (
    <SmartSafeArea edges={['top']}>
      <ToolbarElevated
        {...toolbar}
        mainContent={title ? <Heading.Xs numberOfLines={1}>{title}</Heading.Xs> : undefined}
        actionLeft={leftElement}
        actionRight={rightElement}
        style={{ position: 'relative' }}
      />
    </SmartSafeArea>
  );
}

import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { IconToken } from '../../icons/icon-token';
import type { ColorToken } from '../../theme/color-tokens';
import { Body } from '../../typography/families';
import { IconLockup } from './IconLockup';

type BodySize = 'xs' | 'sm' | 'md';

export type RowBodyDescription =
  | {
      variant: 'one-line-ellipsize' | 'two-line-ellipsize' | 'multi-line' | 'one-line';
      size?: BodySize;
      content: string;
    }
  | { variant: 'two-line-split'; size?: BodySize; content: { body1: string; body2: string } }
  | { variant: 'metadata'; size?: BodySize; content: ReactNode }
  | { variant: 'icon-lockup'; size?: BodySize; content: string; token: IconToken; color?: ColorToken };

const lineLimits: Record<string, number | undefined> = { 'two-line-ellipsize': 2, 'multi-line': undefined };

function textOf(variant: string, size?: BodySize) {
  if (size !== 'sm') return Body.Xs;
  return variant === 'multi-line' ? Body.Md : Body.Sm;
}

export function InteractiveRowBody(body: RowBodyDescription) {
  const { variant, size } = body;
  if (variant === 'metadata') return body.content;
  if (variant === 'icon-lockup') {
    return <IconLockup token={body.token} content={body.content} size={size} color={body.color} />;
  }

  const Text = textOf(variant, size);
  const color = 'element/foreground/content/on-surface-alternate';
  if (variant === 'two-line-split') {
    return (
      <View>
        <Text numberOfLines={1} color={color}>
          {body.content.body1}
        </Text>
        <Text numberOfLines={1} color={color}>
          {body.content.body2}
        </Text>
      </View>
    );
  }
  return (
    <Text
      numberOfLines={variant in lineLimits ? lineLimits[variant] : 1}
      ellipsize={variant.includes('ellipsize')}
      color={color}
    >
      {body.content}
    </Text>
  );
}

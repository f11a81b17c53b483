import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonType } from '../../chrome/chrome-rules';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ContentToken } from '../../tokens/sizes';
import { Body, Label } from '../../typography/families';
import { Badge, type BadgeProps } from '../badges/Badge';
import { PressableWrapper } from '../buttons/PressableWrapper';

interface SharedFields {
  hasStaticHeight?: boolean;
  staticHeight?: ContentToken;
  /** One line when left out; no limit when given without a value. */
  numberOfLines?: number;
}

export type RowActionDescription = SharedFields &
  (
    | { variant: 'text-link'; content: string; onPress?: () => void }
    | { variant: 'badge'; content: BadgeProps[]; prefix?: string; minHeightPx?: number }
    | { variant: 'mini-summary'; text: string; thumbnail?: ReactNode }
    | { variant: 'two-line-body-spacer' }
    | { variant: 'two-line-heading-spacer' }
  );

export function InteractiveRowAction(action: RowActionDescription) {
  const { newTheme } = useZelkTheme();
  const staticHeight = newTheme.dimensions[action.staticHeight ?? 'content-md'];
  const minHeight = action.hasStaticHeight ? staticHeight : undefined;
  const numberOfLines = 'numberOfLines' in action ? action.numberOfLines : 1;
  const gap = newTheme.space.between['between-xs'];

  switch (action.variant) {
    case 'text-link': {
      const label = (
        <Label.Sm numberOfLines={numberOfLines} color="action/foreground/content/primary">
          {action.content}
        </Label.Sm>
      );
      if (!action.onPress) return <View style={[styles.centred, { minHeight }]}>{label}</View>;
      return (
        <PressableWrapper
          buttonType={ButtonType.Link}
          size="small"
          treatment="ghost"
          color="primary"
          role="button"
          aria-label={action.content}
          onPress={action.onPress}
          reach={13}
          style={[styles.link, { minHeight }]}
        >
          {label}
        </PressableWrapper>
      );
    }
    case 'badge':
      return (
        <View style={[styles.centred, { minHeight: action.minHeightPx ?? staticHeight }]}>
          <View style={[styles.badges, { gap }]}>
            {action.prefix && (
              <Body.Xs numberOfLines={1} color="element/foreground/content/on-surface-alternate">
                {action.prefix}
              </Body.Xs>
            )}
            {action.content.map((badge, position) => (
              <Badge key={`${badge.content}-${position}`} {...badge} style={[styles.badge, badge.style]} />
            ))}
          </View>
        </View>
      );
    case 'mini-summary':
      return (
        <View style={[styles.summary, { gap, minHeight }]}>
          {action.thumbnail}
          <Body.Sm numberOfLines={numberOfLines} style={styles.text}>
            {action.text}
          </Body.Sm>
        </View>
      );
    case 'two-line-body-spacer':
      return <View style={styles.spacer} />;
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  centred: { justifyContent: 'center', overflow: 'visible' },
  link: { alignSelf: 'flex-start', justifyContent: 'center' },
  badges: { flexDirection: 'row', alignItems: 'center', flexWrap: 'nowrap', minWidth: 0, flexShrink: 1 },
  badge: { alignSelf: 'center' },
  summary: { flexDirection: 'row', alignItems: 'center' },
  text: { flexShrink: 1 },
  spacer: { height: 6 },
});

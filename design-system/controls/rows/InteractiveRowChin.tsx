import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Heading } from '../../typography/families';
import { processInteractiveRowElements } from './row-elements';

export interface InteractiveRowChinProps {
  variant: 'icon' | 'button';
  heading?: ReactNode;
  body?: string;
  leading?: ReactNode;
  icon?: ReactNode;
  button?: ReactNode;
}

/** The strip that closes a row or a card at its foot. */
export function InteractiveRowChin({ variant, heading, body, leading, icon, button }: InteractiveRowChinProps) {
  const marginRight = useZelkTheme().newTheme.space.between['between-md'];
  const color = 'element/foreground/content/on-surface-context';
  const actions: Record<string, ReactNode> = { icon, button };

  return (
    <View style={styles.chin}>
      {leading && <View style={[styles.centred, { marginRight }]}>{processInteractiveRowElements(leading)}</View>}
      <View style={[styles.texts, { marginRight }]}>
        <Heading.Xxs isHeading={false} numberOfLines={1} color={color}>
          {heading}
        </Heading.Xxs>
        <Body.Sm numberOfLines={1} color={color}>
          {body}
        </Body.Sm>
      </View>
      <View style={styles.chin}>{actions[variant]}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  chin: { flexDirection: 'row', alignItems: 'center' },
  centred: { justifyContent: 'center' },
  texts: { flex: 1, gap: 4 },
});

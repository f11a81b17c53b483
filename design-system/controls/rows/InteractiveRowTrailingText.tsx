import { StyleSheet, View } from 'react-native';
import { Body, Heading } from '../../typography/families';

export interface InteractiveRowTrailingTextProps {
  variant?: 'standard-text' | 'utility-text';
  heading?: string;
  body?: string;
}

/** An amount over its note, at the end of a row. */
export function InteractiveRowTrailingText({ variant, heading, body }: InteractiveRowTrailingTextProps) {
  const Title = variant === 'standard-text' ? Heading.Xs : Heading.Xxs;
  return (
    <View style={styles.trailing}>
      <Title isHeading={false} numberOfLines={1} tabular>
        {heading}
      </Title>
      <Body.Sm numberOfLines={1} tabular color="element/foreground/content/on-surface-alternate">
        {body}
      </Body.Sm>
    </View>
  );
}

const styles = StyleSheet.create({ trailing: { alignItems: 'flex-end' } });

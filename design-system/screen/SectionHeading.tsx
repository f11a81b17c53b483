import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonLink } from '../controls/buttons/ButtonLink';
import { Heading } from '../typography/families';

interface Props {
  title: string;
  /** Adds a "See all" link. */
  onSeeAll?: () => void;
  /** Any other link or small button beside the title. */
  action?: ReactNode;
}

export function SectionHeading({ title, onSeeAll, action }: Props) {
  const trailing = onSeeAll ? <ButtonLink content="See all" accessibilityHint={title} onPress={onSeeAll} /> : action;
  return (
    <View style={styles.heading}>
      <Heading.Sm style={styles.title}>{title}</Heading.Sm>
      {trailing && <View style={styles.end}>{trailing}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    minHeight: 28,
  },
  title: { flexShrink: 1 },
  end: { maxWidth: '100%' },
});

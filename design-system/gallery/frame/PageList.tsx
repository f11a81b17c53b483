/*
 * Lists the gallery's pages under group headings and reports the family of the page that was
 * pressed, leaving navigation to the parent.
 */
import { Pressable } from 'react-native';
import { Icon } from '../../icons/Icon';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Heading, Label } from '../../typography/families';
import { pages } from '../pages';

/**
 * This sets the order of the headings. It is also a filter: a page whose group is not named here
 * is not listed.
 */
const groups = ['Foundations', 'Controls', 'Surfaces', 'Screen pieces', 'Kits', 'Screens'] as const;

export function PageList({ onOpen }: { onOpen: (family: string) => void }) {
  const styles = useThemedStyles(sheet);
  return groups.map((group) => {
    const members = pages.filter((page) => page.group === group);
    // A group without pages gets no heading.
    if (members.length === 0) return null;
    // The rows form a nested array with keys of their own, so a family has to be unique within its
    // group.
    return [
      <Heading.Sm key={group} style={styles.group}>
        {group}
      </Heading.Sm>,
      members.map(({ family, title }) => (
        <Pressable key={family} role="link" onPress={() => onOpen(family)} style={styles.row}>
          <Label.Md style={styles.title}>{title}</Label.Md>
          <Icon token="caret-right-regular" size="content-xs" color="element/foreground/content/on-surface-alternate" />
        </Pressable>
      )),
    ];
  });
}

const sheet = createThemedStyleSheet({
  group: { marginTop: 'between-2xl', marginBottom: 'between-2xs' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    borderBottomWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/divider',
  },
  title: { flexGrow: 1 },
});

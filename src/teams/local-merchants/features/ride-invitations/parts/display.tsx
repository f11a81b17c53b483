import type { RideShareOffer } from '@core/features/rides/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { Children, type ComponentProps, isValidElement, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { toListItems } from '../texts';

interface TextBlock {
  title: string;
  subtitle?: string;
}

export const CenteredContent = ({ title, subtitle }: TextBlock) => (
  <Box gap="between-xs" alignItems="center">
    <Heading.Sm numberOfLines={2} style={styles.centered}>
      {title}
    </Heading.Sm>
    {subtitle ? <Secondary.Sm style={styles.centered}>{subtitle}</Secondary.Sm> : null}
  </Box>
);

/** What the merchant pays. */
export const OfferDetails = ({ title, subtitle }: TextBlock) => (
  <Box bg="element/background/container" radius="radius-lg" p="padding-3xl" gap="between-md" style={styles.row}>
    <Thumbnail icon="car-front-fill" />
    <Box flex={1} gap="between-3xs">
      <Strong.Xs numberOfLines={3}>{title}</Strong.Xs>
      {subtitle ? <Secondary.Sm numberOfLines={2}>{subtitle}</Secondary.Sm> : null}
    </Box>
  </Box>
);

type CustomDividerProps = Omit<ComponentProps<typeof Divider>, 'children'> & { content: string };

export const CustomDivider = ({ content, ...divider }: CustomDividerProps) => (
  <View style={styles.row}>
    <View style={styles.line}>
      <Divider {...divider} />
    </View>
    <Body.Sm>{content}</Body.Sm>
    <View style={styles.line}>
      <Divider {...divider} />
    </View>
  </View>
);

export const ListItem = ({ icon, title }: { icon: IconToken; title: string }) => (
  <View style={styles.row}>
    <Icon token={icon} size="content-xs-h" />
    <Body.Md style={styles.text}>{title}</Body.Md>
  </View>
);

/** Draws its `List.Item`s and nothing else. */
export function List({ children }: { children?: ReactNode }) {
  const items = Children.toArray(children).filter((child) => isValidElement(child) && child.type === ListItem);
  return items.length > 0 ? <Box gap="between-sm">{items as ReactElement[]}</Box> : null;
}
List.Item = ListItem;

export const ReservationDetails = ({ reservation }: { reservation: NonNullable<RideShareOffer['reservation']> }) => (
  <List>
    {toListItems({ reservation }).map(({ id, icon, title }) => (
      <List.Item key={id} icon={icon} title={title} />
    ))}
  </List>
);

/** A titled section; without content there is no title either. */
export function SectionHeader({ title, children }: { title: string; children?: ReactNode }) {
  if (Children.toArray(children).length === 0) return null;
  return (
    <Box gap="between-md">
      <Heading.Sm>{title}</Heading.Sm>
      {children}
    </Box>
  );
}

export const CardMessage = ({
  title,
  subtitle,
  icon = 'question-circle-regular',
}: TextBlock & { icon?: IconToken }) => (
  <RowGroup>
    <ItemRow icon={icon} title={title} note={subtitle || undefined} />
  </RowGroup>
);

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1 },
  text: { flexShrink: 1 },
});

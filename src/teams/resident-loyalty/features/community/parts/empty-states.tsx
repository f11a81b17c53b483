import { Button } from '@kit/controls/buttons/Button';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { ANNOUNCEMENTS } from '../groups';
import { useCommunityPostsContext } from '../posts-context';
import { Thumbnail } from './Thumbnail';

export const EmptyState = ({ icon, heading }: { icon: IconToken; heading: string }) => (
  <Box alignItems="center" gap="between-md" p="padding-5xl">
    <View aria-hidden>
      <Thumbnail icon={icon} showBorder={false} />
    </View>
    <Heading.Sm style={styles.centered}>{heading}</Heading.Sm>
  </Box>
);

interface CardProps {
  leftIcon: IconToken;
  centerIcon: IconToken;
  rightIcon: IconToken;
  heading: string;
  buttonContent?: string;
  onButtonPress?: () => void;
  hideButton?: boolean;
}

export const EmptyStateCard = ({
  leftIcon,
  centerIcon,
  rightIcon,
  heading,
  buttonContent = '',
  onButtonPress,
  hideButton = false,
}: CardProps) => (
  <Box alignItems="center" gap="between-lg" p="padding-5xl" bg="element/background/container" radius="radius-lg">
    <View aria-hidden style={styles.tiles}>
      <Thumbnail icon={leftIcon} style={styles.left} />
      <Thumbnail icon={centerIcon} />
      <Thumbnail icon={rightIcon} style={styles.right} />
    </View>
    <Heading.Sm style={styles.centered}>{heading}</Heading.Sm>
    {!hideButton && <Button size="small" content={buttonContent} onPress={onButtonPress} />}
  </Box>
);

export function ActivityFeedViewEmptyState({ openCreatePostSheet }: { openCreatePostSheet: () => void }) {
  const isAnnouncements = useCommunityPostsContext().selectedGroup?.type === ANNOUNCEMENTS;
  return (
    <EmptyStateCard
      leftIcon="shopping-bag-regular"
      centerIcon="stroller-regular"
      rightIcon="paw-print-regular"
      heading={isAnnouncements ? 'No announcements yet' : 'Share, sell, lend a hand.'}
      hideButton={isAnnouncements}
      buttonContent="Create a post"
      onButtonPress={openCreatePostSheet}
    />
  );
}

export const GroupsViewEmptyState = ({ openJoinGroupSheet }: { openJoinGroupSheet: () => void }) => (
  <EmptyStateCard
    leftIcon="running-shoe-regular"
    centerIcon="fork-knife-vertical-regular"
    rightIcon="popcorn-regular"
    heading="Do fun things with other people."
    buttonContent="Create a group"
    onButtonPress={openJoinGroupSheet}
  />
);

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  tiles: { width: 152, alignItems: 'center' },
  left: { position: 'absolute', right: '10.5%', transform: [{ rotate: '-4deg' }] },
  right: { position: 'absolute', left: '10.5%', transform: [{ rotate: '4deg' }] },
});

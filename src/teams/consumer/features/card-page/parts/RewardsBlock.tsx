/*
 * Lists what the card earns, from sections that are kept as content outside the app. The block
 * shows placeholder rows while they load and leaves itself out if there are none. Each section
 * becomes a row with its icon, title, optional badges and value, and the header's action depends
 * only on the props passed in. If one section has a second icon, all rows move over to make room
 * for it.
 */
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';

interface RewardBadge {
  label: string;
  icon: IconToken;
}

interface RewardSection {
  title: string;
  /** "3X" */
  value: string;
  icon: IconToken;
  /** Peeks out from behind `icon`, for a reward that covers two things. */
  secondIcon?: IconToken;
  badges?: RewardBadge[];
}

/**
 * The type describes what is expected of the content and isn't checked when it arrives. As
 * sections may be missing, callers have to allow for that.
 */
export const useRewardsEntrypointsContent = () =>
  useGetCmsJson<{ sections?: RewardSection[] }>('wallet-bonus-rewards-sections');

export interface CardBlockHeaderProps {
  isAuthorizedUser?: boolean;
  headerAvatarInitials?: string;
  showPreferencesButton?: boolean;
  /**
   * Serves both the avatar and the preferences button, so the caller has to know from its own
   * props which of them was pressed.
   */
  onHeaderActionPress?: () => void;
}

/** The action beside a card block's title. */
export function CardBlockHeaderAction({
  isAuthorizedUser,
  headerAvatarInitials,
  showPreferencesButton,
  onHeaderActionPress,
}: CardBlockHeaderProps) {
  // Empty initials fall through to the preferences button, since the avatar would have nothing to
  // show. The avatar has room for three characters, while the label reads out all of them.
  if (isAuthorizedUser && headerAvatarInitials) {
    return (
      <PressTarget aria-label={`${headerAvatarInitials}, authorized user`} reach={6} onPress={onHeaderActionPress}>
        <Avatar size="small" fallback={headerAvatarInitials.slice(0, 3)} />
      </PressTarget>
    );
  }
  if (!showPreferencesButton) return null;
  return (
    <ButtonIcon
      icon="preferences-regular"
      size="small"
      treatment="solid"
      color="secondary"
      accessibilityLabel="Preferences"
      onPress={onHeaderActionPress}
    />
  );
}

/** What the Zelk Card earns. */
export default function RewardsBlock(header: CardBlockHeaderProps) {
  const { data, loading } = useRewardsEntrypointsContent();
  if (loading) return <LoadingRowGroup count={3} />;
  // Covers a failed load, content without sections and an empty list: a title without rows would
  // be of no use.
  if (!data?.sections?.length) return null;
  // Decided once for the whole list. If each row looked only at its own icon, titles with and
  // without an overlay would start at different places.
  const hasStack = data.sections.some(({ secondIcon }) => secondIcon);
  // Rows are keyed by title, so two sections must not share one. The overlay comes before the
  // thumbnail in the frame, which puts it behind.
  return (
    <RowGroup title="Rewards" action={<CardBlockHeaderAction {...header} />}>
      {data.sections.map(({ title, value, icon, secondIcon, badges = [] }) => (
        <ItemRow
          key={title}
          leading={
            <View style={[styles.frame, hasStack && styles.indented]}>
              {secondIcon && <OverlayTile icon={secondIcon} />}
              <Thumbnail icon={icon} />
            </View>
          }
          title={title}
          note={badges.length > 0 && <Badges badges={badges} />}
          isOneStop
          trailing={<Strong.Xs color="visual/accent/accent-primary">{value}</Strong.Xs>}
        />
      ))}
    </RowGroup>
  );
}

/**
 * The position is part of the key, so two badges with the same label in one row don't clash.
 */
const Badges = ({ badges }: { badges: RewardBadge[] }) => (
  <Box flexDirection="row" flexWrap="wrap" gap="between-2xs" mt="between-2xs">
    {badges.map(({ label, icon }, position) => (
      <Badge
        key={`badge-${position}-${label}`}
        content={label}
        leftIcon={icon}
        color="context"
        treatment="outline"
        size="XS"
      />
    ))}
  </Box>
);

/**
 * Drawn only for a section with a second icon; its place comes from the overlay style, relative to
 * the frame around it.
 */
const OverlayTile = ({ icon }: { icon: IconToken }) => (
  <Box
    bg="element/background/container"
    radius="radius-xs"
    borderWidth="stroke-sm"
    borderColor="element/foreground/contour/outline-alternate"
    style={styles.overlay}
  >
    <Icon token={icon} size="content-2xs" />
  </Box>
);

/**
 * The overlay is 30 wide and starts 18 to the left of the frame, so 12 of it lie behind the main
 * icon. A change to its width or offset calls for new values for the padding and the indent too.
 */
const styles = StyleSheet.create({
  frame: { width: 40, height: 40, flexShrink: 0 },
  /** Room for the overlay tile, in every row so that the titles line up. */
  indented: { marginLeft: 14 },
  overlay: {
    position: 'absolute',
    top: 5,
    left: -18,
    width: 30,
    height: 30,
    // Centers the icon in the part that shows.
    paddingRight: 11,
    alignItems: 'center',
    justifyContent: 'center',
    opacity: 0.6,
  },
});

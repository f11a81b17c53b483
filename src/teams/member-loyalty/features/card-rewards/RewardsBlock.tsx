import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

interface RewardBadge {
  label: string;
  icon: IconToken;
}

interface RewardSection {
  title: string;
  /** "3X" */
  value: string;
  icon: IconToken;
  badges?: RewardBadge[];
}

export const useRewardsEntrypointsContent = () =>
  useGetCmsJson<{ sections?: RewardSection[] }>('wallet-bonus-rewards-sections');

export interface CardBlockHeaderProps {
  isAuthorizedUser?: boolean;
  headerAvatarInitials?: string;
  showPreferencesButton?: boolean;
  onHeaderActionPress?: () => void;
}

/** The action beside a card block's title. */
export function CardBlockHeaderAction({
  isAuthorizedUser,
  headerAvatarInitials,
  showPreferencesButton,
  onHeaderActionPress,
}: CardBlockHeaderProps) {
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
  if (!data?.sections?.length) return null;
  return (
    <RowGroup title="Rewards" action={<CardBlockHeaderAction {...header} />}>
      {data.sections.map(({ title, value, icon, badges = [] }) => (
        <ItemRow
          key={title}
          icon={icon}
          title={title}
          note={badges.length > 0 && <Badges badges={badges} />}
          trailing={<Strong.Xs color="visual/accent/accent-primary">{value}</Strong.Xs>}
        />
      ))}
    </RowGroup>
  );
}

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

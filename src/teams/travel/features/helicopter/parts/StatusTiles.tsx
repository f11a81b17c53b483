import { BenefitThumbnail } from '@app/teams/member-loyalty/features/rewards/parts/BenefitBlock';
import { useRecordSheet } from '@app/teams/member-loyalty/features/status/use-record-sheet';
import { useTier } from '@core/features/loyalty/use-tier';
import { UserTierNames } from '@core/services-query/loyalty/types';
import { Caret, ItemRow, Rows } from '@kit/screen/rows';
import { View } from 'react-native';
import { useBladeContent } from '../content';

/** What helicopter flights offer a member of this status. */
export function BladeStatusTiles() {
  const { currentTier, loadingLoyaltyUser } = useTier();
  const { tiles } = useBladeContent();
  const { sheet, openSheet } = useRecordSheet();
  const own = {
    [UserTierNames.BLUE]: tiles?.tilesBlue,
    [UserTierNames.SILVER]: tiles?.tilesSilver,
    [UserTierNames.GOLD]: tiles?.tilesGold,
    [UserTierNames.RODEDIZA]: tiles?.tilesRodediza,
  }[currentTier.statusName as string];
  if (loadingLoyaltyUser || !own?.length) return null;
  return (
    <View>
      <Rows>
        {own.map(({ title, description, icon, link }) => (
          <ItemRow
            key={title}
            leading={<BenefitThumbnail url={icon?.url} />}
            title={title ?? ''}
            note={description}
            trailing={link && <Caret />}
            onPress={link ? () => openSheet(link) : undefined}
          />
        ))}
      </Rows>
      {sheet}
    </View>
  );
}

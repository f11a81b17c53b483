import { BenefitThumbnail } from '@app/shared/loyalty/BenefitBlock';
import { useRecordSheet } from '@app/shared/loyalty/use-record-sheet';
import { UserTierNames } from '@core/features/loyalty/types';
import { useTier } from '@core/features/loyalty/use-tier';
import { Caret, ItemRow, Rows } from '@kit/screen/rows';
import { View } from 'react-native';
import { useBladeContent } from '../content';

/** What helicopter flights offer a member of this status. */
export function BladeStatusTiles() {
  const { currentTier, loadingLoyaltyUser, loyaltyUserError } = useTier();
  const { tiles } = useBladeContent();
  const { sheet, openSheet } = useRecordSheet();
  const own = {
    [UserTierNames.BLUE]: tiles?.tilesBlue,
    [UserTierNames.SILVER]: tiles?.tilesSilver,
    [UserTierNames.GOLD]: tiles?.tilesGold,
    [UserTierNames.RODEDIZA]: tiles?.tilesRodediza,
  }[currentTier.statusName as string];
  if (loadingLoyaltyUser || loyaltyUserError || !own?.length) return null;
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

import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { ThumbnailSize } from '@kit/controls/thumbnails/thumbnail-sizes';
import { useThemeType } from '@kit/theme/use-theme-type';

export function PartnerIcon({ partner, size }: { partner: LoyaltyPartnerRecord; size?: ThumbnailSize }) {
  const icon = (useThemeType() === 'dark' && partner.loyaltyPartnerIconDark) || partner.loyaltyPartnerIcon;
  return icon ? (
    <Thumbnail variant="image" src={icon.url} size={size} />
  ) : (
    <Thumbnail icon="airplane-tilt-regular" size={size} />
  );
}

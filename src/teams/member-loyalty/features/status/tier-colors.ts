import { VantorPurple } from '@core/features/loyalty/tiers';
import type { LegacyColors } from '@kit/theme/legacy-colors';
import { blue, gray, orange } from '@kit/theme/palettes';
import { globalTheme } from '@kit/theme/theme-object';

export interface TierColors {
  colorGradient: readonly [secondary: string, primary: string];
  /** For text on the gradient. */
  fontColor: string;
  /** For the tier's name on the gradient. */
  labelColor: string;
}

interface TierColorsInput {
  /** The level's `order`. */
  tier: number;
  currentTheme: LegacyColors;
  loyaltyUserError?: unknown;
  loadingLoyaltyUser?: boolean;
}

export const VANTOR_ORDER = 5;

/** For a level above Rodediza. */
const VANTOR_PALETTE = { primary: blue[900], secondary: VantorPurple };

/** A tier looks the same in both color modes. Only the gray of an unknown tier follows the theme. */
export function getTierColors({
  tier,
  currentTheme,
  loyaltyUserError,
  loadingLoyaltyUser,
}: TierColorsInput): TierColors {
  const { rewardsTier, contentOnColor } = globalTheme.light;
  const { backgroundTertiary, contentSecondary, contentTertiary } = currentTheme;
  const tierLabelColor = [contentTertiary, blue[50], gray[50], orange[200], blue[100]][tier] ?? contentOnColor;
  const labelColor = loyaltyUserError ? contentSecondary : tierLabelColor;
  if (loadingLoyaltyUser || loyaltyUserError) {
    return { colorGradient: [backgroundTertiary, backgroundTertiary], fontColor: contentSecondary, labelColor };
  }
  const { primary, secondary } = rewardsTier[tier] ?? VANTOR_PALETTE;
  return { colorGradient: [secondary, primary], fontColor: contentOnColor, labelColor };
}

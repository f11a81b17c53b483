import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { useCoreSheet } from '@kit/sheets/older/use-core-sheet';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { themeTypes } from '@kit/theme/options';
import { useZelkTheme } from '@kit/theme/ThemeProvider';

/** The controller of whichever sheet implementation the flag selects. Only the core one has `isOpen`. */
export function useZelkSheetControl(): SheetController & { isOpen?: boolean } {
  const isZelkSheetEnabled = useFeatureFlag('appEnableZelkSheet');
  const zelkSheet = useZelkSheet();
  const coreSheet = useCoreSheet();
  return isZelkSheetEnabled ? zelkSheet : coreSheet;
}

/** A sheet's backdrop in the dark theme. Undefined otherwise, which keeps the sheet's default. */
export function useZelkSheetScrimColor(): string | undefined {
  const { type, newTheme } = useZelkTheme();
  if (type !== themeTypes.Dark) return undefined;
  return newTheme.color['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-100'];
}

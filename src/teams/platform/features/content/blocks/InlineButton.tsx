import { openExternalLink, openLink } from '@core/services/links/open-link';
import { ownValue } from '@core/services/utilities/own-value';
import { Button } from '@kit/controls/buttons/Button';
import type { ButtonColor, ButtonTreatment } from '@kit/controls/buttons/vocabulary';
import type { StyleProp, ViewStyle } from 'react-native';
import { safeAddress } from '../markdown/safe-address';
import type { InlineButtonRecord } from '../types';

type InlineButtonProps = Partial<InlineButtonRecord> & { style?: StyleProp<ViewStyle> };

const colors: Record<string, ButtonColor> = {
  secondary: 'secondary',
  tertiary: 'secondary',
  destructive: 'destructive',
  negative: 'destructive',
};
const treatments: Record<string, ButtonTreatment> = { outline: 'outline', tertiary: 'ghost', link: 'ghost' };

/** A button that the editors put into a page. Without an address that may be opened it isn't drawn. */
export function InlineButton({ text, url, linkType, variant, intent, icon, style }: InlineButtonProps) {
  const address = safeAddress(url ?? undefined);
  if (!text || !address) return null;
  const open = linkType === 'external' ? openExternalLink : openLink;
  return (
    <Button
      content={text}
      color={ownValue(colors, intent) ?? ownValue(colors, variant) ?? 'primary'}
      treatment={ownValue(treatments, variant) ?? 'solid'}
      leftIcon={icon?.derizName ?? undefined}
      onPress={() => open(address)}
      style={style}
    />
  );
}

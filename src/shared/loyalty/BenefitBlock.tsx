import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';

interface Props {
  title: string;
  subtitle?: string;
  /** The address of a one-color image. `derizIcon` wins over it. */
  icon?: string;
  derizIcon?: IconToken;
  onPress: () => void;
  ctaButton?: ReactElement;
}

/** One benefit on a card of its own. */
export function BenefitBlock({ title, subtitle, icon, derizIcon, onPress, ctaButton }: Props) {
  return (
    <RowGroup>
      <ItemRow
        title={title}
        note={subtitle}
        leading={<BenefitThumbnail url={icon} token={derizIcon} />}
        trailing={ctaButton ?? <Caret />}
        onPress={onPress}
      />
    </RowGroup>
  );
}

/** The content team's icons are line drawings, so they are tinted to show in both color modes. */
export function BenefitThumbnail({ url, token }: { url?: string; token?: IconToken }) {
  const { contentPrimary } = useZelkTheme();
  if (token || !url) return <Thumbnail icon={token ?? 'sparkle-regular'} />;
  return (
    <Thumbnail variant="custom">
      <CoreImage
        source={{ uri: url }}
        resizeMode="contain"
        tintColor={contentPrimary}
        style={benefitBlockStyles.icon}
      />
    </Thumbnail>
  );
}

const benefitBlockStyles = StyleSheet.create({ icon: { width: 24, height: 24 } });

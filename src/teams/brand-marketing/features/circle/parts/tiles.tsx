import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { toIconToken } from '@kit/icons/icon-names';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import type { IconListRecord } from '../types';
import { getCtaTheme } from './cta-theme';

interface TileProps {
  title: string | null;
  description: string | null;
  /** The name of an icon record. */
  leftIcon?: string;
  campaignId?: string | null;
  /** Without a text there is no button. */
  buttonText?: string;
  onPress?: () => void;
  isLoading?: boolean;
  isDisabled?: boolean;
  isExpired?: boolean;
}

/** A benefit with its call to action. */
export function AmbrelFeedTile({
  title,
  description,
  leftIcon,
  campaignId,
  buttonText,
  onPress,
  isLoading,
  isDisabled,
  isExpired,
}: TileProps) {
  const theme = getCtaTheme(isExpired);
  return (
    <Box
      bg={theme.tileBackgroundColor}
      radius="radius-lg"
      p="padding-3xl"
      gap="between-md"
      testID={campaignId ? `circle-benefit-${campaignId}` : undefined}
      style={styles.tile}
    >
      <View style={styles.texts}>
        {leftIcon && <Icon token={toIconToken(leftIcon)} size="content-md" color={theme.iconColor} />}
        <View style={styles.fill}>
          <Strong.Xxs color={theme.textColor}>{title}</Strong.Xxs>
          {description && <Body.Sm color={theme.secondaryTextColor}>{description}</Body.Sm>}
        </View>
      </View>
      {buttonText && (
        <Button
          content={buttonText}
          accessibilityHint={title ?? undefined}
          size="small"
          color={theme.buttonColor}
          treatment={theme.buttonTreatment}
          isLoading={isLoading}
          isDisabled={isDisabled}
          onPress={onPress}
          style={styles.button}
        />
      )}
    </Box>
  );
}

interface SimpleTileProps {
  buttonText: string;
  onPress: () => void;
  isLoading?: boolean;
  isDisabled?: boolean;
  isExpired?: boolean;
}

/** A link at the end of its row. */
export function AmbrelFeedSimpleTile({
  buttonText,
  onPress,
  isLoading,
  isDisabled,
  isExpired = false,
}: SimpleTileProps) {
  return (
    <View style={styles.end}>
      {isLoading ? (
        <Skeleton width={96} height={28} borderRadius={14} />
      ) : (
        <ButtonLink
          content={buttonText}
          accessibilityHint={buttonText}
          color={getCtaTheme(isExpired).buttonLinkColor}
          rightIcon="caret-right-bold"
          isDisabled={isDisabled}
          onPress={onPress}
        />
      )}
    </View>
  );
}

export function AmbrelIconList({ title, iconListItem }: Pick<IconListRecord, 'title' | 'iconListItem'>) {
  if (iconListItem.length === 0) return null;
  return (
    <Box gap="between-sm">
      {title && <Heading.Sm>{title}</Heading.Sm>}
      {iconListItem.map(({ id, text, description, iconLink }) => (
        <AmbrelFeedTile key={id} title={text} description={description} leftIcon={iconLink?.name} />
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  /** With large text or on a small phone the button moves below the texts. */
  tile: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end' },
  texts: { flex: 1, minWidth: 170, flexDirection: 'row', alignItems: 'center', gap: 12 },
  button: { alignSelf: 'center' },
  fill: { flex: 1 },
  end: { flexDirection: 'row', justifyContent: 'flex-end' },
});

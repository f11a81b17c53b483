import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Section } from './Section';

export const IMAGE_SIZE = 48;

interface ContentProps {
  content: string;
  description?: string;
  color?: ColorToken;
}

export const Content = ({ content, description, color }: ContentProps) => (
  <View>
    <Body.Sm color={color}>{content}</Body.Sm>
    {Boolean(description) && <Body.Xs color={color}>{description}</Body.Xs>}
  </View>
);

interface Props {
  title: string;
  subtitle?: string;
  description?: string;
  /** A picture of the car. */
  imageSrc?: string;
  isSelected?: boolean;
  isDisabled?: boolean;
  isError?: boolean;
  /** The price. */
  trailing?: ReactNode;
  onPress?: () => void;
}

function Frame({ isSelected = false, children }: { isSelected?: boolean; children: ReactNode }) {
  const { color } = useZelkTheme().newTheme;
  const borderColor =
    color[isSelected ? 'action/foreground/contour/outline-context' : 'element/foreground/contour/outline-alternate'];
  return <View style={[styles.card, { borderColor, borderWidth: isSelected ? 2 : 1 }]}>{children}</View>;
}

/** One class of car. A list of them is a radio group. */
export function FareEstimateCard({
  title,
  subtitle,
  description,
  imageSrc,
  isSelected,
  isDisabled = false,
  isError = false,
  trailing,
  onPress,
}: Props) {
  const column = useTextColumn();
  const noteColor: ColorToken = isError ? 'validation/foreground/content/error' : 'action/foreground/content/secondary';
  return (
    <PressTarget
      role={onPress ? 'radio' : undefined}
      aria-checked={onPress && Boolean(isSelected)}
      isDisabled={isDisabled}
      onPress={onPress}
    >
      <Frame isSelected={isSelected}>
        {imageSrc ? (
          <CoreImage source={{ uri: imageSrc }} alt="" style={[styles.picture, isDisabled && styles.dimmed]} />
        ) : (
          <Box width={IMAGE_SIZE} height={IMAGE_SIZE} alignItems="center" justifyContent="center">
            <Icon token={isError ? 'warning-regular' : 'car-front-fill'} size="content-md" color={noteColor} />
          </Box>
        )}
        <View style={column}>
          <Heading.Xxs>{title}</Heading.Xxs>
          {Boolean(subtitle) && <Content content={subtitle ?? ''} description={description} color={noteColor} />}
        </View>
        {trailing}
      </Frame>
    </PressTarget>
  );
}

export const FareEstimateCardLoader = () => (
  <Frame>
    <Skeleton width={IMAGE_SIZE} height={IMAGE_SIZE} borderRadius={4} />
    <View style={styles.texts}>
      <Skeleton width={100} height={20} borderRadius={4} />
      <Skeleton width={150} height={16} borderRadius={4} />
    </View>
    <Icon token="caret-right-bold" size="content-sm" color="visual/accent/accent-secondary" />
  </Frame>
);

export const FareEstimateFormLoader = () => (
  <Section gap="between-md">
    <Skeleton width={120} height={24} borderRadius={4} />
    <FareEstimateCardLoader />
  </Section>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    padding: 10,
    borderRadius: 12,
  },
  picture: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: 8 },
  dimmed: { opacity: 0.4 },
  texts: { flex: 1, gap: 2 },
});

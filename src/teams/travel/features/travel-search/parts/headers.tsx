import { DEVICE_SAFE_TOP_PADDING } from '@core/services/config/app-constants';
import { pluralizeUnit } from '@core/services/text/words';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { BETWEEN, LAYOUT } from '@kit/tokens/sizes';
import { Body, Heading } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';

export const TravelType = { FLIGHT: 'FLIGHT', HOTEL: 'HOTEL' } as const;
export type TravelType = (typeof TravelType)[keyof typeof TravelType];

export const COLLAPSED_HEADER_HEIGHT = 55;
export const EXPANDED_HEADER_HEIGHT = 268;

type MovingStyle = AnimatedStyle<ViewStyle>;

interface AnimatedExpandedHeaderProps {
  translateStyles?: MovingStyle;
  opacityStyles?: MovingStyle;
  handleLayout?: (event: LayoutChangeEvent) => void;
  children: ReactNode;
}

/** Lies over the top of a list and moves up with it. */
export const AnimatedExpandedHeader = ({
  translateStyles,
  opacityStyles,
  handleLayout,
  children,
}: AnimatedExpandedHeaderProps) => (
  <Animated.View style={[styles.expanded, translateStyles]}>
    <Animated.View style={opacityStyles} onLayout={handleLayout}>
      {children}
    </Animated.View>
  </Animated.View>
);

interface AnimatedCollapsedHeaderProps {
  height: number;
  opacityStyles?: MovingStyle;
  children: ReactNode;
}

export function AnimatedCollapsedHeader({ height, opacityStyles, children }: AnimatedCollapsedHeaderProps) {
  const top = useZelkSafeInsets().top + DEVICE_SAFE_TOP_PADDING;
  return (
    <Animated.View style={[styles.collapsed, { top, height }, opacityStyles]} pointerEvents="box-none">
      {children}
    </Animated.View>
  );
}

const GUESTS = { [TravelType.FLIGHT]: 'traveler', [TravelType.HOTEL]: 'guest' };

export const getGuestsText = (count: number, useCase: TravelType) =>
  pluralizeUnit({ count, singularUnitName: GUESTS[useCase], showCount: true });

interface SearchHeaderCollapsedProps {
  labelElement: ReactNode;
  dates: string;
  numGuests: number;
  useCase: TravelType;
  opacityStyles?: MovingStyle;
  /** False where the screen has a fixed Back button, for which the row leaves room. */
  hasBackButton?: boolean;
  onPress?: () => void;
}

/** Where tabs follow at a fixed height; the picture above the list has the same text at any size. */
const ONE_SMALL_LINE = { numberOfLines: 1, maxFontSizeMultiplier: 1.2 };

export function SearchHeaderCollapsed({
  labelElement,
  dates,
  numGuests,
  useCase,
  opacityStyles,
  hasBackButton = true,
  onPress,
}: SearchHeaderCollapsedProps) {
  const goBack = useGoBack();
  const details = (
    <View style={styles.data}>
      {labelElement}
      <Secondary.Xs {...(!hasBackButton && ONE_SMALL_LINE)}>
        {dates} • {getGuestsText(numGuests, useCase)}
      </Secondary.Xs>
    </View>
  );
  return (
    <Animated.View style={[styles.row, opacityStyles]} pointerEvents="box-none">
      <View style={styles.back}>
        {hasBackButton && (
          <ButtonIcon
            icon="arrow-left-regular"
            treatment="ghost"
            color="harmony"
            accessibilityLabel="Back"
            onPress={goBack}
          />
        )}
      </View>
      {onPress ? (
        <PressTarget role="button" accessibilityHint="Edit your search" onPress={onPress} style={styles.press}>
          {details}
          <Icon token="pencil-simple-regular" size="content-xs-h" color={SECONDARY_COLOR} />
        </PressTarget>
      ) : (
        details
      )}
    </Animated.View>
  );
}

interface SearchHeaderProps {
  label: string;
  dates: string;
  numGuests: number;
  useCase: TravelType;
  imageUrl?: string;
  onPress: () => void;
}

/** The scrim keeps the text readable on any picture. */
const SCRIM = ['rgba(0,0,0,0.3)', 'rgba(0,0,0,0.1)', 'rgba(0,0,0,0.72)'] as const;
const ON_PICTURE = 'visual/foreground/content/on-scrim-black';

export function SearchHeaderExpandedBase({ label, dates, numGuests, useCase, imageUrl, onPress }: SearchHeaderProps) {
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <PressTarget role="button" accessibilityHint="Edit your search" onPress={onPress} style={styles.picture}>
        <Box bg="visual/fixed/context/context-fixed-deep" style={StyleSheet.absoluteFill} />
        {imageUrl ? <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} alt="" /> : null}
        <LinearGradient colors={SCRIM} style={StyleSheet.absoluteFill} />
        <View style={styles.caption}>
          <Heading.Xl color={ON_PICTURE} numberOfLines={2} maxFontSizeMultiplier={1.4}>
            {label}
          </Heading.Xl>
          <View style={styles.details}>
            <Body.Sm color={ON_PICTURE} maxFontSizeMultiplier={1.4} style={styles.shrink}>
              {dates} • {getGuestsText(numGuests, useCase)}
            </Body.Sm>
            <Icon token="pencil-simple-regular" size="content-xs-h" color={ON_PICTURE} />
          </View>
        </View>
      </PressTarget>
    </ThemeProvider>
  );
}

interface SearchHeaderExpandedProps extends SearchHeaderProps {
  translateStyles?: MovingStyle;
  opacityStyles?: MovingStyle;
}

export const SearchHeaderExpanded = ({
  translateStyles,
  opacityStyles,
  imageUrl = '',
  ...header
}: SearchHeaderExpandedProps) => (
  <AnimatedExpandedHeader translateStyles={translateStyles} opacityStyles={opacityStyles}>
    <SearchHeaderExpandedBase {...header} imageUrl={imageUrl} />
  </AnimatedExpandedHeader>
);

const styles = StyleSheet.create({
  expanded: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  collapsed: { position: 'absolute', left: 0, right: 0, zIndex: 2 },
  row: { flexDirection: 'row', minHeight: COLLAPSED_HEADER_HEIGHT, marginHorizontal: LAYOUT.body['margin-standard'] },
  back: { width: 44, justifyContent: 'center', marginLeft: -8, marginRight: 16 },
  press: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  data: { flex: 1, justifyContent: 'center', gap: 2 },
  details: { flexDirection: 'row', alignItems: 'center', gap: BETWEEN['between-sm'] },
  shrink: { flexShrink: 1 },
  picture: { height: EXPANDED_HEADER_HEIGHT, justifyContent: 'flex-end', overflow: 'hidden' },
  caption: { gap: 4, paddingVertical: 16, paddingLeft: LAYOUT.body['margin-standard'], paddingRight: 64 },
});

import { Label, Paragraph } from '@kit/typography/CoreTypography';
import { StyleSheet } from 'react-native';
import { themedText, themedView } from './themed-parts';

export const ContentTitle = themedText(Label.Large, ({ contentPrimary }) => ({
  color: contentPrimary,
  marginBottom: 8,
}));

export const ContentDescription = themedText(Paragraph.Small, ({ contentTertiary }) => ({ color: contentTertiary }));

export const BenefitDescription = themedText(Paragraph.Small, ({ contentTertiary }) => ({
  color: contentTertiary,
  marginTop: 8,
}));

export const SideBadgeText = themedText(Label.XSmall, () => ({ paddingVertical: 0, paddingHorizontal: 10 }));

export const SideBadgeContainer = themedView(() => ({
  position: 'absolute',
  height: 20,
  transform: [{ rotate: '270deg' }],
  alignItems: 'center',
  justifyContent: 'center',
  borderBottomLeftRadius: 8,
  borderBottomRightRadius: 8,
}));

export const styles = StyleSheet.create({
  shadowProp: { borderRadius: 8, marginVertical: 16, flex: 1 },
});

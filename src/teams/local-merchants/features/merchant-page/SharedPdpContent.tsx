import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ToolbarElevated, type ToolbarElevatedProps } from '@kit/surfaces/toolbar/ToolbarElevated';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { PdpFrame } from './parts/PdpFrame';
import type { PdpVariant } from './rules';
import { type MerchantPageArgs, useMerchantPage } from './use-merchant-page';

export { getThemeContextFromCategory } from './rules';

/** For a sheet that scrolls the content of `useMerchantPage` itself. */
export function createPdpSheetToolbarProps(
  onPress: () => void,
  title?: string,
  backgroundColor = 'transparent',
): ToolbarElevatedProps {
  const text = title?.trim();
  return {
    actionLeft: <ButtonIcon icon="x-bold" size="medium" color="harmony" accessibilityLabel="Close" onPress={onPress} />,
    isAnimated: true,
    hasNotch: true,
    hasBorder: false,
    hasBackground: false,
    style: { backgroundColor },
    ...(text && {
      mainContent: (
        <View style={styles.title}>
          <Heading.Xs numberOfLines={1}>{text}</Heading.Xs>
        </View>
      ),
    }),
  };
}

const FloatingHeader = ({
  onBack,
  variant,
  topInset,
}: {
  onBack: () => void;
  variant?: PdpVariant;
  topInset: number;
}) => (
  <ToolbarElevated
    behavior={variant === 'sheet' ? 'spacious' : 'standard'}
    actionLeft={<ButtonIcon icon="x-bold" size="small" color="harmony" accessibilityLabel="Go back" onPress={onBack} />}
    style={{ marginTop: topInset }}
  />
);

/** The merchant page inside another screen or a sheet, with its own scrolling and close button. */
export function SharedPdpContent({ onBack, ...args }: MerchantPageArgs & { onBack: () => void }) {
  return (
    <PdpFrame
      {...useMerchantPage(args, onBack)}
      variant={args.variant}
      renderHeader={(topInset) => <FloatingHeader onBack={onBack} variant={args.variant} topInset={topInset} />}
    />
  );
}

const styles = StyleSheet.create({ title: { width: '100%', alignItems: 'center', paddingHorizontal: 44 } });

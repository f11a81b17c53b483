import type { OrderStatusEnum } from '@core/features/storefront/types';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { LinearGradient } from 'expo-linear-gradient';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { getOrderStatusTexts } from '../texts';

const STEPS: { icon: IconToken; statuses: readonly OrderStatusEnum[] }[] = [
  { icon: 'store-fill', statuses: ['PLACED'] },
  { icon: 'shopping-bag-fill', statuses: ['PACKING', 'PACKED'] },
  { icon: 'car-front-fill', statuses: ['IN_DELIVERY'] },
  { icon: 'house-simple-fill', statuses: ['DELIVERED'] },
];

/** -1 for a status that isn't on the way to the door. */
export const stepOf = (status: OrderStatusEnum) => STEPS.findIndex(({ statuses }) => statuses.includes(status));

interface StepProps {
  token: IconToken;
  isSelected: boolean;
  title?: string;
}

function IconWithBackground({ token, isSelected, title }: StepProps) {
  const { color } = useZelkTheme().newTheme;
  const content = isSelected ? 'action/foreground/content/on-context' : 'element/foreground/contour/outline';
  const backgroundColor = color[isSelected ? 'action/background/context' : 'element/background/container-highest'];
  return (
    <View style={[styles.step, { backgroundColor }]}>
      <Icon token={token} size="content-sm" color={content} />
      {title && (
        // The line has no room for more. The page's title says the same.
        <Heading.Xxs weight="standard" isHeading={false} color={content} maxFontSizeMultiplier={1.4}>
          {title}
        </Heading.Xxs>
      )}
    </View>
  );
}

/** The line after a step: filled behind the order, fading where it is. */
function RenderLine({ statusIndex, index }: { statusIndex: number; index: number }) {
  const { color } = useZelkTheme().newTheme;
  if (index === STEPS.length - 1) return null;
  const [active, inactive] = [color['action/background/context'], color['element/background/container-highest']];
  if (index === statusIndex) {
    return (
      <LinearGradient colors={[active, inactive]} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }} style={styles.line} />
    );
  }
  return <View style={[styles.line, { backgroundColor: index < statusIndex ? active : inactive }]} />;
}

/** How far an order has come. Draws nothing for a canceled one. */
export function StorefrontOrderProgressBar({ currentStatus }: { currentStatus: OrderStatusEnum }) {
  const statusIndex = stepOf(currentStatus);
  if (statusIndex < 0) return null;
  const { progressText } = getOrderStatusTexts(currentStatus);
  return (
    <View
      accessible
      role="progressbar"
      aria-label="Order progress"
      aria-valuemin={1}
      aria-valuemax={STEPS.length}
      aria-valuenow={statusIndex + 1}
      aria-valuetext={progressText}
      style={styles.row}
    >
      {STEPS.map(({ icon }, index) => (
        <Fragment key={icon}>
          <IconWithBackground
            token={icon}
            isSelected={statusIndex >= index}
            title={index === statusIndex ? progressText : undefined}
          />
          <RenderLine statusIndex={statusIndex} index={index} />
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  step: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: 40,
    minHeight: 40,
    paddingHorizontal: 10,
    borderRadius: 20,
  },
  line: { flex: 1, height: 4 },
});

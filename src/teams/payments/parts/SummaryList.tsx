import type { MethodDisplay } from '@app/shared/wallet/method-display';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { isText, Rows } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

type Size = 'small' | 'medium';

export interface SummaryRowProps {
  label: string;
  value?: string;
  /** Rendered in place of `value`. */
  customValue?: ReactNode;
  labelColor?: ColorToken;
  orientation?: 'horizontal' | 'vertical';
  size?: Size;
  trailing?: ReactNode;
  /** No space above and below, for a parent that spaces its rows, such as `SummaryList`. */
  embedded?: boolean;
  showDivider?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A label and its value. */
export function SummaryRow({
  label,
  value,
  customValue,
  labelColor = SECONDARY_COLOR,
  orientation,
  size = 'medium',
  trailing,
  embedded = false,
  showDivider = false,
  style,
}: SummaryRowProps) {
  const Text = size === 'small' ? Body.Sm : Body.Md;
  const isVertical = orientation === 'vertical';
  const hasLargerText = useHasLargerText();
  return (
    <View style={style}>
      <Box flexDirection="row" alignItems="center" gap="between-md" my={embedded ? undefined : 'between-xl'}>
        <View
          // A phone's reader says both at one stop. What else stands here may have something to press.
          accessible={customValue === undefined || isText(customValue)}
          style={isVertical ? styles.stacked : [styles.sideBySide, hasLargerText && styles.wrapping]}
        >
          <Text color={labelColor} style={!isVertical && styles.startLabel}>
            {label}
          </Text>
          {customValue ?? (
            <Text tabular style={!isVertical && styles.endValue}>
              {value}
            </Text>
          )}
        </View>
        {trailing}
      </Box>
      {showDivider && <Divider />}
    </View>
  );
}

type EditableProps = Omit<SummaryRowProps, 'trailing'> & { onEdit?: () => void };

/** A row with a "Change" link, which is left out without `onEdit`. */
export const EditableSummaryRow = ({ onEdit, ...row }: EditableProps) => (
  <SummaryRow
    {...row}
    trailing={
      onEdit && (
        <ButtonLink
          content="Change"
          size="small"
          accessibilityLabel={`Change ${row.label.toLowerCase()}`}
          onPress={onEdit}
          style={styles.edit}
        />
      )
    }
  />
);

type MethodProps = Omit<EditableProps, 'label' | 'value' | 'customValue'> & {
  label?: string;
  method: Pick<MethodDisplay, 'icon' | 'title'>;
};

export const PaymentMethodSummaryRow = ({ method, label = 'Payment method', ...row }: MethodProps) => (
  <EditableSummaryRow
    {...row}
    label={label}
    customValue={
      <Box flexDirection="row" alignItems="center" gap="between-xs" flexShrink={1}>
        <Icon token={method.icon} size="content-sm" />
        <Body.Md style={styles.label}>{method.title}</Body.Md>
      </Box>
    }
  />
);

interface SummaryListProps {
  items?: SummaryRowProps[];
  /** Rows with `embedded` set: the list spaces and divides them. */
  children?: ReactNode;
  variant?: 'outline' | 'plain';
  size?: Size;
  borderColor?: ColorToken;
}

export function SummaryList({
  items,
  children,
  variant = 'outline',
  size = 'medium',
  borderColor = 'element/foreground/contour/divider',
}: SummaryListProps) {
  const rows = items?.map((item) => <SummaryRow key={item.label} size={size} {...item} embedded />) ?? children;
  const list = (
    <Rows>
      {Children.toArray(rows).map((row, index) => (
        <Box key={isValidElement(row) ? row.key : index} py={size === 'small' ? 'padding-xl' : 'padding-3xl'}>
          {row}
        </Box>
      ))}
    </Rows>
  );
  if (variant === 'plain') return list;
  return (
    <Box
      bg="element/background/surface"
      radius="radius-lg"
      borderWidth="stroke-xs"
      borderColor={borderColor}
      px="padding-3xl"
    >
      {list}
    </Box>
  );
}

const styles = StyleSheet.create({
  sideBySide: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', columnGap: 8 },
  /** With larger text, a value that has no room beside its label goes below. */
  wrapping: { flexWrap: 'wrap' },
  startLabel: { flexShrink: 1, marginRight: 'auto' },
  stacked: { flex: 1, alignItems: 'flex-start', gap: 2 },
  label: { flexShrink: 1 },
  endValue: { flexShrink: 1, textAlign: 'right' },
  edit: { alignSelf: 'center' },
});

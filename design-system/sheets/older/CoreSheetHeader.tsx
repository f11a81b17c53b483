import { StyleSheet, View } from 'react-native';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { useLayerTitle } from '../../surfaces/toolbar/layer-title';
import { LAYOUT } from '../../tokens/sizes';
import { Body, Heading } from '../../typography/families';

export interface CoreSheetHeaderProps {
  title?: string;
  description?: string;
  showCloseIcon?: boolean;
  close?: () => void;
}

export function CoreSheetHeader({ title, description, showCloseIcon = false, close }: CoreSheetHeaderProps) {
  const titleId = useLayerTitle();
  return (
    <View style={styles.header}>
      <View style={[styles.texts, showCloseIcon && styles.besideIcon]}>
        {title && (
          <View id={titleId}>
            <Heading.Md>{title}</Heading.Md>
          </View>
        )}
        {description && <Body.Sm color="element/foreground/content/on-surface-alternate">{description}</Body.Sm>}
      </View>
      {showCloseIcon && (
        <ButtonIcon icon="x-bold" size="small" color="harmony" accessibilityLabel="Close" onPress={() => close?.()} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 12,
    paddingHorizontal: LAYOUT.body['margin-standard'],
    paddingBottom: 16,
  },
  texts: { flex: 1, gap: 4 },
  /** One line of title stands level with the cross. */
  besideIcon: { minHeight: 36, justifyContent: 'center' },
});

import { StyleSheet, View } from 'react-native';
import { DISABLED_CONTENT_OPACITY } from '../../chrome/chrome-rules';
import { Body, Heading } from '../../typography/families';

export interface ItemValueProps {
  title?: string;
  description?: string;
  location?: 'menu' | 'list';
  isDisabled?: boolean;
}

/** The title that the choosable items share, with a description where there is room for one. */
export function ItemValue({ title, description, location = 'menu', isDisabled = false }: ItemValueProps) {
  const isInList = location === 'list';
  return (
    <View style={[styles.value, isDisabled && { opacity: DISABLED_CONTENT_OPACITY }]}>
      <View style={styles.title}>
        {title && isInList && (
          <Heading.Xs isHeading={false} numberOfLines={1}>
            {title}
          </Heading.Xs>
        )}
        {title && !isInList && <Body.Md numberOfLines={1}>{title}</Body.Md>}
      </View>
      {isInList && <Body.Md color="element/foreground/content/on-surface-alternate">{description}</Body.Md>}
    </View>
  );
}

const styles = StyleSheet.create({
  value: { flex: 1, minWidth: 0 },
  title: { minHeight: 24, justifyContent: 'center', marginTop: 1 },
});

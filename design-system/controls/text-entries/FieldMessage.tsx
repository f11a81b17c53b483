import { StyleSheet, View } from 'react-native';
import { Icon } from '../../icons/Icon';
import { Body } from '../../typography/families';
import { BesideLine } from './BesideLine';

/** The text under a field. An error is spoken as soon as it appears. */
export function FieldMessage({ id, text, hasError }: { id?: string; text?: string; hasError: boolean }) {
  if (!text) return null;
  const color = hasError ? 'validation/foreground/content/error' : 'element/foreground/content/on-surface-alternate';
  return (
    <View id={id} style={styles.message}>
      {hasError && (
        <BesideLine lineHeight={18}>
          <Icon token="warning-circle-fill" size="content-2xs-h" color={color} />
        </BesideLine>
      )}
      <Body.Xs role={hasError ? 'alert' : undefined} color={color} style={styles.text}>
        {text}
      </Body.Xs>
    </View>
  );
}

const styles = StyleSheet.create({
  message: { flexDirection: 'row', gap: 4 },
  text: { flexShrink: 1 },
});

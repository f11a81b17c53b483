import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const INK = 'element/background/surface';

/** The top of a Zelk Card, with its number masked. */
export const CardImage = () => (
  <Box aria-hidden bg="element/foreground/content/on-surface" p="padding-2xl" style={styles.card}>
    <Icon token="logo-regular" size="content-md" color={INK} />
    <Label.Sm mode="mono" color={INK} maxFontSizeMultiplier={1}>
      •••• •••• •••• ••••
    </Label.Sm>
  </Box>
);

const styles = StyleSheet.create({
  card: {
    width: 200,
    height: 75,
    alignSelf: 'center',
    justifyContent: 'space-between',
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
  },
});

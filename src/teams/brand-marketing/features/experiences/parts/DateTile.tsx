import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { formatInZone } from '../rules';

/** Calendar leaves don't grow with the text: the date also stands in words beside them. */
const MOST_GROWTH = 1.2;

/** The day of an event as a calendar leaf, for use on a picture. */
export const DateTile = ({ date, timeZone }: { date: string; timeZone?: string }) => (
  <Box aria-hidden bg="element/background/surface" radius="radius-sm" style={styles.tile}>
    <Label.Xs color="action/foreground/content/context" maxFontSizeMultiplier={MOST_GROWTH}>
      {formatInZone(date, 'MMM', timeZone).toUpperCase()}
    </Label.Xs>
    <Strong.Md tabular maxFontSizeMultiplier={MOST_GROWTH}>
      {formatInZone(date, 'D', timeZone)}
    </Strong.Md>
  </Box>
);

const styles = StyleSheet.create({ tile: { width: 48, alignItems: 'center', paddingTop: 6, paddingBottom: 4 } });

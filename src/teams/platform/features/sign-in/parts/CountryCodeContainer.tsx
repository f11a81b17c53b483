import { PressTarget, type PressTargetProps } from '@kit/controls/press/PressTarget';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet } from 'react-native';

/** The box in front of the phone field that holds the country code. */
export function CountryCodeContainer({ style, ...press }: PressTargetProps) {
  const { backgroundSecondary, borderOpaque } = useZelkTheme();
  const colors = { backgroundColor: backgroundSecondary, borderColor: borderOpaque };
  return <PressTarget {...press} style={[styles.box, colors, style]} />;
}

const styles = StyleSheet.create({
  box: {
    height: 54,
    paddingVertical: 6,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 4,
    marginTop: 6,
    marginRight: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

import { openLink } from '@core/services/links/open-link';
import { Paragraph } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';

interface LinkProps extends TokenTextProps {
  as?: ComponentType<TokenTextProps>;
  href?: string;
  underline?: boolean;
  /** Opens the link outside the app. */
  skipInAppBrowser?: boolean;
}

/** A text that opens an address. Without one it is disabled. */
export const Link = ({
  as: Text = Paragraph.Sm,
  href,
  underline = true,
  skipInAppBrowser = false,
  ...text
}: LinkProps) => (
  <Text
    role="link"
    onPress={() => href && void openLink(href, skipInAppBrowser)}
    disabled={!href}
    style={underline && styles.underline}
    weight="standard"
    color="action/foreground/content/context"
    {...text}
  />
);

const styles = StyleSheet.create({ underline: { textDecorationLine: 'underline', textDecorationStyle: 'solid' } });

/*
 * Lists the links that come with the session's component, each as a centered row that opens its
 * address when pressed.
 */
import type { UiComponent } from '@core/features/checkout/types';
import { openLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const TermsAndConditionsLinkRow = ({ url, label }: { url: string; label: string }) => (
  <PressTarget role="link" onPress={() => void openLink(url)} style={styles.link}>
    <Label.Sm color={SECONDARY_COLOR} style={styles.label}>
      {label}
    </Label.Sm>
  </PressTarget>
);

/**
 * A missing list counts as empty and draws nothing. Label and address together form the key, so
 * two links may share one of them.
 */
export function CheckoutTermsAndConditions({ config: { links = [] } }: UiComponent) {
  if (links.length === 0) return null;
  return (
    <Box>
      {links.map((link) => (
        <TermsAndConditionsLinkRow key={`${link.label} ${link.url}`} {...link} />
      ))}
    </Box>
  );
}

/**
 * The minimum height keeps a small label easy to press.
 */
const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  label: { textAlign: 'center' },
});

import { outward } from '@core/features/legal-documents/outward-hosts';
import { openLink } from '@core/services/links/open-link';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const COLOR = 'action/foreground/content/secondary';
const FAQ = `${outward.helpCenter}/mobile-checkout`;
const TERMS = '/terms/mobile-checkout';

const LinkedWords = ({ url, children }: { url: string; children: string }) => (
  <Body.Xs color={COLOR} underline role="link" onPress={() => void openLink(url)}>
    {children}
  </Body.Xs>
);

export const DiningCheckoutFAQTermsLink = () => (
  <Body.Xs color={COLOR} style={styles.line}>
    {'For questions about the Mobile Checkout experience, see '}
    <LinkedWords url={FAQ}>Mobile Checkout FAQ</LinkedWords>
    {'. '}
    <LinkedWords url={TERMS}>Terms apply.</LinkedWords>
  </Body.Xs>
);

const styles = StyleSheet.create({ line: { textAlign: 'center', marginTop: 12, marginBottom: 8 } });

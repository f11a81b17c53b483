import { EQUINOX_TERMS_URL, ZELK_EQUINOX_TERMS_URL } from '@core/features/gym/constants';
import { openLink } from '@core/services/links/open-link';
import { Secondary } from '@kit/screen/text';

const TermsLink = ({ title, url }: { title: string; url: string }) => (
  <Secondary.Sm role="link" underline onPress={() => void openLink(url)}>
    {title}
  </Secondary.Sm>
);

export const TermsLinks = () => (
  <Secondary.Sm>
    <TermsLink title="Equinox Member Terms & Conditions" url={EQUINOX_TERMS_URL} />
    {' and '}
    <TermsLink title="Equinox x Zelk Terms & Conditions" url={ZELK_EQUINOX_TERMS_URL} />.
  </Secondary.Sm>
);

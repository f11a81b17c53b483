import { externalLinks } from '@core/features/legal-documents/external-links';
import { openLink } from '@core/services/links/open-link';
import { Secondary } from '@kit/screen/text';

/** A link within a sentence. */
function TermsPageLink({ title, page }: { title: string; page: string }) {
  return (
    <Secondary.Xs role="link" underline onPress={() => void openLink(page)}>
      {title}
    </Secondary.Xs>
  );
}

export const TermsLink = () => (
  <TermsPageLink title="Zelk Services Terms of Use" page={externalLinks.Legal.ZelkServicesTermsOfUse} />
);

export const MastercardCreditTermsLink = () => (
  <TermsPageLink title="Residential Payment Credit Offer Terms" page={externalLinks.Legal.CreditTermsConditions} />
);

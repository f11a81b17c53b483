import { externalLinks } from '@core/features/legal-documents/external-links';
import { openLink } from '@core/services/links/open-link';
import { Body } from '@kit/typography/families';

/** A link within a sentence. */
function TermsPageLink({ title, page }: { title: string; page: string }) {
  return (
    <Body.Xs
      role="link"
      underline
      color="element/foreground/content/on-surface-alternate"
      onPress={() => void openLink(page)}
    >
      {title}
    </Body.Xs>
  );
}

export const TermsLink = () => (
  <TermsPageLink title="Zelk Services Terms of Use" page={externalLinks.Legal.ZelkServicesTermsOfUse} />
);

export const MastercardCreditTermsLink = () => (
  <TermsPageLink title="Residential Payment Credit Offer Terms" page={externalLinks.Legal.CreditTermsConditions} />
);

import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { externalLinks } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import { getAppVersion } from '@core/services/config/platform-facts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';

const { Legal } = externalLinks;

const DOCUMENTS = [
  { title: 'Terms of use', address: Legal.ZelkPlatformTerms },
  { title: 'Privacy policy', address: Legal.PrivacyPolicy },
  { title: 'Earning points', address: Legal.EarningTerms },
  { title: 'Rewards and benefits', address: Legal.RewardsAndBenefits },
  { title: 'Rent reporting', address: Legal.RentReportingTerms },
  { title: 'All terms and conditions', address: Legal.TermsConditions },
];

/** What the member has agreed to, and the way out. */
export default function AccountDetails() {
  const { navigateTo } = useZelkNavigation();
  const isClosing = Boolean(useGetClosureSummaryQuery().data?.requestedAt);
  return (
    <Page testID="account-details" heading="Account details">
      <RowGroup title="Legal">
        {DOCUMENTS.map(({ title, address }) => (
          <LinkRow key={title} title={title} isExternal onPress={() => void openDocument(address)} />
        ))}
        <LinkRow title="Licenses" onPress={() => navigateTo('Licenses')} />
      </RowGroup>
      <RowGroup title="Your account">
        <LinkRow
          icon="door-regular"
          title={isClosing ? 'Your account is being closed' : 'Close account'}
          note={isClosing ? 'We got your request' : 'Review what changes before you decide'}
          onPress={() => navigateTo('CloseAccount')}
        />
      </RowGroup>
      <Secondary.Xs style={{ textAlign: 'center' }}>{`Zelk ${getAppVersion}`}</Secondary.Xs>
    </Page>
  );
}

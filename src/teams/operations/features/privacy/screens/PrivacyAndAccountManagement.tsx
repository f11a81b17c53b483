import { externalLinks, PRIVACY_REQUEST_FORM } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { PrivacyFeatures } from '../parts/PrivacyFeatures';
import { PrivacyToggleRow } from '../parts/PrivacyToggleRow';

/** Which features may use the member's data, and how they ask what is known of them. */
export default function PrivacyAndAccountManagementScreenV2() {
  return (
    <Page
      testID="privacy"
      heading="Privacy"
      description="You control how Zelk uses your data. Changes take effect right away."
    >
      <PrivacyFeatures Row={PrivacyToggleRow} />
      <RowGroup title="Your data">
        <LinkRow
          title="Privacy policy"
          isExternal
          onPress={() => void openDocument(externalLinks.Legal.PrivacyPolicy)}
        />
        <LinkRow
          title="Submit a privacy request"
          note="View, correct, or delete your personal data"
          isExternal
          onPress={() => void openDocument(PRIVACY_REQUEST_FORM)}
        />
      </RowGroup>
    </Page>
  );
}

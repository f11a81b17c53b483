import { externalLinks } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';

export const TermsButton = () => (
  <Box alignItems="flex-start">
    <Button
      content="Read the rent reporting terms"
      size="small"
      color="secondary"
      onPress={() => openDocument(externalLinks.Legal.RentReportingTerms)}
    />
  </Box>
);

import { openExternalLink } from '@core/services/links/open-link';
import { Button } from '@kit/controls/buttons/Button';
import { FAQItem } from '@kit/screen/FAQItem';
import { HeaderAction } from '@kit/screen/PageHeader';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { FAQS } from '../texts';

interface FaqProps {
  faqType: keyof typeof FAQS;
  leasingContactEmail?: string;
}

export function FAQSheet({
  sheetRef,
  faqType,
  onClose,
  leasingContactEmail,
}: FaqProps & { sheetRef: SheetController['ref']; onClose: () => void }) {
  return (
    <SheetPartial ref={sheetRef} accessibilityLabel="Frequently asked questions">
      <Box gap="between-sm">
        <Heading.Md>Frequently asked questions</Heading.Md>
        {FAQS[faqType].map((faq) => (
          <FAQItem key={faq.question} {...faq} />
        ))}
        {leasingContactEmail && (
          <Button
            content="Email the leasing office"
            color="secondary"
            behavior="fill"
            onPress={() => void openExternalLink(`mailto:${leasingContactEmail.split('?')[0]}`)}
          />
        )}
        <Button content="Done" behavior="fill" onPress={onClose} />
      </Box>
    </SheetPartial>
  );
}

export function LeaseFaqs({ showSmallButton = false, ...faq }: FaqProps & { showSmallButton?: boolean }) {
  const { ref, open, close } = useZelkSheet();
  return (
    <HeaderAction>
      <Button
        content={showSmallButton ? 'FAQ' : 'FAQs'}
        size={showSmallButton ? 'XS' : 'small'}
        color="secondary"
        onPress={open}
      />
      <FAQSheet {...faq} sheetRef={ref} onClose={close} />
    </HeaderAction>
  );
}

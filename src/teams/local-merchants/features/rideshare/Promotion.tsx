import { Link } from '@app/shared/links/Link';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useRideshareTabData } from './content';

/** What editors promote at present, if anything. A press explains it. */
export function Promotion() {
  const sheet = useZelkSheet();
  const tab = useRideshareTabData().data?.rideshareTab;
  if (!tab?.promoBannerTitle) return null;
  const { promoBannerTitle: title, promoBannerCaption: caption, promoTermsApplyCopy, promoTermsApplyLink } = tab;
  const hasSheet = Boolean(tab.promoBottomSheetTitle || tab.promoBottomSheetCaption);
  return (
    <Box gap="between-sm">
      <RowGroup>
        <ItemRow
          icon="tag-regular"
          title={title}
          note={caption}
          trailing={hasSheet && <Caret />}
          onPress={hasSheet ? sheet.open : undefined}
        />
      </RowGroup>
      {promoTermsApplyCopy && promoTermsApplyLink && (
        <Link as={Body.Sm} href={promoTermsApplyLink}>
          {promoTermsApplyCopy}
        </Link>
      )}
      <TitledSheet ref={sheet.ref} title={tab.promoBottomSheetTitle || title} close={sheet.close}>
        <Secondary.Md>{tab.promoBottomSheetCaption}</Secondary.Md>
      </TitledSheet>
    </Box>
  );
}

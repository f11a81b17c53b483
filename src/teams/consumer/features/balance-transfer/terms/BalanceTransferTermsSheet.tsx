import { usePDFGenerator } from '@app/teams/platform/features/pdf-viewer/use-pdf-generator';
import { Button } from '@kit/controls/buttons/Button';
import { Divider } from '@kit/layout/Divider';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading, Label, Paragraph } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { StyleSheet, Text } from 'react-native';
import { SuperscriptText } from '../parts/copy';
import { parseMarkdownBold, type TermsRow, type TermsSheetContent } from './content';
import { generateTermsSheetHTML } from './document';

const TermsSheetSubtitle = ({ text }: { text: string }) => (
  <Secondary.Sm>
    {parseMarkdownBold(text).map((segment, index) =>
      segment.bold ? <Label.Sm key={index}>{segment.text}</Label.Sm> : segment.text,
    )}
  </Secondary.Sm>
);

function TermsInfoValue({ value, valueVariant }: Pick<TermsRow, 'value' | 'valueVariant'>) {
  if (!value) return null;
  return valueVariant === 'paragraph' ? (
    <Paragraph.Sm color={SECONDARY_COLOR}>{value}</Paragraph.Sm>
  ) : (
    <Strong.Xs>{value}</Strong.Xs>
  );
}

function TermsInfoRow({ label, value, subtitle, valueVariant }: TermsRow) {
  const hasColumns = !useHasLargerText();
  return (
    <Box flexDirection={hasColumns ? 'row' : 'column'} alignItems="flex-start" gap="between-sm" p="padding-xl">
      <Label.Sm color={SECONDARY_COLOR} style={hasColumns && styles.label}>
        {label}
      </Label.Sm>
      <Text style={hasColumns && styles.value}>
        <TermsInfoValue value={value} valueVariant={valueVariant} />
        {value && subtitle ? '  ' : null}
        {subtitle ? <TermsSheetSubtitle text={subtitle} /> : null}
      </Text>
    </Box>
  );
}

const InfoRowWithSection = ({ row, isLast }: { row: TermsRow; isLast: boolean }) => (
  <>
    {row.sectionTitle ? (
      <>
        <Box bg="element/background/inverse/inverse-surface" px="padding-xl" py="padding-md">
          <Label.Sm color="element/foreground/content/inverse/inverse-on-surface">{row.sectionTitle}</Label.Sm>
        </Box>
        <Divider />
      </>
    ) : null}
    <TermsInfoRow {...row} />
    {!isLast && <Divider />}
  </>
);

interface Props {
  sheet: SheetController;
  content: TermsSheetContent & { sheetTitle: string };
}

export function BalanceTransferTermsSheet({ sheet: { ref, close }, content }: Props) {
  const { generatePDF, isGeneratingPDF } = usePDFGenerator();
  const { sheetTitle, sheetSubtitle, title, infoRows, disclosures } = content;
  const pdf = (destination: 'share' | 'viewer') => () =>
    void generatePDF({
      html: generateTermsSheetHTML(content),
      fileName: 'Balance transfer terms',
      title: sheetTitle,
      destination,
    });
  return (
    <TitledSheet ref={ref} title={sheetTitle} description={sheetSubtitle} testID="transfer-terms">
      <Heading.Xxs>{title}</Heading.Xxs>
      <Box radius="radius-md" borderColor="element/foreground/contour/divider" style={styles.table}>
        {infoRows.map((row, index) => (
          <InfoRowWithSection key={index} row={row} isLast={index === infoRows.length - 1} />
        ))}
      </Box>
      {disclosures.map((disclosure, index) => (
        <Box key={index} gap="between-3xs">
          <Label.Sm>{disclosure.title}</Label.Sm>
          <SuperscriptText component={Secondary.Xs} color={SECONDARY_COLOR} text={disclosure.body} />
        </Box>
      ))}
      <Box gap="between-sm">
        <Button
          content="View PDF"
          color="secondary"
          behavior="fill"
          isDisabled={isGeneratingPDF}
          onPress={pdf('viewer')}
        />
        <Button
          content="Share PDF"
          color="secondary"
          behavior="fill"
          isDisabled={isGeneratingPDF}
          onPress={pdf('share')}
        />
        <Button content="Done" behavior="fill" onPress={close} />
      </Box>
    </TitledSheet>
  );
}

const styles = StyleSheet.create({
  table: { borderWidth: 1, overflow: 'hidden' },
  label: { width: 105 },
  value: { flex: 1 },
});

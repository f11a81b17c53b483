import { usePDFGenerator } from '@app/teams/platform/features/pdf-viewer/use-pdf-generator';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';

type PdfRequest = Parameters<ReturnType<typeof usePDFGenerator>['generatePDF']>[0];

/** A header button that opens a document as a PDF. The document is only built when it is pressed. */
export function DownloadButton({ label, build }: { label: string; build: () => PdfRequest }) {
  const { generatePDF, isGeneratingPDF } = usePDFGenerator();
  if (isGeneratingPDF) return <ActivityIndicator accessibilityLabel="Creating your PDF" />;
  return (
    <ButtonIcon
      icon="download-simple-regular"
      color="secondary"
      treatment="ghost"
      accessibilityLabel={label}
      onPress={() => void generatePDF(build())}
    />
  );
}

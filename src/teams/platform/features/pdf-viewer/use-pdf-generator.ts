import { handleError } from '@core/services/errors/handle-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showAlert } from '@platform/alert';
import { makePdf } from '@platform/pdf';
import type { Html } from '@platform/pdf/html';
import { useState } from 'react';

interface PdfRequest {
  html: Html;
  fileName: string;
  title: string;
}

/** Prints markup to a PDF and opens it in the viewer. A failure is shown here, so `generatePDF` never rejects. */
export function usePDFGenerator() {
  const { navigateTo, navigation } = useZelkNavigation();
  const [isGeneratingPDF, setGenerating] = useState(false);

  // TODO(balance-transfer): add `destination: 'share'`, which skips the viewer.
  async function generatePDF({ html, fileName, title }: PdfRequest) {
    setGenerating(true);
    try {
      const { uri } = await makePdf(html, fileName);
      if (navigation.isFocused()) navigateTo('PDFViewer', { pdfPath: uri, title });
    } catch (err) {
      handleError({ err, tags: { operationId: 'generatePDF' } });
      showAlert('Error', 'Failed to generate PDF');
    }
    setGenerating(false);
  }

  return { generatePDF, isGeneratingPDF };
}

/*
 * Turns markup into a PDF file, then opens it in the viewer screen or passes it on for sharing.
 * The hook's one flag is true from the start of a call until the file was opened or shared, or the
 * attempt failed. Failures end in an alert, apart from a share the user gave up.
 */
import { handleError } from '@core/services/errors/handle-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showAlert } from '@platform/alert';
import { makePdf } from '@platform/pdf';
import type { Html } from '@platform/pdf/html';
import { shareFile } from '@platform/share/file';
import { useState } from 'react';

interface PdfRequest {
  html: Html;
  fileName: string;
  title: string;
  /** Default: the viewer. */
  destination?: 'viewer' | 'share';
}

function reportShareFailure(error: unknown) {
  // Giving up a share rejects as well, but that is the user's choice and needs no alert.
  if (error instanceof Error && /cancel|User did not share/.test(error.message)) return;
  showAlert('Error', 'Failed to share PDF. Please try again.');
}

/** Prints markup to a PDF and opens or shares it. A failure is shown here, so `generatePDF` never rejects. */
export function usePDFGenerator() {
  const { moveOnTo } = useZelkNavigation();
  const [isGeneratingPDF, setGenerating] = useState(false);

  async function generatePDF({ html, fileName, title, destination }: PdfRequest) {
    setGenerating(true);
    try {
      const file = await makePdf(html, fileName);
      // A file without a uri is told here and not thrown, so it doesn't reach `handleError`.
      if (!file.uri) showAlert('Error', 'Failed to generate PDF file');
      else if (destination === 'share') await shareFile(file, title).catch(reportShareFailure);
      else moveOnTo('PDFViewer', { pdfPath: file.uri, title });
    } catch (err) {
      handleError({ err, tags: { operationId: 'generatePDF' } });
      showAlert('Error', 'Failed to generate PDF');
    } finally {
      // Runs after success and failure alike; without it an error would leave the flag true.
      setGenerating(false);
    }
  }

  return { generatePDF, isGeneratingPDF };
}

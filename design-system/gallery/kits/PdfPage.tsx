/*
 * Makes a PDF from HTML or downloads one, then shows it with zoom and share controls. Both buttons
 * pass a promise of a local file to `show`, which empties `file` and fills it again once the
 * promise resolves. The viewing section is mounted just while `file` is set, so its handlers can
 * rely on having one. One outcome line serves both sections: progress, page count and failures all
 * overwrite the same text.
 */
import type { LocalFile } from '@platform/file-picker/types';
import { downloadPdf, makePdf } from '@platform/pdf';
import { html } from '@platform/pdf/html';
import { PdfView } from '@platform/pdf/PdfView';
import { shareFile } from '@platform/share/file';
import { useState } from 'react';
import { Button } from '../../controls/buttons/Button';
import { TextEntry } from '../../controls/text-entries/TextEntry';
import { Specimen } from '../frame/Specimen';
import { demoUrl } from './demo-service';
import { Actions, Frame, Outcome } from './parts';

/**
 * Counts back from December 2026. `Date` rolls negative months into earlier years, so index 12
 * gives month -1, December 2025, and the last index, 35, gives month -24, January 2024. The day
 * defaults to the first, so short months can't shift the result.
 */
const MONTHS = Array.from({ length: 36 }, (_, index) =>
  new Date(2026, 11 - index).toLocaleDateString('en-US', { month: 'long', year: 'numeric' }),
);

const paymentHistory = (name: string) => html`
  <style>
    body { padding: 24px }
    h1 { margin: 0; font-size: 30px }
    p { margin: 4px 0 20px; color: #5c616c }
    th { background: #f0ede6; text-align: left }
    th, td { padding: 10px 12px; border-bottom: 1px solid #ddd8cc }
    .amount { text-align: right }
  </style>
  <h1>Payment history</h1>
  <p>Prepared for ${name}</p>
  <table>
    <tr><th>Month</th><th>Paid with</th><th class="amount">Amount</th></tr>
    ${MONTHS.map((month) => html`<tr><td>${month}</td><td>Checking ••••4321</td><td class="amount">$2,140.00</td></tr>`)}
  </table>`;

export default function PdfPage() {
  const [name, setName] = useState('Ada Moreno');
  const [file, setFile] = useState<LocalFile>();
  // Lives in the page and not in the viewer, so a newly loaded document opens at the zoom last
  // chosen.
  const [isZoomed, setZoomed] = useState(false);
  const [outcome, setOutcome] = useState('Make or download a document to see it here.');
  const fail = () => setOutcome('We couldn’t open this document.');

  // Clearing `file` first takes the earlier document off the screen while the new one is pending.
  // Success sets no text here: "Getting your document ready…" stays until the viewer's `onLoad`
  // replaces it with the name and page count.
  function show(pending: Promise<LocalFile>) {
    setFile(undefined);
    setOutcome('Getting your document ready…');
    pending.then(setFile, fail);
  }

  return (
    <>
      <Specimen title="Make or download">
        <TextEntry label="Name on the document" value={name} onChangeText={setName} />
        <Actions>
          <Button content="Make a PDF" onPress={() => show(makePdf(paymentHistory(name), 'Payment history'))} />
          <Button
            content="Get a statement"
            color="secondary"
            onPress={() => show(downloadPdf(demoUrl('statement.pdf'), 'Statement'))}
          />
        </Actions>
        <Outcome>{outcome}</Outcome>
      </Specimen>
      {file && (
        <Specimen title="View and share">
          <Frame height={420}>
            <PdfView
              file={file}
              accessibilityLabel={file.name}
              zoom={isZoomed ? 2 : 1}
              onLoad={(pageCount) => setOutcome(`${file.name} · ${pageCount} pages`)}
              onError={fail}
            />
          </Frame>
          <Actions>
            <Button content="Share" leftIcon="share-regular" onPress={() => shareFile(file).catch(fail)} />
            <Button
              content={isZoomed ? 'Zoom out' : 'Zoom in'}
              color="secondary"
              onPress={() => setZoomed(!isZoomed)}
            />
          </Actions>
        </Specimen>
      )}
    </>
  );
}

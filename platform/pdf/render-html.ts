import { File } from 'expo-file-system';
import { printToFileAsync } from 'expo-print';
import { PAGE, toPrintableDocument } from './page';
import type { RenderHtml } from './types';

export const renderHtml: RenderHtml = async (content) => {
  const { width, height, margin } = PAGE;
  const margins = { top: margin, right: margin, bottom: margin, left: margin };
  const { uri } = await printToFileAsync({
    html: toPrintableDocument(content),
    width,
    height,
    margins,
    // Android would print in the text size that the member has chosen for the phone, too large for a table's columns.
    textZoom: 100,
  });
  const printed = new File(uri);
  const bytes = await printed.bytes();
  printed.delete();
  return bytes;
};

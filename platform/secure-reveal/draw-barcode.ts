import * as write from './barcode-writers.ahead';

const WRITERS = {
  azteccode: write.azteccode,
  code128: write.code128,
  code39: write.code39,
  code93: write.code93,
  datamatrix: write.datamatrix,
  ean13: write.ean13,
  ean8: write.ean8,
  'gs1-128': write.gs1_128,
  interleaved2of5: write.interleaved2of5,
  itf14: write.itf14,
  pdf417: write.pdf417,
  qrcode: write.qrcode,
  upca: write.upca,
  upce: write.upce,
};

/** By the symbology names of the barcode writer. */
export type Symbology = keyof typeof WRITERS;

const AREA_CODES: Symbology[] = ['azteccode', 'datamatrix', 'pdf417', 'qrcode'];

/**
 * An SVG that fills its box, black on nothing: put it on white, with a margin. Undefined for a text that the symbology
 * can't encode.
 */
export function drawBarcode(symbology: Symbology, text: string): string | undefined {
  try {
    // Scanners refuse a Code 93 without its check characters, which the writer leaves out by default.
    const includecheck = symbology === 'code93';
    const svg = WRITERS[symbology]({ bcid: symbology, text, includetext: false, includecheck }, write.drawingSVG());
    // The bars of a linear code may be as tall as they like; an area code must keep its proportions.
    const fit = AREA_CODES.includes(symbology) ? 'xMidYMid meet' : 'none';
    return svg.replace('<svg ', `<svg width="100%" height="100%" preserveAspectRatio="${fit}" `);
  } catch {
    return undefined;
  }
}

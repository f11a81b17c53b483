// The browser build bundles only these ahead of time (see metro.config.js): the whole package has over 100 kinds.
export {
  azteccode,
  code39,
  code93,
  code128,
  datamatrix,
  drawingSVG,
  ean8,
  ean13,
  gs1_128,
  interleaved2of5,
  itf14,
  pdf417,
  qrcode,
  upca,
  upce,
} from 'bwip-js/browser';

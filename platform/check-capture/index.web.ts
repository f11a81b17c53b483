import { takePhoto } from '@platform/file-picker';
import { askPartner } from '@platform/partner-sheet';
import { areStandInsEnabled } from '@platform/stand-in';
import type * as Contract from './index';

let checkNumber = 1000 + (Date.now() % 8000);

const HANDWRITING = 'font-family="serif" font-style="italic" font-size="28" fill="#23408e"';

const drawFront = (amount: string) => `<text x="32" y="48" font-size="20" font-weight="700">Sample check</text>
<text x="568" y="48" font-size="18" text-anchor="end">${checkNumber}</text>
<text x="32" y="104" font-size="11">PAY TO THE ORDER OF</text><text x="32" y="138" ${HANDWRITING}>My property</text>
<text x="568" y="138" text-anchor="end" ${HANDWRITING}>${amount.replace(/[^\d$.,]/g, '')}</text>
<path d="M32 148H568M32 204H260M360 204H568" stroke="#8a8270"/>
<path d="M376 196q16-40 24-8t22-10 20 6 26-8 30 10 40-12" fill="none" stroke="#23408e" stroke-width="2"/>
<text x="32" y="240" font-size="17" font-family="monospace">000000000 0000000000 ${checkNumber}</text>`;

const BACK = `<text x="32" y="48" font-size="11">ENDORSE HERE</text><path d="M32 92H360M32 132H360" stroke="#8a8270"/>
<text x="32" y="160" font-size="11">DO NOT WRITE, STAMP OR SIGN BELOW THIS LINE</text>`;

const blurred = (drawing: string) =>
  `<filter id="blur"><feGaussianBlur stdDeviation="4"/></filter><g filter="url(#blur)">${drawing}</g>`;

/** Few people have a paper check at their desk, so the browser offers a sample beside a photo of their own. */
export const captureCheck: typeof Contract.captureCheck = async ({ side, amount }) => {
  if (!areStandInsEnabled()) return takePhoto();
  const choice = await askPartner({
    partner: 'Camera',
    icon: 'camera-regular',
    title: `Photograph the ${side} of your check`,
    choices: { sample: 'Use a sample check', photo: 'Choose a photo' },
    simulate: { blurry: 'Photo is blurry', same: 'Same check as last time' },
  });
  if (!choice) return { status: 'cancelled' };
  if (choice === 'photo') return takePhoto();
  if (side === 'front' && choice !== 'same') checkNumber += 1;

  const drawing = side === 'front' ? drawFront(amount) : BACK;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 270" font-family="sans-serif" fill="#2b2820"><rect width="600" height="270" fill="#f3ecd9"/>${choice === 'blurry' ? blurred(drawing) : drawing}</svg>`;
  const blob = new Blob([svg], { type: 'image/svg+xml' });
  const file = { uri: URL.createObjectURL(blob), name: `check-${side}.svg`, type: blob.type, size: blob.size };
  return { status: 'picked', files: [file], rejected: [] };
};

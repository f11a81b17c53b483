import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const frame = readFileSync(join(__dirname, 'phone-window.html'), 'utf8');

/** In a larger window, puts the app in a phone frame with the demo panel beside it. */
export const addPhoneFrame = (html: string) => html.replace('</head>', () => `${frame}</head>`);

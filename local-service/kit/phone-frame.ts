import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const frame = readFileSync(join(__dirname, 'phone-window.html'), 'utf8');

/** Makes the app's page keep the size of a phone in a larger window. */
export const addPhoneFrame = (html: string) => html.replace('</head>', () => `${frame}</head>`);

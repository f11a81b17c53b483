/*
 * Opens the root address and asserts nothing beyond what `open` does.
 */
import { journey } from './lib/journey.ts';

journey('The app starts', async ({ app }) => {
  await app.open('/');
});

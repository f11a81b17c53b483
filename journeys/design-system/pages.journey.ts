import { pages } from '../../design-system/gallery/pages.ts';
import { journey } from '../lib/journey.ts';

/** Reaching another page without loading the app again keeps this fast. */
const turnTo = (address: string) => {
  history.pushState(null, '', address);
  dispatchEvent(new PopStateEvent('popstate'));
};

/** What can only be reached by scrolling sideways, rows that are made for it aside. */
function findOverflow() {
  const isSidewaysRow = (element: Element | null): boolean =>
    element !== null && (getComputedStyle(element).overflowX === 'auto' || isSidewaysRow(element.parentElement));
  return [...document.querySelectorAll('[role=main] [dir=auto]')]
    .filter((text) => {
      const { left, right, width } = text.getBoundingClientRect();
      return width > 1 && left >= 0 && left < innerWidth && right > innerWidth + 1 && !isSidewaysRow(text);
    })
    .map((text) => text.textContent);
}

journey(
  'The whole kit can be read and used in light and dark, and in text of twice the size',
  async ({ app, page }) => {
    await app.open('/gallery');
    for (const { family } of pages) {
      for (const look of ['mode=light&text=1', 'mode=dark&text=2']) {
        await page.evaluate(turnTo, `/gallery/${family}?${look}`);
        await page.getByTestId('gallery-loading').waitFor({ state: 'detached' });
        await page.locator('[role=heading][aria-level="1"], h1').first().waitFor({ state: 'attached' });
        await app.checkScreen(`${family}, ${look}`);
        const hidden = await page.evaluate(findOverflow);
        if (hidden.length > 0) app.problems.push(`Out of sight on ${family}, ${look}: ${hidden.join(' | ')}`);
      }
    }
  },
  // On a development bundler each page is put together when it is first opened.
  { seconds: 300 },
);

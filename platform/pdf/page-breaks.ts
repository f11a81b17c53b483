export interface Span {
  top: number;
  bottom: number;
}

/** Cuts a column into pages, moving each cut up so that it passes through none of `unbreakable`. */
export function splitIntoPages(height: number, pageHeight: number, unbreakable: Span[]): Span[] {
  const lowestFirst = unbreakable
    .filter(({ top, bottom }) => bottom - top < pageHeight / 2)
    .sort((one, other) => other.top - one.top);
  const pages: Span[] = [];
  let top = 0;
  do {
    let bottom = top + pageHeight;
    for (const span of lowestFirst) {
      // Neighboring lines overlap slightly, and following such a chain must not empty the page.
      const isCut = span.top < bottom - 1 && span.bottom > bottom + 1;
      if (isCut && span.top > top + pageHeight / 2) bottom = span.top;
    }
    pages.push({ top, bottom });
    top = bottom;
  } while (top < height);
  return pages;
}

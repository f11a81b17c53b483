import type { Span } from './page-breaks';

export interface Box extends Span {
  left: number;
  right: number;
}

export type Shape = Box &
  (
    | { kind: 'fill'; color: string }
    | { kind: 'image'; png: string }
    | { kind: 'text'; text: string; color: string; size: number; isBold: boolean }
  );

const boxOf = ({ top, right, bottom, left }: DOMRect): Box => ({ top, right, bottom, left });

function backgroundAndBorders(box: Box, style: CSSStyleDeclaration): Shape[] {
  const width = (side: string) => Number.parseFloat(style.getPropertyValue(`border-${side}-width`));
  const fills = [
    { ...box, color: style.backgroundColor },
    { ...box, bottom: box.top + width('top'), color: style.borderTopColor },
    { ...box, top: box.bottom - width('bottom'), color: style.borderBottomColor },
    { ...box, right: box.left + width('left'), color: style.borderLeftColor },
    { ...box, left: box.right - width('right'), color: style.borderRightColor },
  ];
  return fills
    .filter((fill) => fill.bottom > fill.top && fill.right > fill.left && fill.color !== 'rgba(0, 0, 0, 0)')
    .map((fill) => ({ ...fill, kind: 'fill' }));
}

/** One shape for each line that the browser broke the text into. */
function textLines(node: Text, style: CSSStyleDeclaration): Shape[] {
  const range = node.ownerDocument.createRange();
  const look = { color: style.color, size: Number.parseFloat(style.fontSize), isBold: Number(style.fontWeight) >= 600 };
  const lines: Extract<Shape, { kind: 'text' }>[] = [];
  let previousEnd = 0;
  for (const { 0: word, index } of node.data.matchAll(/[^\s-]+-*|-+/g)) {
    range.setStart(node, index);
    range.setEnd(node, index + word.length);
    const [rect] = Array.from(range.getClientRects());
    if (!rect) continue;
    const text = style.textTransform === 'uppercase' ? word.toUpperCase() : word;
    const line = lines.at(-1);
    if (line && Math.abs(line.top - rect.top) < 1) {
      line.text += index > previousEnd ? ` ${text}` : text;
      line.right = rect.right;
    } else {
      lines.push({ ...boxOf(rect), ...look, kind: 'text', text });
    }
    previousEnd = index + word.length;
  }
  return lines;
}

function listMarker(item: Element, box: Box, style: CSSStyleDeclaration): Shape {
  const size = Number.parseFloat(style.fontSize);
  const position = Array.from(item.parentElement?.children ?? []).indexOf(item) + 1;
  const text = style.listStyleType === 'decimal' ? `${position}.` : '•';
  const right = box.left - size / 2;
  const markerBox = { top: box.top, bottom: box.top + size * 1.4, left: right - text.length * size * 0.4, right };
  return { ...markerBox, kind: 'text', text, size, color: style.color, isBold: false };
}

function picture(image: HTMLImageElement, box: Box): Shape[] {
  if (!image.naturalWidth || !image.width || !image.height) return [];
  const canvas = document.createElement('canvas');
  canvas.width = image.width * 2;
  canvas.height = image.height * 2;
  canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
  return [{ ...box, kind: 'image', png: canvas.toDataURL() }];
}

/** What the browser laid out, in painting order: backgrounds, borders, list markers, pictures and text. */
export function measureShapes(element: Element): Shape[] {
  const style = getComputedStyle(element);
  if (style.display === 'none' || style.visibility === 'hidden') return [];
  const box = boxOf(element.getBoundingClientRect());
  const shapes = backgroundAndBorders(box, style);
  if (element.tagName === 'IMG') shapes.push(...picture(element as HTMLImageElement, box));
  if (style.display === 'list-item' && style.listStyleType !== 'none') shapes.push(listMarker(element, box, style));
  return shapes.concat(
    Array.from(element.childNodes).flatMap((child) => {
      if (child.nodeType === Node.TEXT_NODE) return textLines(child as Text, style);
      return child.nodeType === Node.ELEMENT_NODE ? measureShapes(child as Element) : [];
    }),
  );
}

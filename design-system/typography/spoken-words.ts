import { Children, isValidElement, type ReactNode } from 'react';
import { fourDigitsToReadable } from './readable-digits';

interface Part {
  children?: ReactNode;
  'aria-hidden'?: boolean;
}

/**
 * What a screen reader says of a text: its words without those in a part that is hidden from it. It would say each dot, as in
 * "Checking ••••4321", and the digits as a number in the thousands.
 */
export function wordsOf(content: ReactNode): string {
  return Children.toArray(content)
    .map((part) => {
      if (!isValidElement<Part>(part)) return part;
      return part.props['aria-hidden'] ? ' ' : ` ${wordsOf(part.props.children)} `;
    })
    .join('')
    .replace(/•{4} ?(\d+)/g, (_, digits) => `ending in ${fourDigitsToReadable(digits)}`)
    .replace(/^• /, '')
    .replace(/\s+[•·]\s+/g, ', ')
    .replace(/\s+/g, ' ')
    .trim();
}

export function hasHiddenPart(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.some(hasHiddenPart);
  return isValidElement<Part>(content) && (content.props['aria-hidden'] || hasHiddenPart(content.props.children));
}

/** A part that draws its own text has words that nobody knows here: then the text is left as it is. */
const isUnknown = (part: ReactNode) => isValidElement<Part>(part) && part.props.children === undefined;

export function hasDots(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.some(hasDots) && !content.some(isUnknown);
  return isValidElement<Part>(content) ? hasDots(content.props.children) : /[•·]/.test(String(content));
}

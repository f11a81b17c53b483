import { Children, isValidElement, type ReactNode } from 'react';
import { fourDigitsToReadable } from './readable-digits';

interface Part {
  children?: ReactNode;
  'aria-hidden'?: boolean;
}

/**
 * What a screen reader says of a text: its words without those in a part that is hidden from it. It would say each dot, as in
 * "Checking ••••4321", or star, as in "a***@example.com", and the digits as a number in the thousands. It leaves out a
 * hyphen, as in "-$12.50", where it says a minus sign.
 */
export function wordsOf(content: ReactNode): string {
  return Children.toArray(content)
    .map((part) => {
      if (!isValidElement<Part>(part)) return part;
      return part.props['aria-hidden'] ? ' ' : ` ${wordsOf(part.props.children)} `;
    })
    .join('')
    .replace(/(\S)[•*]{3,}(?=\S?@)/g, '$1, hidden letters, ')
    .replace(/(?:\(•{3}\) •{3}|\*{3})-(?=\d)/g, 'a number ••••')
    .replace(/(?:ending in )?[•*]{4} ?(\d+)/gi, (_, digits) => `ending in ${fourDigitsToReadable(digits)}`)
    .replace(/^•+ /, '')
    .replace(/\s+[•·]\s+/g, ', ')
    .replace(/(^|\s)-(?=[$\d])/g, '$1−')
    .replace(/\s+/g, ' ')
    .trim();
}

export function hasHiddenPart(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.some(hasHiddenPart);
  return isValidElement<Part>(content) && (content.props['aria-hidden'] || hasHiddenPart(content.props.children));
}

const SIGNS = /[•·]|\*{3}|(^|\s)-[$\d]/;

/** A part that draws its own text has words that nobody knows here: then the text is left as it is. */
const isUnknown = (part: ReactNode) => isValidElement<Part>(part) && part.props.children === undefined;

/** Whether it has a sign that a screen reader gets wrong. */
export function hasSigns(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.some(hasSigns) && !content.some(isUnknown);
  return isValidElement<Part>(content) ? hasSigns(content.props.children) : SIGNS.test(String(content));
}

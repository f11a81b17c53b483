import { Children, isValidElement, type ReactNode } from 'react';
import { fourDigitsToReadable } from './readable-digits';

interface Part {
  children?: ReactNode;
  'aria-hidden'?: boolean;
}

const UNITS: Record<string, string> = { d: 'day', h: 'hour', m: 'minute', bd: 'bed', ba: 'bath' };

/**
 * Numbers as a member says them. A screen reader says "meters" for "17h 5m" and "squared" for the mark of a second footnote,
 * and the digits of an account or a card as a number in the thousands or millions.
 */
const spellOutNumbers = (text: string) =>
  text
    .replace(/(?:ending in [•*]*|[•*]{4}) ?(\d{4,})\b/gi, (_, digits) => `ending in ${fourDigitsToReadable(digits)}`)
    .replace(/\b\d{7,}\b|\b\d{4}(?: \d{4,6})+\b/g, fourDigitsToReadable)
    .replace(/\b(\d+) ?(bd|ba|[dhm])\b/g, (_, count, unit) => `${count} ${UNITS[unit]}${count === '1' ? '' : 's'}`)
    .replace(/(\d|[AP]M)(?: [-–] |–)(?=\d|[A-Z][a-z]{2} \d)/g, '$1 to ')
    .replace(/\/mo\b\.?/g, ' a month')
    .replace(/(\d) ?pts\b/g, '$1 points')
    .replace(/(^|\S)([⁰¹²³⁴-⁹]+)/g, (_, before, mark) => `${before}${before && ', '}footnote ${mark.normalize('NFKC')}`)
    .replace(/(footnote \d+)(?=[a-z])/gi, '$1 ');

/**
 * What a screen reader says of a text: its words without those in a part that is hidden from it. It would say each dot, as in
 * "Checking ••••4321", or star, as in "a***@example.com", and leaves out a hyphen, as in "-$12.50", where it says a minus
 * sign.
 */
export function wordsOf(content: ReactNode): string {
  const text = Children.toArray(content)
    .map((part) => {
      if (!isValidElement<Part>(part)) return part;
      return part.props['aria-hidden'] ? ' ' : ` ${wordsOf(part.props.children)} `;
    })
    .join('')
    .replace(/(\S)[•*]{3,}(?=\S?@)/g, '$1, hidden letters, ')
    .replace(/(?:\(•{3}\) •{3}|\*{3})-(?=\d)/g, 'a number ••••');
  return spellOutNumbers(text)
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

const SIGNS = /[•·⁰¹²³⁴-⁹]|\*{3}|(^|\s)-[$\d]|[Ee]nding in|\d{4} ?\d{3}|[\dM] ?[-–]|\d ?(bd|ba|[dhm])\b|\/mo\b|pts\b/;

/** A part that draws its own text has words that nobody knows here: then the text is left as it is. */
const isUnknown = (part: ReactNode) => isValidElement<Part>(part) && part.props.children === undefined;

/** Whether it has a sign that a screen reader gets wrong. */
export function hasSigns(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.some(hasSigns) && !content.some(isUnknown);
  return isValidElement<Part>(content) ? hasSigns(content.props.children) : SIGNS.test(String(content));
}

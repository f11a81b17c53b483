import { Children, isValidElement, type ReactNode } from 'react';

interface Part {
  children?: ReactNode;
  'aria-hidden'?: boolean;
}

/** What a screen reader says of a text: its words without those in a part that is hidden from it. */
export function wordsOf(content: ReactNode): string {
  return Children.toArray(content)
    .map((part) => {
      if (!isValidElement<Part>(part)) return part;
      return part.props['aria-hidden'] ? ' ' : ` ${wordsOf(part.props.children)} `;
    })
    .join('')
    .replace(/\s+/g, ' ')
    .trim();
}

export function hasHiddenPart(content: ReactNode): boolean {
  if (Array.isArray(content)) return content.some(hasHiddenPart);
  return isValidElement<Part>(content) && (content.props['aria-hidden'] || hasHiddenPart(content.props.children));
}

/** How a picture stands before a screen reader. It would stop at one without a name, also within a card, to say "image". */
export const pictureAccess = (label?: string): object =>
  label ? { accessible: true, accessibilityRole: 'image', importantForAccessibility: 'yes' } : { accessible: false };

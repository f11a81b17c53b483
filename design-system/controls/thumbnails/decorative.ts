/** For a picture that says nothing beyond the text beside it: readers pass over it. */
export const decorative = { accessible: false, accessibilityRole: 'none', alt: '' } as const;

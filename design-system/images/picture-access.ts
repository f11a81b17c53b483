/** How a picture stands before a screen reader. */
export const pictureAccess = (_label?: string): object => ({
  accessible: true,
  accessibilityRole: 'image',
  importantForAccessibility: 'yes',
});

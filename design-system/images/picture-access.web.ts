const decoration = { 'aria-hidden': true };

/**
 * In a browser the picture itself carries its name, so the box around it needs no role;
 * one without a name would be read out by its address.
 */
export const pictureAccess = (label?: string): object => (label ? { accessibilityLabel: label } : decoration);

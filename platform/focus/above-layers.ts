/** The attribute of page elements that stay in reach above every layer, such as toasts. */
export const ABOVE_LAYERS = 'data-above-layers';

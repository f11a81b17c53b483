const attributes = { shown: { dataSet: { fsClass: 'fs-unmask' } }, hidden: { dataSet: { fsClass: 'fs-mask' } } };

/** In the browser the class is an attribute of the element: data-fs-class. */
export const replayClass = (isPrivate = false): object => (isPrivate ? attributes.hidden : attributes.shown);

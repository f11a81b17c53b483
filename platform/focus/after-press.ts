/** On a phone, a press on a control leaves the focus in the field. */
export const afterPress = (act: () => void) => act();

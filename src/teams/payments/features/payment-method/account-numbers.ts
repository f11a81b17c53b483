/** Stars for every digit but the last four of a run: "*****6789". */
export const maskAccountNumber = (text: string): string => text.replace(/\d(?=\d{4})/g, '*');

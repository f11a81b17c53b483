/** A capital first letter and the rest in lower case; a word that starts with anything else stays as it is. */
export function capitalizeFirstLetter<Text extends string | null | undefined>(word: Text): Text | string {
  if (!word || !/^[A-Za-z]/.test(word)) return word;
  return word.charAt(0).toUpperCase() + word.slice(1).toLowerCase();
}

function capitalizeAddressWord(word: string): string {
  const isDigitsAndLetters = /^(\d+[A-Za-z]+|[A-Za-z]+\d+)$/.test(word);
  return isDigitsAndLetters ? word.charAt(0).toUpperCase() + word.slice(1).toLowerCase() : capitalizeFirstLetter(word);
}

/** The street part of an address: "123 MAIN ST, APT 4" is "123 Main St". */
export function capitalizeAddress(address?: string | null): string {
  const [street = ''] = (address ?? '').split(',');
  return street.split(' ').map(capitalizeAddressWord).join(' ');
}

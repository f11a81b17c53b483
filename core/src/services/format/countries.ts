import { hasWords, wordsOf } from '../text/words';
import { countryNames } from './country-names';

/** ISO 3166-1: each country's code of two letters and the one of three, five letters a country. */
const CODES = [
  'ADANDAEAREAFAFGAGATGAIAIAALALBAMARMAOAGOAQATAARARGASASMATAUTAUAUSAWABWAXALAAZAZEBABIHBBBRBBDBGDBEBELBFBFABGBGR',
  'BHBHRBIBDIBJBENBLBLMBMBMUBNBRNBOBOLBQBESBRBRABSBHSBTBTNBVBVTBWBWABYBLRBZBLZCACANCCCCKCDCODCFCAFCGCOGCHCHECICIV',
  'CKCOKCLCHLCMCMRCNCHNCOCOLCRCRICUCUBCVCPVCWCUWCXCXRCYCYPCZCZEDEDEUDJDJIDKDNKDMDMADODOMDZDZAECECUEEESTEGEGYEHESH',
  'ERERIESESPETETHFIFINFJFJIFKFLKFMFSMFOFROFRFRAGAGABGBGBRGDGRDGEGEOGFGUFGGGGYGHGHAGIGIBGLGRLGMGMBGNGINGPGLPGQGNQ',
  'GRGRCGSSGSGTGTMGUGUMGWGNBGYGUYHKHKGHMHMDHNHNDHRHRVHTHTIHUHUNIDIDNIEIRLILISRIMIMNININDIOIOTIQIRQIRIRNISISLITITA',
  'JEJEYJMJAMJOJORJPJPNKEKENKGKGZKHKHMKIKIRKMCOMKNKNAKPPRKKRKORKWKWTKYCYMKZKAZLALAOLBLBNLCLCALILIELKLKALRLBRLSLSO',
  'LTLTULULUXLVLVALYLBYMAMARMCMCOMDMDAMEMNEMFMAFMGMDGMHMHLMKMKDMLMLIMMMMRMNMNGMOMACMPMNPMQMTQMRMRTMSMSRMTMLTMUMUS',
  'MVMDVMWMWIMXMEXMYMYSMZMOZNANAMNCNCLNENERNFNFKNGNGANINICNLNLDNONORNPNPLNRNRUNUNIUNZNZLOMOMNPAPANPEPERPFPYFPGPNG',
  'PHPHLPKPAKPLPOLPMSPMPNPCNPRPRIPSPSEPTPRTPWPLWPYPRYQAQATREREUROROURSSRBRURUSRWRWASASAUSBSLBSCSYCSDSDNSESWESGSGP',
  'SHSHNSISVNSJSJMSKSVKSLSLESMSMRSNSENSOSOMSRSURSSSSDSTSTPSVSLVSXSXMSYSYRSZSWZTCTCATDTCDTFATFTGTGOTHTHATJTJKTKTKL',
  'TLTLSTMTKMTNTUNTOTONTRTURTTTTOTVTUVTWTWNTZTZAUAUKRUGUGAUMUMIUSUSAUYURYUZUZBVAVATVCVCTVEVENVGVGBVIVIRVNVNMVUVUT',
  'WFWLFWSWSMYEYEMYTMYTZAZAFZMZMBZWZWE',
].join('');

/** A country as pickers hand it on: "USA" is its id and "US" its code. */
export interface Country {
  label: string;
  id: string;
  code: string;
}

export const HOME_COUNTRY: Country = { label: 'United States', id: 'USA', code: 'US' };

/** The home country first, then by name. */
export function allCountries(): Country[] {
  const others = (CODES.match(/.{5}/g) ?? [])
    .map((codes) => ({ code: codes.slice(0, 2), id: codes.slice(2) }))
    .filter(({ code }) => code !== HOME_COUNTRY.code)
    .map(({ code, id }) => ({ label: countryNames().get(code) ?? id, id, code }));
  return [HOME_COUNTRY, ...others.sort((one, other) => one.label.localeCompare(other.label))];
}

/** What members call a country besides its name in the list. */
const OTHER_NAMES: Partial<Record<string, string>> = {
  CI: 'Ivory Coast',
  CZ: 'Czech Republic',
  GB: 'UK, Great Britain, England, Scotland, Wales',
  NL: 'Holland',
  TR: 'Turkey',
};

const namesOf = ({ label, code }: Country) => [label, label.replace('St.', 'Saint'), OTHER_NAMES[code]].join(' ');

export function matchingCountries(countries: Country[], search: string) {
  const wanted = wordsOf(search);
  // Also "U.S.A."
  const code = wanted.join('').toUpperCase();
  return countries.filter((country) => hasWords(namesOf(country), wanted) || [country.code, country.id].includes(code));
}

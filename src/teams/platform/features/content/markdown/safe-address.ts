import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';

const openable = ['http:', 'https:', 'mailto:', 'tel:', 'sms:', DEEP_LINK_SCHEME];

/**
 * An address that an editor's text may lead to, or nothing: a script, a file or a text posing as a page. Whatever stands
 * before a colon counts as a scheme, so one that is written oddly to slip through is unknown and refused.
 */
export function safeAddress(address: string | undefined): string | undefined {
  const text = address?.trim();
  if (!text) return undefined;
  const hasScheme = /^[^/?#]*:/.test(text);
  const isOpenable = openable.some((scheme) => text.toLowerCase().startsWith(scheme));
  return !hasScheme || isOpenable ? text : undefined;
}

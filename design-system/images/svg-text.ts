import { resolveServiceUrl } from '@platform/http/service-origin';

/** Drawings fetched lately, so that a list of logos asks for each address once. */
const MOST_KEPT = 60;
const kept = new Map<string, Promise<string>>();

async function download(uri: string): Promise<string> {
  const answer = await fetch(resolveServiceUrl(uri));
  if (!answer.ok) throw new Error(`The drawing answered ${answer.status}`);
  return answer.text();
}

export function fetchSvgText(uri: string): Promise<string> {
  const known = kept.get(uri);
  if (known) return known;
  const text = download(uri);
  kept.set(uri, text);
  text.catch(() => kept.delete(uri));
  const oldest = kept.keys().next().value;
  if (kept.size > MOST_KEPT && oldest) kept.delete(oldest);
  return text;
}

import { isRecord } from '@core/services/utilities/is-record';
import type { CrashEvent } from '@platform/crash-reporting/types';

/** Queries carry codes, tokens and what members looked for. */
const withoutQuery = (address: unknown) => (typeof address === 'string' ? address.replace(/[?#].*$/s, '') : undefined);

/** What a control is called can be a member's name, a balance or the end of a card number. */
const withoutNames = (path: unknown) => (typeof path === 'string' ? path.replace(/\[[^\]]*\]/g, '') : undefined);

/** A phone tells a press by the components that it went through, each with the text that it shows. */
const PRESSES_ON_PHONES = ['touch', 'ui.multiClick'];

function pressedParts(data: unknown) {
  const path = isRecord(data) && Array.isArray(data.path) ? data.path : [];
  return { path: path.flatMap((part) => (isRecord(part) && part.name ? { name: part.name } : [])) };
}

/** One step on the way to a crash. Phones clean it when it is noted: their own crashes pass no before-send step. */
export function cleanStep({ message, data, ...step }: Record<string, unknown>): Record<string, unknown> {
  if (PRESSES_ON_PHONES.includes(String(step.category))) return { ...step, data: pressedParts(data) };
  if (String(step.category).startsWith('ui.')) return { ...step, message: withoutNames(message) };
  if (!isRecord(data)) return { ...step, message };
  const { url, from, to, method, status_code } = data;
  const kept = { url: withoutQuery(url), from: withoutQuery(from), to: withoutQuery(to), method, status_code };
  return { ...step, message, data: kept };
}

/** The kit notes pages, requests and presses of its own accord. Their places stay; what members see or enter goes. */
export function cleanTraces(event: CrashEvent): void {
  const { url, headers } = event.request ?? {};
  const browser = isRecord(headers) ? headers['User-Agent'] : undefined;
  if (event.request) event.request = { url: withoutQuery(url), headers: { 'User-Agent': browser } };
  event.breadcrumbs = event.breadcrumbs?.map(cleanStep);
}

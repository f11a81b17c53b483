// What a phone's engine offers beyond the language, where no package declares it.

declare function atob(data: string): string;
declare function btoa(data: string): string;
declare function queueMicrotask(callback: () => void): void;
/**
 * The handler may take a value, so a promise's resolve function can be passed as it is. The result
 * is typed as a number, not as Node's timer object.
 */
declare function setTimeout(handler: (value?: unknown) => void, timeout?: number): number;

declare const performance: {
  now(): number;
  mark(name: string, options?: { startTime?: number; detail?: unknown }): unknown;
  measure(name: string, options?: unknown): unknown;
};

declare class TextEncoder {
  encode(text?: string): Uint8Array<ArrayBuffer>;
}
declare class TextDecoder {
  constructor(encoding?: string);
  decode(bytes?: Uint8Array): string;
}

/**
 * Interfaces of one name merge, so where another declaration of FormData is loaded, this adds a
 * form of append to it.
 */
interface FormData {
  append(name: string, value: unknown, fileName?: string): void;
}
interface RequestInit {
  cache?: string;
}
interface CredentialCreationOptions {
  signal?: AbortSignal;
}

// Only browsers have these. What both sides load has to ask first.
declare var location: { href: string; origin: string; host: string; pathname: string; search: string } | undefined;
/**
 * The undefined in the type makes the compiler refuse a property until a check has ruled it out.
 * Where the global doesn't exist at all, a bare read throws, so ask with typeof or through
 * globalThis.
 */
declare var document: { getElementById(id: string): { remove(): void } | null } | undefined;
declare var navigator: { userAgent?: string } | undefined;
declare var sessionStorage:
  | { getItem(key: string): string | null; setItem(key: string, value: string): void }
  | undefined;
declare var DOMParser:
  | (new () => { parseFromString(text: string, type: string): { body: { textContent: string | null } } })
  | undefined;

/**
 * How the security settings hear from the magic-link screen whether the member proved it there.
 * One slot: a second question ends the first as given up.
 */
let answer: ((ok: boolean) => void) | undefined;

export function resolvePasskeyMagicLink(ok: boolean): void {
  const resolve = answer;
  answer = undefined;
  resolve?.(ok);
}

export function awaitPasskeyMagicLink(): Promise<boolean> {
  resolvePasskeyMagicLink(false);
  return new Promise((resolve) => {
    answer = resolve;
  });
}

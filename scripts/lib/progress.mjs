// Used before anything is installed, so it imports nothing.

/**
 * Shows that slow work is going on: one line that updates in a terminal, a line every ten seconds in a log.
 * @template T
 * @param {string} label
 * @param {Promise<T>} work
 * @param {() => string} [describe] How far the work has come.
 * @returns {Promise<T>}
 */
export async function withProgress(label, work, describe) {
  const started = Date.now();
  const { isTTY } = process.stdout;
  const seconds = () => `${Math.round((Date.now() - started) / 1000)} s`;
  const write = (text) => process.stdout.write(isTTY ? `\r\x1b[K${text}` : `${text}\n`);
  const report = () => write(`${label} … ${[describe?.(), seconds()].filter(Boolean).join(', ')}`);
  report();
  const timer = setInterval(report, isTTY ? 500 : 10_000);
  try {
    const result = await work;
    write(`${label}: done in ${seconds()}`);
    return result;
  } finally {
    clearInterval(timer);
    if (isTTY) process.stdout.write('\n');
  }
}

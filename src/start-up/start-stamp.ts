declare global {
  /** When the app's first module ran, on the clock of `performance.now()`. */
  var __appStartTime: number;
}

globalThis.__appStartTime = performance.now();

export {};

import type { ColorOptions } from '@kit/theme/options';

/** The whole game is dark, whatever the app's setting. */
export const GAME_COLORS: ColorOptions = { context: 'vellora', mode: 'dark' };
